import { call, delay, put, type SagaGenerator, select } from 'typed-redux-saga';
import { currentBusinessId } from '../core/globalUI/state';
import type { Action } from '../core/store/action';
import type { State } from '../core/store/state';
import { _persistCustomer } from '../customers/sideEffects';
import { persist, persistInTimeclock, waiting } from '../data/database';
import type { WhenLate } from '../data/journal';
import { veventDatabaseKeys } from '../data/veventNames';
import {
  attendanceAddedOrUpdated,
  createdVeventsWereHighlighted,
  veventAddedOrUpdated,
  veventsWereCreated,
} from './actions';
import { unlinkValues } from './customerLinks';
import { dayOf } from './floatingTime';
import { requestWasOvertaken } from './overtaken';
import { idsOf, type Vevent } from './records';
import type { Answered, RruleUpdateType, VeventRequest } from './requests';
import { customerOf, type Source, sourceOf, standing, type Wanted } from './sources';
import { stepsOfVisit } from './state';
import type { NewVevent } from './veventRecords';
import { type BuiltStep, type EditUnderway, followingEdits, type Values } from './veventWrites';

/** What creating, updating and removing a visit have in common. */

/** What a visit that goes leaves behind. */
export interface Leaving {
  readonly source: Source;
  readonly type?: RruleUpdateType;
}

const HIGHLIGHTED = 5000;

/** Shows for some seconds what the user has just written. */
export function* highlightVevents(ids: readonly string[]) {
  yield* put(veventsWereCreated({ ids }));
  yield* delay(HIGHLIGHTED);
  yield* put(createdVeventsWereHighlighted({ ids }));
}

/** Single visits that are changed, and the request for it: when others were faster, it is made again. */
interface Edited {
  readonly steps: readonly Vevent[];
  readonly request: Action<Answered>;
}

/** The steps of a visit lie in several databases: of one that was just made, some may be on their way. */
const ARRIVING = 500;

/** The visit as it stands. */
export function* arrivedSource(wanted: Wanted, { timesOvertaken }: Answered = {}): SagaGenerator<Source> {
  const isWhole = ({ vevents }: State) =>
    wanted.isAttendance || wanted.occurence || wanted.ids.every((id) => vevents.byId.has(id));
  if (!(yield* select(isWhole))) yield* delay(ARRIVING);
  const source = yield* select(sourceOf, wanted);
  return timesOvertaken ? yield* select(standing, source) : source;
}

interface Write {
  readonly isAttendance: boolean;
  /** Of calendars. */
  readonly items: Values;
  /** Of the customer: links and reminders. */
  readonly links?: Values;
  /** Whose free times change; nothing when that is not known. */
  readonly days?: readonly string[];
  readonly edited?: Edited;
  /** What leaves when the items are there. Should others have changed it, the items stay all the same. */
  readonly replaced?: Edited & { readonly items: Values };
}

/** Whoever is overtaken again and again writes over the others in the end. */
const MOST_TRIES = 5;

/** Of days that are not followed nothing tells what others do. */
const areFollowed = ({ calendarUI: { loadingRef } }: State, steps: readonly Vevent[]): boolean =>
  steps.every(({ start, updatedAt }) => updatedAt && (!loadingRef || dayOf(start) >= loadingRef));

/**
 * The own edit that is still on its way. Should it be refused, the next one is, too, and both are made anew in their order.
 * What is made anew itself goes by it only while the visit stands on all its calendars as that has left it.
 */
function* editUnderway(steps: readonly Vevent[], isMadeAnew: boolean): SagaGenerator<EditUnderway | undefined> {
  const [first] = steps;
  if (!first) return undefined;
  const { uat, seen } = yield* call(waiting, `calendar_vevents/${idsOf(first.calendars)[0]}/${first.id}`);
  const { vevents } = yield* select();
  const isAsWritten = ({ id, start, calendars }: Vevent) =>
    idsOf(calendars).every((on) => vevents.days.get(on)?.get(dayOf(start))?.get(id)?.updatedAt === uat);
  return seen && (!isMadeAnew || steps.every(isAsWritten)) ? { uat, seen } : undefined;
}

