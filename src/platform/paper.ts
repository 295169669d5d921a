/** While a ticket stands in the page, that is all that the page prints. */
const STYLE = `
  @page { margin: 0 }
  html, body { height: auto; overflow: visible }
  body > :not(.paper) { display: none !important }
  body > .paper { display: block; padding: 4mm; width: 72mm }
  .paper pre { margin: 0 0 1em; font: 12px/1.35 ui-monospace, Menlo, Consolas, monospace; white-space: pre }
  .paper .strong, .paper .title { font-weight: bold }
`;

interface Block {
  readonly text: string;
  readonly look?: string;
}

/**
 * Prints blocks of text as a ticket of 80 mm through the browser's own dialog. An iPad draws them anew for each printer
 * that is chosen there, and prints no frame: so they stand in the page itself, unseen, until the next touch.
 */
export function printPaper(blocks: readonly Block[]): void {
  document.querySelector('body > .paper')?.remove();
  const style = document.createElement('style');
  style.media = 'print';
  style.textContent = STYLE;
  const paper = document.createElement('div');
  paper.className = 'paper';
  paper.hidden = true;
  for (const { text, look } of blocks) {
    const block = document.createElement('pre');
    block.className = look ?? '';
    block.textContent = text;
    paper.append(block);
  }
  paper.append(style);
  document.body.append(paper);
  addEventListener('pointerdown', () => paper.remove(), { once: true, capture: true });
  print();
}
