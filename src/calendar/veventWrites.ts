import { storedVevent, veventRemoval } from '../data/database';
import { veventDatabaseKeys } from '../data/veventNames';
import { below, isPlainRecord } from '../helpers/records';
import { idsOf, type RecurringVevent, type Vevent } from './records';
import type { VeventRequest } from './requests';
import { endBefore, ruleOfStep, type SeriesPlan, startOnDay, takesPlaceBefore } from './series';
import {
  buildSeriesStep,
  buildStepVevent,
  buildVeventBase,
  type NewRecurringVevent,
  type NewVevent,
  stepStarts,
} from './veventRecords';

/**
 * What requests change in the database: values by their full paths, which are written together. So a visit that takes
 * the place of another is never lost in between.
 */
export type Values = Readonly<Record<string, unknown>>;

const at = (node: string, calendarId: string, id: string): string => `${node}/${calendarId}/${id}`;

/** Attendances have nodes of their own, in a database of their own. */
const singleNode = (isAttendance: boolean) => (isAttendance ? 'calendar_attendances' : 'calendar_vevents');
const seriesNode = (isAttendance: boolean) =>
  isAttendance ? 'calendar_recurring_attendances' : 'calendar_recurring_vevents';

const onCalendars = (calendars: readonly string[], valuesAt: (calendarId: string) => Values): Values =>
  Object.assign({}, ...calendars.map(valuesAt));

const ofSteps = <Step>(steps: readonly Step[], valuesOf: (step: Step, index: number) => Values): Values =>
  Object.assign({}, ...steps.map(valuesOf));

export const singleValues = (
  id: string,
  record: NewVevent,
  isAttendance: boolean,
  calendars: readonly string[] = idsOf(record.calendars),
): Values => {
  const stored = isAttendance ? { ...record, updatedAt: Date.now() } : storedVevent(record);
  return onCalendars(calendars, (calendarId) => ({ [at(singleNode(isAttendance), calendarId, id)]: stored }));
};

export const seriesValues = (id: string, record: NewRecurringVevent, isAttendance: boolean): Values =>
  onCalendars(idsOf(record.calendars), (calendarId) => ({
    [at(seriesNode(isAttendance), calendarId, id)]: isAttendance ? { ...record, updatedAt: Date.now() } : record,
  }));

/** Cancelled visits keep their nodes; attendances are gone. */
export const removedSingles = (steps: readonly Vevent[], isAttendance: boolean, deletedAt?: number): Values => {
  const removal = veventRemoval(deletedAt);
  return ofSteps(steps, ({ id, calendars }) =>
    onCalendars(idsOf(calendars), (calendarId) => {
      const path = at(singleNode(isAttendance), calendarId, id);
      return isAttendance ? { [path]: null } : below(path, removal);
    }),
  );
};

export const removedSeries = (steps: readonly RecurringVevent[], isAttendance: boolean): Values =>
  ofSteps(steps, ({ id, calendars }) =>
    onCalendars(idsOf(calendars), (calendarId) => ({ [at(seriesNode(isAttendance), calendarId, id)]: null })),
  );

const ruleValues = (
  steps: readonly RecurringVevent[],
  isAttendance: boolean,
  changeOf: (step: RecurringVevent) => readonly [field: string, value: unknown],
): Values =>
  ofSteps(steps, (step) => {
    const [field, value] = changeOf(step);
    return onCalendars(idsOf(step.calendars), (calendarId) => ({
      [`${at(seriesNode(isAttendance), calendarId, step.id)}/rrule/${field}`]: value,
    }));
  });

const firstRule = ([first]: readonly RecurringVevent[]) => first?.rrule ?? {};

/** The series does not take place any more from a day on. Where nothing earlier remains, it goes. */
export const endedSeries = (steps: readonly RecurringVevent[], day: string, isAttendance: boolean): Values =>
  takesPlaceBefore(firstRule(steps), day)
    ? ruleValues(steps, isAttendance, ({ rrule }) => ['until', endBefore(firstRule(steps), rrule, day)])
    : removedSeries(steps, isAttendance);

export const leftOutOfSeries = (steps: readonly RecurringVevent[], day: string, isAttendance: boolean): Values =>
  ruleValues(steps, isAttendance, ({ rrule }) => [`exDate/${startOnDay(firstRule(steps), rrule, day)}`, true]);

export interface NewItem {
  readonly request: VeventRequest;
  readonly ids: readonly string[];
  readonly customerId?: string | null;
  readonly isAttendance: boolean;
}

export interface BuiltStep<Record> {
  readonly id: string;
  readonly record: Record;
}

export function newSingles({ request, ids, customerId }: NewItem): BuiltStep<NewVevent>[] {
  const base = buildVeventBase(request, ids, customerId);
  const starts = stepStarts(request.start, request.steps);
  return request.steps.map((step, index) => ({
    id: ids[index] ?? '',
    record: buildStepVevent(base, step, starts[index] ?? request.start),
  }));
}

export function newSeries({ request, ids, customerId }: NewItem, plan: SeriesPlan): BuiltStep<NewRecurringVevent>[] {
  const base = buildVeventBase(request, ids, customerId);
  const starts = stepStarts(plan.start, request.steps);
  return request.steps.map((step, index) => {
    const start = starts[index] ?? plan.start;
    return { id: ids[index] ?? '', record: buildSeriesStep(base, step, start, ruleOfStep(plan, start)) };
  });
}

