import { OrderedMap } from 'immutable';
import type { Absence } from '../../calendar/records';

export type AbsenceDuration = 'HALF_DAY' | 'ALL_DAY';

interface DurationChoice {
  /** Ending of the key of its text. */
  readonly label: string;
  /** As an absence stores it. */
  readonly value: NonNullable<Absence['duration']>;
}

/** How long an absence counts. */
export const durations = OrderedMap<AbsenceDuration, DurationChoice>([
  ['HALF_DAY', { label: 'halfDay', value: 0.5 }],
  ['ALL_DAY', { label: 'allDay', value: 1 }],
]);

export const absenceDurationOf = (value: Absence['duration']): AbsenceDuration =>
  value === 1 ? 'ALL_DAY' : 'HALF_DAY';

/** Minutes that a visit, or an absence, takes at first. */
export const DEFAULT_VEVENT_DURATION = 60;
export const DEFAULT_ABSENCE_DURATION = 240;
