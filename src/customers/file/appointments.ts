import type { Map } from 'immutable';
import type { DateTime } from 'luxon';
import type { RecurringVevent, Vevent } from '../../calendar/records';
import { idsOf } from '../../calendar/records';
import { occurrencesBetween, type StoredRule, valuesOf } from '../../calendar/recurrence';
import { lastDayOf } from '../../calendar/series';
import { formatDate } from '../../helpers/dates';
import { compareTexts } from '../../helpers/ordering';
import type { Customer } from '../records';

type Step = Vevent | RecurringVevent;

/** A visit of the customer, with those of its steps that are loaded. */
export interface CustomerAppointment {
  /** Of the first step. */
  readonly id: string;
  readonly first: Step;
  readonly steps: readonly Step[];
  readonly stepIds: readonly string[];
  /** Local, such as "2026-03-29 09:30"; of a series, its next date or else its last. */
  readonly start: string;
  readonly rrule?: StoredRule;
}

/** What is known of the visits to which a customer is linked. */
interface LinkedVisits {
  readonly loaded: readonly Vevent[];
  readonly isLoading: boolean;
  /** Those that didn't come in time, as the missing ones below. */
  readonly late: Readonly<Record<string, string>>;
  /** Their calendars, joined with commas, by their ids. */
  readonly missing: Readonly<Record<string, string>>;
}

export function linkedVisits(
  links: Customer['vevents'],
  vevents: Map<string, Vevent>,
  loadingVevents: Map<string, 'loading' | 'timeout'>,
): LinkedVisits {
  const ids = Object.entries(links ?? {});
  const others = ids.filter(([id]) => !vevents.has(id));
  const those = (state: 'timeout' | undefined) =>
    Object.fromEntries(
      others.flatMap(([id, calendars]) =>
        calendars !== true && loadingVevents.get(id) === state ? [[id, calendars]] : [],
      ),
    );
  return {
    loaded: ids.flatMap(([id]) => vevents.get(id) ?? []),
    isLoading: others.some(([id]) => loadingVevents.get(id) === 'loading'),
    late: those('timeout'),
    missing: those(undefined),
  };
}

const MONTHS_AT_A_TIME = 2;
const MOST_MONTHS = 14;

/** The next date of a series, or its last one. Nothing when it has none within some months. */
export function nextOccurrence(rule: StoredRule, now: DateTime): string | undefined {
  const at = formatDate(now, 'isoMinute');
  for (let months = MONTHS_AT_A_TIME; months <= MOST_MONTHS; months += MONTHS_AT_A_TIME) {
    const [from, to] = [now.minus({ months }), now.plus({ months })].map((day) => formatDate(day, 'isoDay'));
    const starts = occurrencesBetween(rule, from ?? '', to ?? '');
    if (starts.length > 0) return starts.find((start) => start >= at) ?? starts.at(-1);
  }
  return undefined;
}

/** A stored rule with its days and months as lists, as they are told in words. */
export const listedRule = (rule: StoredRule) => ({
  ...rule,
  until: lastDayOf(rule),
  byDay: valuesOf(rule.byDay),
  byMonthDay: valuesOf(rule.byMonthDay),
  byMonth: valuesOf(rule.byMonth),
  bySetPos: valuesOf(rule.bySetPos)[0],
});

const startOf = (step: Step, now: DateTime): string | undefined =>
  'rrule' in step ? nextOccurrence(step.rrule, now) : step.start;

/** The visits of which the first step is known, the latest first. */
export function appointmentsOf(steps: readonly Step[], now: DateTime): readonly CustomerAppointment[] {
  const kept = steps.filter(({ deletedAt }) => !deletedAt);
  return [...new Set(kept.map(({ sequence }) => sequence))]
    .flatMap((sequence) => {
      const stepIds = idsOf(sequence);
      const known = stepIds.flatMap((id) => kept.find((step) => step.id === id) ?? []);
      const [first] = known;
      const start = first && first.id === stepIds[0] ? startOf(first, now) : undefined;
      if (!first || !start) return [];
      return [{ id: first.id, first, steps: known, stepIds, start, ...('rrule' in first && { rrule: first.rrule }) }];
    })
    .sort((one, other) => compareTexts(other.start, one.start));
}

/** Online booking writes whom the customer has chosen into the title. */
export const isWrittenOnline = (title: string): boolean => / choisi\(e\)s?$/.test(title);

/** What the salon noted in a visit: colour recipes and the like. */
export const hasNotes = ({ first: { title, comment }, rrule }: CustomerAppointment): boolean =>
  Boolean(rrule || comment || (title && !isWrittenOnline(title)));

const LINE = 32;

/** Cuts a text at its blanks into lines for the ticket printer. */
export function inLines(text: string): string {
  const lines: string[] = [];
  let rest = text;
  while (rest.length > LINE) {
    const blank = rest.slice(0, LINE).lastIndexOf(' ');
    lines.push(rest.slice(0, blank < 0 ? LINE : blank));
    rest = rest.slice(blank < 0 ? LINE : blank + 1);
  }
  return [...lines, rest].join('\n');
}