const present = (fields: Partial<Vevent>) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined && value !== null));

const CARD_FIELDS = [
  ...(['paymentMethod', 'last4', 'chargeId', 'tpeChargeIds', 'lateCancellationDelay'] as const),
  ...(['cancelRate', 'noshowRate', 'userPaysFees', 'isPrePayment', 'isDeposit'] as const),
];

/** What was agreed with a card, and what it has paid: it goes with the visit to another place. */
export const cardFields = (first: Partial<Vevent>) =>
  present(Object.fromEntries(CARD_FIELDS.map((field) => [field, first[field]])));

/** Takes all of that, or only some fields, off the stored steps. */
export const withoutCardFields = (steps: readonly Vevent[], fields: readonly string[] = CARD_FIELDS): Values => {
  const taken = CARD_FIELDS.filter((field) => fields.includes(field));
  const cleared = Object.fromEntries(taken.map((field) => [veventDatabaseKeys[field], null]));
  return ofSteps(steps, ({ id, calendars }) =>
    onCalendars(idsOf(calendars), (calendarId) => below(at(singleNode(false), calendarId, id), cleared)),
  );
};

/** What no form changes: it goes on with the visit, and every step has it. */
const lastingFields = (step: Partial<Vevent>) => {
  const { createdAt, createdBy, receipt, tip } = step;
  return { ...present({ createdAt, createdBy, receipt, tip }), ...cardFields(step) };
};

/** A service that was added while the others were cashed is still to be paid, and not by their cards. */
function unpaidFields(stored: readonly Vevent[]) {
  const { receipt, tip, chargeId, tpeChargeIds, ...first } = stored[0] ?? {};
  return lastingFields(stored.find((step) => !step.receipt) ?? first);
}

/** Steps written over the stored ones. A calendar that a step was taken off keeps its record, and does not show it. */
export function rewrittenSingles(item: NewItem, stored: readonly Vevent[]) {
  const unpaid = unpaidFields(stored);
  const steps = newSingles(item).map(({ id, record }) => {
    const former = stored.find((step) => step.id === id);
    const lasting = former?.receipt ? lastingFields(former) : unpaid;
    const calendars = idsOf(record.calendars);
    const left = [...new Set([...idsOf(former?.removedFrom), ...idsOf(former?.calendars)])];
    const removedFrom = left.filter((calendarId) => !calendars.includes(calendarId));
    return { id, record: { ...record, ...lasting, removedFrom: removedFrom.join(',') } };
  });
  const gone = stored.filter(({ id }) => !item.ids.includes(id));
  const values = {
    ...removedSingles(gone, item.isAttendance),
    // Should it come back from the bin, the visit's card doesn't pay it once more.
    ...withoutCardFields(gone.filter(({ chargeId, tpeChargeIds }) => chargeId || tpeChargeIds)),
    ...ofSteps(steps, ({ id, record }) =>
      singleValues(id, record, item.isAttendance, [...idsOf(record.calendars), ...idsOf(record.removedFrom)]),
    ),
  };
  return { steps, gone, values };
}

/** What an edit that the server has not confirmed yet bears. */
export interface EditUnderway {
  readonly uat: number;
  readonly seen: unknown;
}

/**
 * Names, in each database, the edits of a visit that were seen before: for each calendar of a step its time, or where the
 * step stands since it was taken off. When that isn't so any more, the whole change is refused. An own edit that is
 * still on its way reaches one database before another: both count as one, with the same time and the same `seen`.
 */
export function followingEdits(
  values: Values,
  steps: readonly Vevent[],
  seenOn: (calendarId: string, step: Vevent) => number | undefined,
  underway?: EditUnderway,
): Values {
  const uat = underway?.uat ?? Date.now();
  const seenOf = (step: Vevent) => ({
    ...onCalendars(idsOf(step.removedFrom), (calendarId) => ({ [calendarId]: step.calendars })),
    ...onCalendars(idsOf(step.calendars), (calendarId) => ({ [calendarId]: seenOn(calendarId, step) })),
  });
  const seen = underway?.seen ?? Object.fromEntries(steps.map((step) => [step.id, seenOf(step)]));
  return Object.assign(
    {},
    ...Object.entries(values).map(([path, value]) => {
      const [node = '', calendarId = '', id = '', field] = path.split('/');
      if (node !== singleNode(false)) return { [path]: value };
      if (!field && isPlainRecord(value)) return { [path]: { ...value, uat, seen } };
      return { [path]: field === 'uat' ? uat : value, [`${at(node, calendarId, id)}/seen`]: seen };
    }),
  );
}

export function rewrittenSeriesSteps(item: NewItem, plan: SeriesPlan, stored: readonly RecurringVevent[]) {
  const lasting = lastingFields(stored[0] ?? {});
  const steps = newSeries(item, plan).map(({ id, record }) => ({ id, record: { ...record, ...lasting } }));
  const gone = stored.filter(({ id }) => !item.ids.includes(id));
  const values = {
    ...removedSeries(stored, item.isAttendance),
    ...ofSteps(steps, ({ id, record }) => seriesValues(id, record, item.isAttendance)),
  };
  return { steps, gone, values };
}