/** The values as they count only while nobody else has changed the visit. */
function* unlessOvertaken(
  values: Values,
  edited: Edited | undefined,
): SagaGenerator<{ values: Values; whenLate?: WhenLate }> {
  const timesOvertaken = (edited?.request.payload.timesOvertaken ?? 0) + 1;
  if (!edited || timesOvertaken > MOST_TRIES || !(yield* select(areFollowed, edited.steps))) return { values };
  const { type, payload } = edited.request;
  const request = { type, payload: { ...payload, timesOvertaken, onSucceed: undefined, onFailed: undefined } };
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const { vevents } = yield* select();
  const seenOn = (calendarId: string, step: Vevent) =>
    vevents.days.get(calendarId)?.get(dayOf(step.start))?.get(step.id)?.updatedAt ?? step.updatedAt;
  const underway = yield* call(editUnderway, edited.steps, timesOvertaken > 1);
  return {
    values: followingEdits(values, edited.steps, seenOn, underway),
    whenLate: { ...requestWasOvertaken({ businessId, request }), makesAnew: true },
  };
}

/** All at once, in each of the databases that are concerned. */
export function* writeTogether({ isAttendance, items, links = {}, days, edited, replaced }: Write) {
  if (isAttendance) {
    yield* call(persistInTimeclock, '/', { ...replaced?.items, ...items });
    if (Object.keys(links).length > 0) yield* call(persist, '/', links, { days });
    return;
  }
  const { values, ...options } = yield* call(unlessOvertaken, items, edited);
  const followedBy = replaced && (yield* call(unlessOvertaken, replaced.items, replaced));
  const written = { ...values, ...links };
  if (Object.keys(written).length === 0) return;
  yield* call(persist, '/', written, { days, ...options, ...(followedBy && { followedBy: [followedBy] }) });
}

type SingleRecord = NewVevent | Vevent;

/** Days before those that are followed hear nothing from the database: what is written there is told here. */
export function* tellPastDays(isAttendance: boolean, steps: readonly BuiltStep<SingleRecord>[]) {
  const from = yield* select(({ calendarUI }: State) => calendarUI.loadingRef);
  for (const { id, record } of steps) {
    if (!from || dayOf(record.start) >= from) continue;
    for (const calendarId of [...idsOf(record.calendars), ...idsOf(record.removedFrom)]) {
      yield* put(
        isAttendance
          ? attendanceAddedOrUpdated({ attendanceId: id, calendarId, attendance: record })
          : veventAddedOrUpdated({ veventId: id, calendarId, vevent: record }),
      );
    }
  }
}

/** The same of what a sale, or its cancellation, writes of its visits. */
export function* tellPastVisits(ids: readonly string[], written: Values) {
  const steps = yield* select(stepsOfVisit, ids);
  const told = steps.map((step) => {
    const path = `calendar_vevents/${idsOf(step.calendars)[0]}/${step.id}`;
    const changed = Object.entries(veventDatabaseKeys).flatMap(([name, key]) =>
      `${path}/${key}` in written ? [[name, written[`${path}/${key}`]]] : [],
    );
    return { id: step.id, record: { ...step, ...Object.fromEntries(changed) } };
  });
  yield* call(tellPastDays, false, told);
}

export const asCancelled = (steps: readonly Vevent[]): BuiltStep<Vevent>[] =>
  steps.map((record) => ({ id: record.id, record: { ...record, deletedAt: Date.now() } }));

/** Writes the profile that the form holds. Nobody gives no id. */
export function* savedCustomer(businessId: string, request: VeventRequest): SagaGenerator<string | null> {
  const { customer, customerWas } = request;
  if (!customer) return null;
  const held = yield* select((state: State) => state.customers.get(businessId)?.get(customer.id ?? ''));
  const { loyalty, cures } = customer;
  return yield* call(_persistCustomer, {
    businessId,
    customer,
    customerWas: customerWas ?? held,
    loyalty,
    ...(!customer.id && { cures }),
  });
}

/** The same visit once more: its customer is known by now, and the profile written. */
export const visitAgain = (request: VeventRequest, ids: readonly string[], customerId: string | null) => {
  const customer = customerId ? { id: customerId, name: request.customer?.name } : null;
  const steps = request.steps.map((step, index) => ({ ...step, id: ids[index] }));
  return { ...request, steps, customer, customerWas: customer };
};

export const unlinked = (businessId: string, source: Source, isGone: boolean): Values => {
  const customerId = customerOf(source);
  const ids = source.steps.map(({ id }) => id);
  return customerId && isGone ? unlinkValues({ businessId, customerId }, ids, source.isRecurring) : {};
};

/** The days of a visit that goes; nothing when it was more than one date. */
export const daysOf = ({ source, type }: Leaving): string[] | undefined => {
  if (!source.isRecurring) return source.steps.slice(0, 1).map(({ start }) => dayOf(start));
  return type === 'RRULE_UPDATE_INSTANCE' ? [source.day] : undefined;
};
