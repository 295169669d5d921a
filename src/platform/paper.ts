const STYLE = `
  @page { size: 80mm auto; margin: 0 }
  body { margin: 0; padding: 4mm; width: 72mm }
  pre { margin: 0 0 1em; font: 12px/1.35 ui-monospace, Menlo, Consolas, monospace; white-space: pre }
  .strong, .title { font-weight: bold }
`;

interface Block {
  readonly text: string;
  readonly look?: string;
}

/** Prints blocks of text as a ticket of 80 mm through the browser's own dialog. */
export function printPaper(blocks: readonly Block[]): void {
  const frame = document.createElement('iframe');
  frame.style.cssText = 'position:fixed;width:0;height:0;border:0';
  document.body.append(frame);
  const paper = frame.contentDocument;
  const page = frame.contentWindow;
  if (!paper || !page) {
    frame.remove();
    return;
  }
  const style = paper.createElement('style');
  style.textContent = STYLE;
  paper.head.append(style);
  for (const { text, look } of blocks) {
    const block = paper.createElement('pre');
    block.className = look ?? '';
    block.textContent = text;
    paper.body.append(block);
  }
  page.addEventListener('afterprint', () => frame.remove());
  page.focus();
  page.print();
}
