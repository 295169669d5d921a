import type { State } from '../core/store/state';
import { dayOf } from './floatingTime';
import { idsOf, type RecurringVevent, type Vevent } from './records';
import { RRULE_UPDATE_ALL, RRULE_UPDATE_INSTANCE, type RruleUpdateType } from './requests';
import { endBefore, startOnDay, takesPlaceBefore } from './series';
import { businessAttendances, businessRecurringAttendances, recurringVeventsSelector, veventsSelector } from './state';
import { endedSeries, leftOutOfSeries, removedSeries, removedSingles, type Values } from './veventWrites';

/** A visit as it stands, whose steps are to be changed or to go. */
export type Source =
  | { readonly isRecurring: false; readonly isAttendance: boolean; readonly steps: readonly Vevent[] }
  | {
      readonly isRecurring: true;
      readonly isAttendance: boolean;
      readonly steps: readonly RecurringVevent[];
      /** The day of the occurrence that is meant, "2026-05-10". */
      readonly day: string;
    };

export interface Wanted {
  readonly ids: readonly string[];
  readonly isAttendance?: boolean;
  /** Start of an occurrence; absent of a single item. */
  readonly occurence?: string | null;
}

/** The steps that are still there, with those that somebody has added since the ids were read. */
export function sourceOf(state: State, { ids, isAttendance = false, occurence }: Wanted): Source {
  const held = <Step extends Pick<Vevent, 'sequence'>>(records: { get(id: string): Step | undefined }): Step[] => {
    const present = ids.flatMap((id) => idsOf(records.get(id)?.sequence));
    return [...new Set([...present, ...ids])].flatMap((id) => records.get(id) ?? []);
  };
  if (occurence) {
    const records = isAttendance ? businessRecurringAttendances(state) : recurringVeventsSelector(state);
    return { isRecurring: true, isAttendance, steps: held(records), day: dayOf(occurence) };
  }
  const records = isAttendance ? businessAttendances(state) : veventsSelector(state);
  return { isRecurring: false, isAttendance, steps: held(records).filter(({ deletedAt }) => !deletedAt) };
}

/** Without the steps that a refused edit has added: they are known here, and stand on no calendar. */
export const standing = ({ vevents }: State, source: Source): Source => {
  const stands = ({ id, calendars, start }: Vevent) =>
    idsOf(calendars).some((calendarId) => vevents.days.get(calendarId)?.get(dayOf(start))?.has(id));
  return source.isRecurring ? source : { ...source, steps: source.steps.filter(stands) };
};

export const customerOf = ({ steps: [first] }: Source): string | undefined =>
  first?.customer?.d ? undefined : first?.customer?.id;

/** What people have written about the visit. */
export const textsOf = ([first]: Source['steps']) => ({ title: first?.title ?? null, comment: first?.comment ?? null });

export const isPaid = ({ steps }: Source): boolean => steps.some(({ receipt }) => receipt);

export interface Departure {
  readonly values: Values;
  /** Nothing of the visit remains. */
  readonly isGone: boolean;
  /** How the rule of the first step changes, by paths below it. */
  readonly ruleChange: Values;
}

/** What takes a visit away: wholly, from an occurrence on, or for one date only. */
export function departure(source: Source, type: RruleUpdateType | null | undefined, deletedAt?: number): Departure {
  const { isAttendance } = source;
  if (!source.isRecurring) {
    return { values: removedSingles(source.steps, isAttendance, deletedAt), isGone: true, ruleChange: {} };
  }
  const { steps, day } = source;
  const first = steps[0]?.rrule ?? {};
  if (type === RRULE_UPDATE_INSTANCE) {
    const ruleChange = { [`exDate/${startOnDay(first, first, day)}`]: true };
    return { values: leftOutOfSeries(steps, day, isAttendance), isGone: false, ruleChange };
  }
  if (!type || type === RRULE_UPDATE_ALL) {
    return { values: removedSeries(steps, isAttendance), isGone: true, ruleChange: {} };
  }
  const isGone = !takesPlaceBefore(first, day);
  return { values: endedSeries(steps, day, isAttendance), isGone, ruleChange: { until: endBefore(first, first, day) } };
}
