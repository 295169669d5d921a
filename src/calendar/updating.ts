/*
 * Carries out the edit of a visit, an attendance or a series: writes it over itself, or takes it
 * away and creates what replaces it. `updateVevents` reads the stored steps, turns back if they
 * are gone or were paid meanwhile, and merges the request with what others have changed. Then it
 * chooses the way by whether the stored visit is a series, whether a rule is wanted, and how far
 * the edit reaches. Refusals are thrown as VisitIsGone or VisitIsPaid, for the caller to report.
 */
import { call, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { currentBusinessId } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { pushIds } from '../data/database';
import { deepEqual } from '../helpers/deepEqual';
import { updateVevent } from './actions';
import { createVevents, handOver, withoutCard } from './creating';
import { copyOf, formerCopy, updateCopies } from './customerCopies';
import { linkValues, unlinkValues } from './customerLinks';
import { mergedRequest, requestOf } from './edits';
import { dayOf } from './floatingTime';
import { VisitIsGone, VisitIsPaid } from './gone';
import { idsOf, type Vevent } from './records';
import { removeVisit } from './removing';
import {
  type FormRule,
  type NamedVisit,
  RRULE_UPDATE_ALL,
  RRULE_UPDATE_FUTURE,
  RRULE_UPDATE_INSTANCE,
  RRULE_UPDATE_KEEP_INSTANCE,
  storedRruleFromForm,
  type VeventCreation,
  type VeventRequest,
  type VeventUpdate,
} from './requests';
import {
  continuedSeries,
  editedRule,
  formRuleOf,
  rewrittenSeries,
  type SeriesPlan,
  startOnDay,
  takesPlaceOn,
} from './series';
import { customerOf, departure, isPaid, type Source, sourceOf } from './sources';
import { stepStarts } from './veventRecords';
import { rewrittenSeriesSteps, rewrittenSingles } from './veventWrites';
import {
  arrivedSource,
  asCancelled,
  highlightVevents,
  type Leaving,
  savedCustomer,
  tellPastDays,
  visitAgain,
  writeTogether,
} from './writing';

/** The request, with what others have changed since the form was opened. */
function presentRequest({ vevent: wanted, loaded, timesOvertaken }: VeventUpdate, source: Source): VeventRequest {
  // Without the state that the form was opened with, nobody's changes can be told apart, so the
  // request stands as it is.
  if (!loaded) return wanted;
  const stored = requestOf(source.steps);
  // Of an edit that was refused, some steps may have arrived all the same: pauses between them say nothing then.
  const steps = timesOvertaken ? stored.steps.map(({ offset, ...step }) => step) : stored.steps;
  const now = { ...stored, steps };
  const first = source.isRecurring ? source.steps[0]?.rrule : undefined;
  // A series is compared by the date that is being edited: if it began on 2026-05-01 and the 10th
  // is meant, the present start is the one on the 10th. Otherwise the distance between the two
  // would pass for a colleague's change.
  const present = source.isRecurring && first ? { ...now, start: startOnDay(first, first, source.day) } : now;
  return mergedRequest({ loaded, wanted, present });
}

/** The customer's name may have been corrected since the edit began: then the file knows it. */
function* withNameOfFile(request: VeventRequest, { loaded }: VeventUpdate): SagaGenerator<VeventRequest> {
  const { customer, customerWas } = request;
  const businessId = (yield* select(currentBusinessId)) ?? '';
  // The name in the file is used only if this edit left the name alone. Opened with "Lea" and now
  // "Léa" in the file, an untouched "Lea" becomes "Léa", while a typed "Mia" stays. `customerWas`
  // gets the same name, so that the correction makes no difference between the two.
  const name = yield* select(({ customers }: State) => customers.get(businessId)?.get(customer?.id ?? '')?.name);
  if (!name || customer?.name !== loaded?.customer?.name) return request;
  return { ...request, customer: { ...customer, name }, customerWas: customerWas && { ...customerWas, name } };
}

/**
 * What a step takes up of the free times. Calendars are sorted in a copy, so their order alone is
 * no change.
 */
const occupied = (start: string, { duration, calendars }: { duration: number; calendars: readonly string[] }) => [
  start,
  duration,
  [...calendars].sort(),
];

/** The days whose free times an edit of a single visit changes. */
export function daysToInvalidate(request: VeventRequest, stored: readonly Vevent[]): string[] {
  // A move touches two days, whatever the steps are: from 2026-05-12 to 2026-05-10 gives both, the
  // earlier first.
  const [former, day] = [dayOf(stored[0]?.start ?? ''), dayOf(request.start)];
  if (former !== day) return [former, day].filter(Boolean).sort();
  // Requested steps have offsets and stored ones have starts, so the starts are worked out before
  // the two are compared.
  const starts = stepStarts(request.start, request.steps);
  const wanted = request.steps.map((step, index) => occupied(starts[index] ?? '', step));
  const held = stored.map(({ start, duration, calendars }) =>
    occupied(start, { duration, calendars: idsOf(calendars) }),
  );
  // On the same day, only a changed start, duration, calendar or number of steps counts. An edit
  // of the comment alone gives an empty list.
  return deepEqual(wanted, held) ? [] : [day];
}

/** Each step keeps its id; new ones get one. */
function* idsOfSteps({ steps }: VeventRequest): SagaGenerator<string[]> {
  const added = steps.filter(({ id }) => !id).length;
  // All new ids come from one call, and none is made if no step is new.
  const ids = added > 0 ? yield* call(pushIds, 'calendar_vevents', added) : [];
  // Ids are handed out in the order of the steps: a, new, b, new with the fresh ids x and y gives
  // a, x, b, y.
  let next = 0;
  return steps.map(({ id }) => id ?? ids[next++] ?? '');
}

/** A single visit, or a whole series, written over itself. */
function* rewrite(update: VeventUpdate, request: VeventRequest, source: Source): SagaGenerator<NamedVisit> {
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const { isAttendance } = source;
  // Comes before the steps are built, since they and the links need the customer's id.
  const customerId = yield* call(savedCustomer, businessId, request);
  const ids = yield* call(idsOfSteps, request);
  const item = { request, ids, customerId, isAttendance };
  const { steps, gone, values } = source.isRecurring
    ? rewrittenSeriesSteps(item, planOf(update, request, source, rewrittenSeries), source.steps)
    : rewrittenSingles(item, source.steps);

  const former = customerOf(source);
  // With the same customer, only dropped steps lose their link. With another, all stored steps
  // leave the former one: if a and b of one customer become a and c of another, the first loses a
  // and b and the second gets a and c.
  const leftIds = former === customerId ? gone.map(({ id }) => id) : source.steps.map(({ id }) => id);
  // Steps and links go out in one call. For a single visit, `edited` holds this same edit as a new
  // request: it is based on the steps as they stood before, and is given the ids and the customer
  // settled above. A series passes neither that nor days.
  yield* call(writeTogether, {
    isAttendance,
    items: values,
    links: isAttendance
      ? {}
      : {
          ...(former && unlinkValues({ businessId, customerId: former }, leftIds, source.isRecurring)),
          ...(customerId && linkValues({ businessId, customerId }, steps, source.isRecurring)),
        },
    days: source.isRecurring ? undefined : daysToInvalidate(request, source.steps),
    edited: source.isRecurring
      ? undefined
      : {
          steps: source.steps,
          request: updateVevent({
            veventId: update.veventId,
            initialSequence: source.steps.map(({ id }) => id),
            loaded: requestOf(source.steps),
            vevent: visitAgain(request, ids, customerId),
            timesOvertaken: update.timesOvertaken,
          }),
        },
  });

  if (!source.isRecurring) {
    // The check for `start` narrows the type to records of single visits.
    const written = steps.flatMap(({ id, record }) => ('start' in record ? [{ id, record }] : []));
    // Stored steps that are not among the written ones are reported as cancelled, ahead of those
    // that were written.
    const left = source.steps.filter(({ id }) => !ids.includes(id));
    yield* call(tellPastDays, isAttendance, [...asCancelled(left), ...written]);
  }
  // Spawned tasks are detached: the request doesn't wait for them, and an error in them cannot
  // make a finished edit look failed.
  yield* spawn(highlightVevents, ids);
  if (!isAttendance) {
    yield* spawn(updateCopies, { written: copyOf(businessId, customerId, steps), former: formerCopy(source) });
  }
  yield* call(handOver, { ...update, request, customerId, steps });
  // For a series the new start is returned, so that the sender can find the occurrence even after
  // it has moved.
  return { sequence: ids, isRecurring: source.isRecurring, occurence: source.isRecurring ? request.start : null };
}

type SeriesSource = Extract<Source, { isRecurring: true }>;

/** How the series goes on after the edit of one of its dates. */
function planOf(
  { loaded }: VeventUpdate,
  request: VeventRequest,
  { steps: [first], day }: SeriesSource,
  plan: typeof rewrittenSeries,
): SeriesPlan {
  const stored = first?.rrule ?? {};
  // If the form knew no rule, the stored one serves as the former. A request without a rule then
  // falls back on the former too, so nothing in the rule counts as edited. `plan` decides whether
  // the series is rewritten or continued.
  const former = loaded?.rrule ?? formRuleOf(stored);
  return plan({ stored, rule: editedRule(request.rrule ?? former, former, stored), day, start: request.start });
}

/** Without its date a series can still be changed, but nothing can take the place of that date. */
function isGone(source: Source, type: VeventUpdate['rruleUpdateType']): boolean {
  if (source.steps.length === 0) return true;
  // If 2026-05-10 was taken out of a series meanwhile, an edit of all dates still goes ahead, but
  // one of that date or from it on does not.
  return source.isRecurring && type !== RRULE_UPDATE_ALL && !takesPlaceOn(source.steps[0]?.rrule ?? {}, source.day);
}

/** Steps that a refused edit has added lie in databases of their own, and may have arrived, as their links have. */
function* takeBackAdded({ vevent, loaded, timesOvertaken }: VeventUpdate) {
  if (!timesOvertaken) return;
  // Steps that the form was opened with are not asked for: with a and b loaded and a, b, c wanted,
  // only c is.
  const known = new Set(loaded?.steps.map(({ id }) => id));
  const ids = vevent.steps.flatMap(({ id }) => id ?? []);
  // `sourceOf` leaves out what has not arrived or is already deleted, so no removal is written for
  // it.
  const { values } = departure(yield* select(sourceOf, { ids: ids.filter((id) => !known.has(id)) }), null);
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const customerId = vevent.customer?.id;
  // Links go for all requested steps, including those that were there before, because the whole
  // visit is gone.
  const links = customerId ? unlinkValues({ businessId, customerId }, ids, false) : {};
  yield* call(writeTogether, { isAttendance: false, items: values, links, days: [] });
}

/**
 * What a sale fixes. The customer counts by id, so a corrected name is no change; one without an
 * id still differs from no customer at all.
 */
const soldOf = ({ start, steps, customer }: VeventRequest) => [start, steps, customer && (customer.id ?? '')];

/**
 * What a colleague has cashed while the form was open stays as it was sold. Only what was typed as a note is written. An
 * edit that comes late, since there was no network, may have been paid as it is.
 */
function* keepAsSold({ loaded, vevent, timesOvertaken, ...update }: VeventUpdate, source: Source): SagaGenerator<void> {
  // Lets the edit go on if nothing that was sold would change, if it comes late, or if a rule is
  // wanted: a paid single visit is then left in place by `repeatPaid`.
  if (!loaded || timesOvertaken || vevent.rrule || !isPaid(source) || deepEqual(soldOf(loaded), soldOf(vevent))) return;
  const { title, comment, customer, customerWas } = vevent;
  // Changed details of the customer are kept only for the same person; otherwise the loaded
  // customer stays.
  const isSamePerson = customer?.id && customer.id === loaded.customer?.id;
  const noted = { ...loaded, title, comment, ...(isSamePerson && { customer, customerWas }) };
  // This calls `updateVevents` again, but only once: `noted` has the start, steps and customer id
  // of `loaded`, so the check above lets it pass. The error comes after the notes are written, and
  // tells the sender that the rest was not taken over.
  yield* call(updateVevents, { ...update, loaded, vevent: noted, navToPayment: false, navToReceipt: undefined });
  throw new VisitIsPaid('What was changed was cashed meanwhile', source.steps[0]);
}

/** What is paid stays where it is: the series that is made of it leaves its date out. */
function* repeatPaid(request: VeventRequest, rrule: FormRule, { steps }: Source): SagaGenerator<NamedVisit> {
  const { start } = request;
  // The paid visit stands for its own date: a daily series made from a visit on 2026-05-10 first
  // shows on the 11th.
  const plan = { start, rule: storedRruleFromForm(rrule), excludedDays: [dayOf(start)] };
  yield* call(createVevents, { vevent: withoutCard(request) }, { plan });
  // Names the paid visit, which is still where it was, and not the new series.
  return { sequence: steps.map(({ id }) => id), isRecurring: false };
}

export function* updateVevents(update: VeventUpdate): SagaGenerator<NamedVisit | undefined> {
  const { initialSequence: ids, initialOccurence: occurence, isAttendance, rruleUpdateType: type } = update;
  const source = yield* call(arrivedSource, { ids, isAttendance, occurence }, update);
  if (isGone(source, type)) {
    // Has to come before the error, which ends this saga.
    yield* call(takeBackAdded, update);
    throw new VisitIsGone('The visit was deleted meanwhile', update.loaded ?? update.vevent);
  }
  // The attendance gives way to the opening hours, so it is removed, and the sender gets no visit
  // back.
  if (isAttendance && update.isUsingOpeningHours) {
    yield* call(removeVisit, { source, type });
    return undefined;
  }
  // Compares the form with what it was opened with, so it takes the update as sent, before the
  // changes of others are merged in.
  yield* call(keepAsSold, update, source);

  const request = yield* call(withNameOfFile, presentRequest(update, source), update);
  // The visit without a rule, for a date that is taken out of its series.
  const single: VeventCreation = { ...update, vevent: { ...request, rrule: null } };
  // If no rule is wanted any more, the chosen reach no longer matters. `departure` treats this
  // type as an end of the series before the day.
  const leaving: Leaving = { source, type: request.rrule ? type : RRULE_UPDATE_KEEP_INSTANCE };
  // A single visit without a rule is written over itself. With a rule, a paid one stays and gets a
  // series beside it, while an unpaid one is replaced by the series.
  if (!source.isRecurring) {
    if (!request.rrule) return yield* call(rewrite, update, request, source);
    if (isPaid(source)) return yield* call(repeatPaid, request, request.rrule, source);
    return yield* call(createVevents, { ...update, vevent: request }, { leaving: { source } });
  }
  if (!request.rrule || type === RRULE_UPDATE_INSTANCE) return yield* call(createVevents, single, { leaving });
  // For an edit from 2026-05-10 on, the old series is to end before that day and a new one carries
  // on from there under the edited rule.
  if (type === RRULE_UPDATE_FUTURE) {
    const plan = planOf(update, request, source, continuedSeries);
    return yield* call(createVevents, { ...update, vevent: request }, { plan, leaving });
  }
  // What remains is an edit of the whole series, whose steps keep their ids.
  return yield* call(rewrite, update, request, source);
}
