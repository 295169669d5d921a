/*
 * Saves new visits and attendances and carries out what follows from them. createVevents first
 * settles which visit is being replaced and stores the customer, whose id the links need, then
 * builds the records and writes them together with the removal of the old visit. Only after that
 * write does it inform the store about past days, highlight the new ids, update the customer's
 * copy, open the register and request a mail. Highlighting, copies and mail are spawned, so the
 * save neither waits for them nor fails with them.
 */
import { call, delay, put, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { businessAllOrderedPeopleCalendars } from '../core/business/calendars';
import { hasPOS } from '../core/business/countryGates';
import { currentBusinessId, isConnected } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { _persistCustomer } from '../customers/sideEffects';
import { fetch, persist, persistInTimeclock, pushIds, updateMap } from '../data/database';
import { callLambda } from '../data/functions';
import { ifPossible } from '../helpers/errors';
import { below, safeRead } from '../helpers/records';
import {
  attendanceAddedOrUpdated,
  createdVeventsWereHighlighted,
  userRequestedVeventPayment,
  userRequestedVeventReceipt,
  veventAddedOrUpdated,
  veventsWereCreated,
} from './actions';
import { copyValues, linkValues, unlinkValues } from './customerLinks';
import { dayOf } from './floatingTime';
import { appointmentOf, saleCustomer, saleStepFromUserStep } from './handOver';
import { confirmationRequest } from './mails';
import { idsOf, type Vevent } from './records';
import type { StoredRule } from './recurrence';
import { type RruleUpdateType, storedRruleFromForm, type VeventCreation, type VeventRequest } from './requests';
import type { SeriesPlan } from './series';
import { customerOf, type Departure, departure, type Source, sourceOf } from './sources';
import type { NewRecurringVevent, NewVevent } from './veventRecords';
import { type BuiltStep, newSeries, newSingles, seriesValues, singleValues, type Values } from './veventWrites';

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
  /**
   * Decides where items go: true sends them to the timeclock database, and only links reach the
   * main one.
   */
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
  // An attendance with links takes two writes, this one first. A visit puts items and links into a
  // single update, so they cannot get out of step.
  if (isAttendance) yield* call(persistInTimeclock, '/', items);
  const values = isAttendance ? links : { ...items, ...links };
  // An attendance without links has nothing for the main database, so no empty update is sent.
  if (Object.keys(values).length > 0) yield* call(persist, '/', values, { days });
}

type SingleRecord = NewVevent | Vevent;

