import { deleteVevent } from '../../calendar/actions';
import { dayOf } from '../../calendar/floatingTime';
import type { RecurringVevent, Vevent } from '../../calendar/records';
import {
  type NamedVisit,
  RRULE_UPDATE_FUTURE,
  RRULE_UPDATE_INSTANCE,
  type VeventDeletion,
} from '../../calendar/requests';
import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';

/** A visit that was copied or cut. */
export interface ClipboardRecord extends NamedVisit {
  readonly isCut: boolean;
  /** As they were then: of a deleted series nothing else is left. */
  readonly steps?: readonly (Vevent | RecurringVevent)[];
}

type Held = Omit<ClipboardRecord, 'isCut'>;

export const copyToClipboard = action<Held>('CLIPBOARD_COPY');
export const cutToClipboard = action<Held>('CLIPBOARD_CUT');
export const pasteFromClipboard = action<ClipboardRecord>('CLIPBOARD_PASTE');

export const sharesSteps = (one: readonly string[] = [], other: readonly string[] = []): boolean =>
  one.some((id) => other.includes(id));

function isDeleted({ sequence, occurence }: NamedVisit, deletion: VeventDeletion): boolean {
  const { initialSequence, initialOccurence, rruleUpdateType: type } = deletion;
  if (!sharesSteps(sequence, initialSequence)) return false;
  const [day, from] = [dayOf(occurence ?? ''), dayOf(initialOccurence ?? '')];
  return type === RRULE_UPDATE_INSTANCE ? day === from : type !== RRULE_UPDATE_FUTURE || day >= from;
}

/** A copy can be pasted again and again, what was cut once. Whoever deletes what he has cut keeps a copy. */
export const clipboard = reducer<ClipboardRecord | null>(null, (slice) =>
  slice
    .on(copyToClipboard, (_, copied) => ({ ...copied, isCut: false }))
    .on(cutToClipboard, (_, cut) => ({ ...cut, isCut: true }))
    .on(deleteVevent, (held, deletion) => (held?.isCut && isDeleted(held, deletion) ? { ...held, isCut: false } : held))
    .on(pasteFromClipboard, (held) => (held?.isCut ? null : held)),
);

export const getClipboard = ({ clipboard }: State): ClipboardRecord | null => clipboard;
