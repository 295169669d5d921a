import { call, delay, put, type SagaGenerator, select } from 'typed-redux-saga';
import type { State } from '../core/store/state';
import { _persistCustomer } from '../customers/sideEffects';
import { persist, persistInTimeclock } from '../data/database';
import {
  attendanceAddedOrUpdated,
  createdVeventsWereHighlighted,
  veventAddedOrUpdated,
  veventsWereCreated,
} from './actions';
import { unlinkValues } from './customerLinks';
import { dayOf } from './floatingTime';
import { idsOf, type Vevent } from './records';
import type { RruleUpdateType, VeventRequest } from './requests';
import { customerOf, type Source } from './sources';
import type { NewVevent } from './veventRecords';
import type { BuiltStep, Values } from './veventWrites';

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

interface Write {
  readonly isAttendance: boolean;
  /** Of calendars. */
  readonly items: Values;
  /** Of the customer: links and reminders. */
  readonly links?: Values;
  /** Whose free times change; nothing when that is not known. */
  readonly days?: readonly string[];
}

/** All at once, in each of the databases that are concerned. */
export function* writeTogether({ isAttendance, items, links = {}, days }: Write) {
  if (isAttendance) yield* call(persistInTimeclock, '/', items);
  const values = isAttendance ? links : { ...items, ...links };
  if (Object.keys(values).length > 0) yield* call(persist, '/', values, { days });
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
