/** A scanner types a digit every few milliseconds; nobody's fingers do. */
export const LONGEST_PAUSE = 50;

type Field = HTMLInputElement | HTMLTextAreaElement;

const focusedField = (): Field | undefined => {
  const { activeElement } = document;
  return activeElement instanceof HTMLInputElement || activeElement instanceof HTMLTextAreaElement
    ? activeElement
    : undefined;
};

/** Gives a field back what it held, in a way that React notices. */
function restore(field: Field, value: string): void {
  const owner = field instanceof HTMLInputElement ? HTMLInputElement : HTMLTextAreaElement;
  Object.getOwnPropertyDescriptor(owner.prototype, 'value')?.set?.call(field, value);
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/**
 * A bar-code scanner types like a keyboard, into whatever has the focus. Digits that come too fast for a person and end
 * with Enter are taken for a scan when they form a valid code; the field that received them gets back what it held.
 */
export function onScan(isValid: (code: string) => boolean, handle: (code: string) => void): () => void {
  let digits = '';
  let lastAt = 0;
  let field: Field | undefined;
  let held = '';

  const listen = (event: KeyboardEvent) => {
    const isBurst = event.timeStamp - lastAt <= LONGEST_PAUSE;
    lastAt = event.timeStamp;
    if (event.key === 'Enter') {
      const code = isBurst ? digits : '';
      digits = '';
      if (!isValid(code)) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      if (field) restore(field, held);
      handle(code);
      return;
    }
    if (!/^\d$/.test(event.key)) {
      digits = '';
      return;
    }
    if (!isBurst || !digits) {
      digits = '';
      field = focusedField();
      held = field?.value ?? '';
    }
    digits += event.key;
  };
  window.addEventListener('keydown', listen, true);
  return () => window.removeEventListener('keydown', listen, true);
}