/** Days before those that are followed hear nothing from the database: what is written there is told here. */
export function* tellPastDays(isAttendance: boolean, steps: readonly BuiltStep<SingleRecord>[]) {
  const from = yield* select(({ calendarUI }: State) => calendarUI.loadingRef);
  for (const { id, record } of steps) {
    // Days are compared as text. From the followed day onwards the step is skipped, and without a
    // followed day nothing is told at all.
    if (!from || dayOf(record.start) >= from) continue;
    // Calendars that a record was removed from are told as well, otherwise they would go on
    // showing it.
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
  // The stored profile stands in as the former state when the form brings none. A new customer has
  // no id and looks up the empty key.
  const held = yield* select((state: State) => state.customers.get(businessId)?.get(customer.id ?? ''));
  const { loyalty, cures } = customer;
  // cures go along only for a customer without an id; for an existing one the key is absent
  // altogether, not undefined.
  return yield* call(_persistCustomer, {
    businessId,
    customer,
    customerWas: customerWas ?? held,
    loyalty,
    ...(!customer.id && { cures }),
  });
}

interface Copy {
  readonly customerId: string;
  readonly sequence: string;
}

const PATIENCE = 5000;

/** What others have noted with a copy that is replaced. */
async function notesOf({ customerId, sequence }: Copy): Promise<Values> {
  // Resolves to undefined after 5000 ms, so a slow read cannot hold up the new copy. The race does
  // not stop the read itself, it merely ceases to wait for it.
  const impatience = new Promise((resolve) => setTimeout(resolve, PATIENCE));
  const copy = await ifPossible(Promise.race([fetch(`user_vevents/${customerId}/${sequence}`), impatience]));
  return { review: safeRead(copy, ['review']) ?? null, key: safeRead(copy, ['key']) ?? null };
}

/** Keeps the customer's own copy of a visit in step. Nothing else waits for it. */
export function* updateCopies({
  written,
  former,
  departed,
}: {
  readonly written?: Copy & { readonly values: Values };
  readonly former?: Copy;
  /** How the former visit went; it went wholly when nothing is said. */
  readonly departed?: Departure;
}) {
  // The same customer and sequence mean that the copy is overwritten in place, so it must not be
  // cleared as a former one.
  const isSame = written && former && written.customerId === former.customerId && written.sequence === former.sequence;
  // A former copy is replaced when its visit went wholly, which is also assumed when departed is
  // missing. A series that merely ends earlier has isGone false and keeps its copy, with just the
  // rule changes applied.
  const replaced = !isSame && (departed?.isGone ?? true) ? former : undefined;
  // Notes are fetched only when there is both an old copy to read and a new one to receive them,
  // and only while connected.
  const notes = written && replaced && (yield* select(isConnected)) ? yield* call(notesOf, replaced) : {};
  // Later spreads win. If the copy stays in place, the written values override rule changes under
  // the same keys, and the notes come last so that they land on top of the new copy.
  const values = {
    ...(replaced && { [`${replaced.customerId}/${replaced.sequence}`]: null }),
    ...(former && !replaced && below(`${former.customerId}/${former.sequence}/rrule`, departed?.ruleChange ?? {})),
    ...written?.values,
    ...(written && below(`${written.customerId}/${written.sequence}`, notes)),
  };
  if (Object.keys(values).length > 0) yield* call(() => ifPossible(updateMap('user_vevents', values)));
}

type AnyStep = BuiltStep<NewVevent | NewRecurringVevent>;

export const copyOf = (
  businessId: string,
  customerId: string | null | undefined,
  steps: readonly AnyStep[],
): (Copy & { readonly values: Values }) | undefined => {
  // The first step speaks for the whole visit: its sequence names the copy, and its start is the
  // start of the copy. Without a customer or a step there is no copy.
  const [first] = steps;
  if (!customerId || !first) return undefined;
  const { record } = first;
  const rrule: StoredRule | null = 'rrule' in record ? record.rrule : null;
  // A single visit has its own start; a series record without one takes it from dtStart of its
  // rule.
  const start = 'start' in record ? record.start : (rrule?.dtStart ?? null);
  return {
    customerId,
    sequence: record.sequence,
    values: copyValues({ businessId, customerId }, steps, { start, rrule }),
  };
};

export const formerCopy = (source: Source): Copy | undefined => {
  const customerId = customerOf(source);
  return customerId && source.steps[0] ? { customerId, sequence: source.steps[0].sequence } : undefined;
};

interface Cashed extends Pick<VeventCreation, 'userSteps' | 'navToPayment' | 'navToReceipt'> {
  readonly request: VeventRequest;
  readonly customerId: string | null;
  readonly steps: readonly AnyStep[];
  readonly charge?: unknown;
}

/** Opens the register on a saved visit, when the form asked for it. */
export function* handOver({ request, customerId, steps, userSteps = [], navToPayment, navToReceipt, charge }: Cashed) {
  // Needs one of the two requests and a business for which hasPOS holds; otherwise nothing is
  // opened.
  if ((!navToPayment && !navToReceipt) || !(yield* select(hasPOS))) return;
  const people = yield* select(businessAllOrderedPeopleCalendars);
  const sale = {
    customer: saleCustomer(request.customer, customerId),
    steps: userSteps.map((step) => saleStepFromUserStep(step, (id) => people?.has(id) ?? false)),
    appointment: appointmentOf(steps),
    isPrePayment: Boolean(request.isPrePayment),
    charge: charge ?? null,
  };
  // Payment wins when both are asked for. The fields of navToReceipt are spread last and so
  // override equal ones of the sale.
  yield* put(
    navToPayment ? userRequestedVeventPayment(sale) : userRequestedVeventReceipt({ ...sale, ...navToReceipt }),
  );
}

export const unlinked = (businessId: string, source: Source, isGone: boolean): Values => {
  const customerId = customerOf(source);
  const ids = source.steps.map(({ id }) => id);
  // Links are taken away only when the visit is wholly gone. A series that keeps some of its dates
  // still needs them.
  return customerId && isGone ? unlinkValues({ businessId, customerId }, ids, source.isRecurring) : {};
};

/** The days of a visit that goes; nothing when it was more than one date. */
export const daysOf = ({ source, type }: Leaving): string[] | undefined => {
  if (!source.isRecurring) return source.steps.slice(0, 1).map(({ start }) => dayOf(start));
  // Only a single date of a series has a known day. Other changes touch an open number of dates,
  // so undefined is returned rather than an empty list.
  return type === 'RRULE_UPDATE_INSTANCE' ? [source.day] : undefined;
};

/** The clipboard's visit, whose place the pasted one takes. */
function* cutSource({ vevent, pastedFrom, isAttendance }: VeventCreation): SagaGenerator<Leaving | undefined> {
  if (!pastedFrom) return undefined;
  const { sequence, isRecurring, occurence } = pastedFrom;
  // A repeating visit can only be cut at a certain occurrence; without one nothing is taken away
  // and the paste acts as a copy.
  if (isRecurring && !occurence) return undefined;
  const source = yield* select(sourceOf, { ids: sequence, isAttendance, occurence: isRecurring ? occurence : null });
  if (source.steps.length === 0) return undefined;
  // A pasted visit that repeats takes over from the cut date on, while one without a rule replaces
  // just that date.
  return { source, type: vevent.rrule ? 'RRULE_UPDATE_FUTURE' : 'RRULE_UPDATE_INSTANCE' };
}

interface Replacing {
  /** The series, when it goes on from another one. */
  readonly plan?: SeriesPlan;
  readonly leaving?: Leaving;
}

/** Writes a new visit, and in the same write takes away the one whose place it takes. */
export function* createVevents(creation: VeventCreation, { plan: given, leaving: replaced }: Replacing = {}) {
  const { vevent: request, isAttendance = false, isUsingOpeningHours, navToPayment, navToReceipt } = creation;
  // Leaves before anything is saved, the customer included.
  if (isAttendance && isUsingOpeningHours) return;
  const businessId = (yield* select(currentBusinessId)) ?? '';
  // A replacement given by the caller goes before the clipboard, which is then not looked at.
  const leaving = replaced ?? (yield* call(cutSource, creation));
  const customerId = yield* call(savedCustomer, businessId, request);

  const isCashed = Boolean(navToPayment || navToReceipt);
  const rule = request.rrule && storedRruleFromForm(request.rrule);
  // The date that is cashed now is a visit of its own.
  const excludedDays = isCashed ? [dayOf(request.start)] : [];
  // A given plan is used as it stands; the rule of the request and excludedDays count only without
  // one.
  const plan = given ?? (rule && { start: request.start, rule, excludedDays });
  const count = request.steps.length;
  // A series that is cashed needs ids for both the series and its separate first visit. With 2
  // steps that makes 4: the first 2 go to the series and the last 2 to the singles.
  const ids = yield* call(pushIds, 'calendar_vevents', plan && isCashed ? 2 * count : count);
  const series = plan ? newSeries({ request, ids: ids.slice(0, count), customerId, isAttendance }, plan) : [];
  // Without a plan there are only count ids, so slice(-count) takes them all. A series that is not
  // cashed has no singles.
  const singles = plan && !isCashed ? [] : newSingles({ request, ids: ids.slice(-count), customerId, isAttendance });

  const left = leaving && departure(leaving.source, leaving.type);
  // An empty list means that no visit leaves, whereas undefined means that the days are unknown.
  // The write below keeps the two apart.
  const days = leaving ? daysOf(leaving) : [];
  const of = customerId && !isAttendance ? { businessId, customerId } : undefined;
  // The values of the leaving visit are merged first, so new records win on equal paths. The days
  // are passed only for a single visit with known days, and the Set names a day once when a visit
  // moves within it.
  yield* call(writeTogether, {
    isAttendance,
    items: Object.assign(
      {},
      left?.values,
      ...series.map(({ id, record }) => seriesValues(id, record, isAttendance)),
      ...singles.map(({ id, record }) => singleValues(id, record, isAttendance)),
    ),
    links: {
      ...(leaving && left && unlinked(businessId, leaving.source, left.isGone)),
      ...(of && series.length > 0 && linkValues(of, series, true)),
      ...(of && singles.length > 0 && linkValues(of, singles, false)),
    },
    days: plan || !days ? undefined : [...new Set([...days, dayOf(request.start)])],
  });

  // Only single visits are told as cancelled, ahead of the new ones. The steps of a series are not
  // passed on here.
  const gone = leaving && !leaving.source.isRecurring ? asCancelled(leaving.source.steps) : [];
  yield* call(tellPastDays, isAttendance, [...gone, ...singles]);
  yield* spawn(highlightVevents, ids);
  if (!isAttendance) {
    const former = leaving && formerCopy(leaving.source);
    // The copy follows the series if there is one. The former copy is handled in this call alone,
    // so it is replaced once.
    yield* spawn(updateCopies, {
      written: copyOf(businessId, customerId, plan ? series : singles),
      former,
      departed: left,
    });
    // The cashed date gets a second copy of its own, with no former one, so it clears nothing.
    if (plan && isCashed) yield* spawn(updateCopies, { written: copyOf(businessId, customerId, singles) });
  }
  yield* call(handOver, { ...creation, request, customerId, steps: singles });
  // Singles are required, so a series saved without cashing sends no confirmation, nor does an
  // attendance or a visit without a customer.
  const mail = of && singles.length > 0 && (yield* select(confirmationRequest, of, request, singles));
  if (mail) yield* spawn(() => ifPossible(callLambda('sendEmailWhenProsCreateVevent', mail)));
}
