const SIGN = '[\\p{L}\\p{N}]';
const SPACE = '[^\\p{L}\\p{N}]';

/**
 * To be called while a field reports a change. When its owner writes another text than the one typed, in groups or
 * without what is refused, the caret stays between the same letters; browsers put it at the end.
 */
export function holdCaret(field: unknown): void {
  if (!(field instanceof HTMLInputElement) || field.selectionEnd === null) return;
  const typed = field.value;
  const following = typed.slice(field.selectionEnd).match(new RegExp(SIGN, 'gu'))?.length;
  if (!following) return;
  queueMicrotask(() => {
    if (field.value === typed) return;
    // Before the spaces between two groups, so that they stop nobody who deletes.
    const place = field.value.search(new RegExp(`(${SPACE}*${SIGN}){${following}}${SPACE}*$`, 'u'));
    if (place >= 0) field.setSelectionRange(place, place);
  });
}

/**
 * Selects the text of a field that gets the focus. A press puts its caret only afterwards, so the text is selected
 * once more, unless a letter was typed by then: the next one would replace it.
 */
export function selectText(field: unknown): void {
  if (!(field instanceof HTMLInputElement)) return;
  const { value } = field;
  field.select();
  setTimeout(() => {
    if (document.activeElement === field && field.value === value) field.select();
  });
}
