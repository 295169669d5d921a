// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { selectText } from './caret';

it('a field that gets the focus has its text selected, but never the letters that are typed at once', () => {
  // The second selection waits in a timeout of `selectText`: with fake timers it comes only at
  // `runAllTimers`, after the caret has been moved.
  vi.useFakeTimers();
  const field = document.body.appendChild(document.createElement('input'));
  const selection = () => [field.selectionStart, field.selectionEnd];
  field.value = 'old';
  field.focus();
  selectText(field);
  expect(selection()).toEqual([0, 3]);
  // The press that brought the focus puts the caret between two letters.
  field.setSelectionRange(1, 1);
  vi.runAllTimers();
  expect(selection()).toEqual([0, 3]);

  selectText(field);
  // The text is no longer the "old" that `selectText` has remembered, so its timeout leaves the
  // caret behind the "n".
  field.value = 'n';
  field.setSelectionRange(1, 1);
  vi.runAllTimers();
  expect(selection()).toEqual([1, 1]);
  vi.useRealTimers();
});
