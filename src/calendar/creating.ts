import { call, put, retry, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { businessAllOrderedPeopleCalendars } from '../core/business/calendars';
import { hasPOS } from '../core/business/countryGates';
import { currentBusinessId } from '../core/globalUI/state';
import { openModal } from '../core/modals';
import { pushIds } from '../data/database';
import { callLambda } from '../data/functions';
import { ifPossible } from '../helpers/errors';
import { deleteVevent, userRequestedVeventPayment, userRequestedVeventReceipt, veventsWereReplaced } from './actions';
import { isBookedWithCard } from './agreement';
import { type AnyStep, copyOf, formerCopy, updateCopies } from './customerCopies';
import { linkValues } from './customerLinks';
import { dayOf } from './floatingTime';
import { VisitIsGone, VisitIsPaid } from './gone';
import { appointmentOf, saleCustomer, saleStepFromUserStep } from './handOver';
import { cancellationRequest, confirmationRequest } from './mails';
import type { Vevent } from './records';
import {
  type NamedVisit,
  type SavedStep,
  storedRruleFromForm,
  type VeventCreation,
  type VeventRequest,
} from './requests';
import type { SeriesPlan } from './series';
import { departure, isPaid, textsOf } from './sources';
import { cardFields, newSeries, newSingles, seriesValues, singleValues, withoutCardFields } from './veventWrites';
import {
  arrivedSource,
  asCancelled,
  daysOf,
  highlightVevents,
  type Leaving,
  savedCustomer,
  tellPastDays,
  unlinked,
  writeTogether,
} from './writing';

/** What the server is told; nothing when it writes none. */
type Mail = object | false | null | undefined;

const TRIES = 2;
const PAUSE_BETWEEN_TRIES = 5000;

/** The good news comes last, and must not be missing after the bad. */
function* tellCustomer(off: Mail, mail: Mail) {
  if (off) yield* call(ifPossible, callLambda('cancelAppointmentFromPro', off));
  if (!mail) return;
  try {
    yield* retry(off ? TRIES : 1, PAUSE_BETWEEN_TRIES, () => callLambda('sendEmailWhenProsCreateVevent', mail));
  } catch (error) {
    console.warn('A customer could not be told of a visit.', error);
  }
}

interface Cashed extends Pick<VeventCreation, 'userSteps' | 'navToPayment' | 'navToReceipt'> {
  readonly request: VeventRequest;
  readonly customerId: string | null;
  readonly steps: readonly AnyStep[];
}

/** Opens the register on a saved visit, when the form asked for it. Without one, only a saved card can pay. */
export function* handOver({ request, customerId, steps, userSteps = [], navToPayment, navToReceipt }: Cashed) {
  if (!navToPayment && !navToReceipt) return;
  if (!(yield* select(hasPOS))) {
    if (navToPayment) yield* put(openModal('PaymentWithoutPOS', { ids: steps.map(({ id }) => id) }));
    return;
  }
  const people = yield* select(businessAllOrderedPeopleCalendars);
  const sale = {
    customer: saleCustomer(request.customer, customerId),
    steps: userSteps.map((step) => saleStepFromUserStep(step, (id) => people?.has(id) ?? false)),
    appointment: appointmentOf(steps),
  };
  yield* put(
    navToPayment ? userRequestedVeventPayment(sale) : userRequestedVeventReceipt({ ...sale, ...navToReceipt }),
  );
}

/** The clipboard's visit, whose place the pasted one takes. */
function* cutSource({ vevent, pastedFrom, isAttendance }: VeventCreation): SagaGenerator<Leaving | undefined> {
  if (!pastedFrom) return undefined;
  const { sequence, isRecurring, occurence } = pastedFrom;
  if (isRecurring && !occurence) return undefined;
  const source = yield* call(arrivedSource, { ids: sequence, isAttendance, occurence: isRecurring ? occurence : null });
  if (source.steps.length === 0 && !isRecurring) throw new VisitIsGone('What was cut was deleted meanwhile', vevent);
  if (source.steps.length === 0) return undefined;
  if (isPaid(source)) throw new VisitIsPaid('What was cut was cashed meanwhile', source.steps[0]);
  return { source, type: vevent.rrule ? 'RRULE_UPDATE_FUTURE' : 'RRULE_UPDATE_INSTANCE' };
}

interface Replacing {
  /** The series, when it goes on from another one. */
  readonly plan?: SeriesPlan;
  readonly leaving?: Leaving;
}

/** What was agreed for one date holds for no other. */
export const withoutCard = (request: VeventRequest): VeventRequest => ({
  ...request,
  ...{ paymentMethod: null, userPaysFees: null, isPrePayment: null, isDeposit: null },
});

/** Which of the new steps goes on for each of the former ones: the same one, another of its service, or one in its place. */
function successorsOf(former: readonly Vevent[], steps: readonly SavedStep[], ids: readonly string[]) {
  const left = steps.map((step, index) => ({ ...step, newId: ids[index] ?? '' }));
  const take = (isMeant: (step: SavedStep) => boolean) => {
    const index = left.findIndex(isMeant);
    return left.splice(index, index < 0 ? 0 : 1)[0]?.newId;
  };
  const same = former.map(({ id, service }) => ({
    id,
    newId: take((step) => (step.id ? step.id === id : step.service === service)),
  }));
  return Object.fromEntries(
    same.flatMap(({ id, newId = take((step) => !step.id) }): [string, string][] => (newId ? [[id, newId]] : [])),
  );
}

/** Writes a new visit, and in the same write takes away the one whose place it takes. */
export function* createVevents(
  creation: VeventCreation,
  { plan: given, leaving: replaced }: Replacing = {},
): SagaGenerator<NamedVisit | undefined> {
  const { vevent: request, isAttendance = false, isUsingOpeningHours, navToPayment, navToReceipt, isAtTill } = creation;
  if (isAttendance && isUsingOpeningHours) return undefined;
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const leaving = replaced ?? (yield* call(cutSource, creation));
  const customerId = yield* call(savedCustomer, businessId, request);

  const former = leaving && !leaving.source.isRecurring ? leaving.source.steps : [];
  const moved = cardFields(former[0] ?? {});
  const at = Date.now();
  // The date that is cashed, or was booked with a card, is a visit of its own.
  const isApart = Boolean(navToPayment || navToReceipt || isAtTill) || isBookedWithCard(moved);
  const rule = request.rrule && storedRruleFromForm(request.rrule);
  const plan = given ?? (rule && { start: request.start, rule, excludedDays: isApart ? [dayOf(request.start)] : [] });
  const count = request.steps.length;
  const ids = yield* call(pushIds, 'calendar_vevents', plan && isApart ? 2 * count : count);
  // Who is new comes once.
  const repeated = { ...(isBookedWithCard(moved) ? withoutCard(request) : request), newCustomer: false };
  const series = plan ? newSeries({ request: repeated, ids: ids.slice(0, count), customerId, isAttendance }, plan) : [];
  const singles =
    plan && !isApart
      ? []
      : newSingles({ request, ids: ids.slice(-count), customerId, isAttendance }).map(({ id, record }) => ({
          id,
          // By this time `presentSuccessor` finds what has taken the place of a visit.
          record: { ...record, ...moved, ...(former.length > 0 && { createdAt: at }) },
        }));
  const written: NamedVisit = {
    sequence: ids.slice(-count),
    isRecurring: singles.length === 0,
    occurence: singles.length === 0 ? request.start : null,
  };

  const left = leaving && departure(leaving.source, leaving.type, at);
  const days = leaving ? daysOf(leaving) : [];
  const of = customerId && !isAttendance ? { businessId, customerId } : undefined;
  yield* call(writeTogether, {
    isAttendance,
    items: Object.assign(
      {},
      former.length > 0 ? {} : left?.values,
      ...series.map(({ id, record }) => seriesValues(id, record, isAttendance)),
      ...singles.map(({ id, record }) => singleValues(id, record, isAttendance)),
    ),
    links: {
      ...(leaving && left && unlinked(businessId, leaving.source, left.isGone)),
      ...(of && series.length > 0 && linkValues(of, series, true)),
      ...(of && singles.length > 0 && linkValues(of, singles, false)),
    },
    days: plan || !days ? undefined : [...new Set([...days, dayOf(request.start)])],
    replaced:
      left && former[0]
        ? {
            // Should the former visit come back from the bin, the card doesn't pay it, too.
            items: { ...left.values, ...(singles.length > 0 && withoutCardFields(former, Object.keys(moved))) },
            steps: former,
            request: deleteVevent({
              veventId: former[0].id,
              initialSequence: former.map(({ id }) => id),
              successor: { ids: written.sequence, occurence: written.occurence, at, texts: textsOf(former) },
            }),
          }
        : undefined,
  });

  if (former.length > 0 && singles.length > 0) {
    yield* put(veventsWereReplaced({ ids: successorsOf(former, request.steps, written.sequence) }));
  }
  yield* call(tellPastDays, isAttendance, [...asCancelled(former), ...singles]);
  yield* spawn(highlightVevents, ids);
  if (!isAttendance) {
    yield* spawn(updateCopies, {
      written: copyOf(businessId, customerId, plan ? series : singles),
      former: leaving && formerCopy(leaving.source),
      departed: left,
    });
    if (plan && isApart) yield* spawn(updateCopies, { written: copyOf(businessId, customerId, singles) });
  }
  yield* call(handOver, { ...creation, request, customerId, steps: singles });
  const mail = of && singles.length > 0 && (yield* select(confirmationRequest, of, request, singles));
  const isHers = former[0]?.customer?.id === customerId;
  // Whoever keeps the visit hears that the first date is off only beside another one.
  const isOff = singles.length > 0 && (!isHers || (mail && former[0]?.start !== request.start));
  const off = creation.pastedFrom && leaving && isOff && (yield* select(cancellationRequest, leaving.source));
  yield* spawn(tellCustomer, off, mail);
  return written;
}
