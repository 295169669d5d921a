import type { PastedFrom } from '../../calendar/requests';
import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';

/** A visit that was copied or cut. */
export interface ClipboardRecord extends PastedFrom {
  readonly isCut: boolean;
}

export const copyToClipboard = action<PastedFrom>('CLIPBOARD_COPY');
export const cutToClipboard = action<PastedFrom>('CLIPBOARD_CUT');
export const pasteFromClipboard = action<ClipboardRecord>('CLIPBOARD_PASTE');

/** A copy can be pasted again and again, what was cut once. */
export const clipboard = reducer<ClipboardRecord | null>(null, (slice) =>
  slice
    .on(copyToClipboard, (_, copied) => ({ ...copied, isCut: false }))
    .on(cutToClipboard, (_, cut) => ({ ...cut, isCut: true }))
    .on(pasteFromClipboard, (held) => (held?.isCut ? null : held)),
);

export const getClipboard = ({ clipboard }: State): ClipboardRecord | null => clipboard;
