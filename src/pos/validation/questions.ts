import { call, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { idsOf, type Vevent } from '../../calendar/records';
import { veventsSelector } from '../../calendar/state';
import { businessCustomStats } from '../../core/business/selectors';
import { currentDropdownChanged, currentPromptHasChanged } from '../../core/globalUI/state';
import { lazyComponent } from '../../core/lazyComponent';
import { fetchVevent } from '../../data/database';
import { orderProblem } from '../../onlineShop/orders/calls';
import { askFiscalService, askForConnection, type FiscalRecord } from '../germany/fiscalSale';
import { changedVisitWasTold, userHasSetGenderForPassingCustomer, type Validation } from '../sale/actions';
import { currentReceiptPaymentMethods, currentReceiptVisits, hasCardPayment } from '../sale/selectors';
import { leaveRefundedCards } from '../terminal/refundedElsewhere';
import { leaveSoldSale } from '../terminal/soldElsewhere';
import { replacedSteps } from '../visits/replaced';
import { heardInTime, takeInHand, type Used } from './inHand';
import { type MoneyAnswer, moveMoney, takeBackMoney } from './money';
import { getNextReceiptData } from './openPeriod';
import type { PreparedReceipt } from './preparation';
import { type Spent, spentPayment } from './spentPayments';

/** What people have answered before a sale is stored. */
export interface Answers extends MoneyAnswer {
  readonly customerGender?: string;
  readonly fiscal?: FiscalRecord;
}

/** Nothing when they gave up: then nothing is sold. */
type Question = (receipt: PreparedReceipt, request: Validation) => SagaGenerator<Answers | undefined>;

export function* askForPeriod(): SagaGenerator<Answers | undefined> {
  const next = yield* getNextReceiptData('receipt');
  return next && {};
}

export const GenderAlert = lazyComponent(() => import('../screens/GenderAlert'), 'GenderAlert');

/** Salons that keep statistics of their customers also count those who only pass by. */
function* askForGender({ customer }: PreparedReceipt): SagaGenerator<Answers | undefined> {
  if (customer?.name || !(yield* select(businessCustomStats))) return {};
  const props = { skipPositionning: true, noTouchWrap: true };
  yield* put(currentDropdownChanged({ component: GenderAlert, props }));
  const { answer } = yield* race({
    answer: take(userHasSetGenderForPassingCustomer),
    closed: take(currentDropdownChanged),
  });
  if (!answer) return undefined;
  yield* put(currentDropdownChanged(null));
  return { customerGender: answer.payload.gender };
}

type Reason = 'visitIsCashed' | 'visitIsReplaced' | 'visitIsPaidByCard' | `${Spent}IsSpent` | `${keyof Used}IsInHand`;

interface Problem {
  readonly reason: Reason;
  /** Of visits that a colleague has changed while they waited at the till. */
  readonly changedSteps?: readonly string[];
}

type VisitsAtTill = Pick<PreparedReceipt, 'appointment' | 'paymentMethods'>;

/** A visit is cashed once, and with all that cards have paid for it at any till. */
function problemIn(
  steps: readonly (Partial<Vevent> | null | undefined)[],
  { appointment, paymentMethods }: VisitsAtTill,
): Problem | undefined {
  const cashed = Object.keys(appointment ?? {}).filter((_, index) => steps[index]?.receipt);
  if (cashed.length > 0) return { reason: 'visitIsCashed', changedSteps: cashed };
  const isInSale = (id: string) => paymentMethods.some(({ paymentIntentId }) => paymentIntentId === id);
  const cards = steps.flatMap((step) => idsOf(step?.tpeChargeIds));
  return cards.every(isInSale) ? undefined : { reason: 'visitIsPaidByCard' };
}

/** What this tablet knows of a visit: those of other days are not followed. */
function* knownProblem(sale: VisitsAtTill): SagaGenerator<Problem | undefined> {
  const vevents = yield* select(veventsSelector);
  const problem = problemIn(
    Object.keys(sale.appointment ?? {}).map((id) => vevents.get(id)),
    sale,
  );
  // What a card has paid at a reader needs its receipt all the same.
  if (problem || (yield* select(hasCardPayment))) return problem;
  const changedSteps = yield* select(replacedSteps, sale.appointment);
  return changedSteps.length > 0 ? { reason: 'visitIsReplaced', changedSteps } : undefined;
}

/** What the server knows of all that the sale uses. From now on, others are told that this tablet has it in hand. */
async function askServer({ appointment, paymentMethods }: PreparedReceipt, businessId: string) {
  const visit = Object.entries(appointment ?? {});
  const inHand = await takeInHand(businessId, {
    visit: visit.map(([id]) => id),
    voucher: paymentMethods.flatMap(({ giftVoucherId }) => giftVoucherId || []),
    package: paymentMethods.flatMap(({ emittedCureId }) => emittedCureId || []),
  });
  const steps = await Promise.all(visit.map(([id, [calendarId = '']]) => fetchVevent(id, calendarId)));
  return { ...inHand, steps };
}

/**
 * Whoever is first cashes a visit, and has what is left of a voucher or a package. People may have taken their time, and
 * what the fiscal service has recorded can't be taken back.
 */
function* problemMeanwhile(sale: PreparedReceipt): SagaGenerator<Problem | undefined> {
  const known = yield* knownProblem(sale);
  if (known) return known;
  const { steps = [], inOtherHands, left } = (yield* heardInTime((businessId) => askServer(sale, businessId))) ?? {};
  const spent = yield* select(spentPayment, sale, left);
  const inHand: Problem | undefined = inOtherHands ? { reason: `${inOtherHands}IsInHand` } : undefined;
  return problemIn(steps, sale) ?? (spent ? { reason: `${spent}IsSpent` } : inHand);
}

/** Another tablet has made the receipt of this sale, with its cards. */
function* isSoldWithItsCards(): SagaGenerator<boolean> {
  if (!(yield* select(hasCardPayment))) return false;
  try {
    return yield* call(leaveSoldSale);
  } catch (error) {
    console.warn('The receipt of a visit could not be read.', error);
    return false;
  }
}

function* refuse({ reason, changedSteps }: { reason: string; changedSteps?: readonly string[] }) {
  const localizedText = `pos/validation/${reason}`;
  yield* put(currentPromptHasChanged({ localizedText, actions: [{ localizedText: 'actions/ok' }] }));
  if (changedSteps) yield* put(changedVisitWasTold({ changedSteps }));
}

/** What became of the visits of a sale that has waited is told before anybody pays. Answers whether there was something. */
export function* checkVisitsAtTill(): SagaGenerator<boolean> {
  const appointment = yield* select(currentReceiptVisits);
  const problem = yield* call(knownProblem, {
    appointment,
    paymentMethods: yield* select(currentReceiptPaymentMethods),
  });
  if (!problem?.changedSteps) return false;
  yield* call(refuse, problem);
  return true;
}

const refuseSale = (problemOf: typeof problemMeanwhile): Question =>
  function* (sale) {
    const problem = yield* problemOf(sale);
    if (!problem) return {};
    if (problem.reason === 'visitIsCashed' && (yield* call(isSoldWithItsCards))) return undefined;
    yield* call(refuse, problem);
    return undefined;
  };

/** A card that has its money back pays nothing, also when another tablet has given it back. */
function* refuseRefundedCards(): SagaGenerator<Answers | undefined> {
  const isRefunded = (yield* select(hasCardPayment)) && (yield* call(leaveRefundedCards));
  return isRefunded ? undefined : {};
}

/** An order is handed over once, also when two tablets have it in hand. */
function* refuseClosedOrder({ clickAndCollectOrder, clickAndShopOrder }: PreparedReceipt) {
  const order = clickAndCollectOrder ?? clickAndShopOrder;
  const problem = order && (yield* call(orderProblem, order.orderId));
  if (!problem) return {};
  yield* call(refuse, { reason: problem });
  return undefined;
}

/** The questions that can stop a sale, in their order, one line each. */
const QUESTIONS: readonly Question[] = [
  askForConnection,
  refuseSale(knownProblem),
  askForPeriod,
  askForGender,
  refuseRefundedCards,
  refuseSale(problemMeanwhile),
  refuseClosedOrder,
  moveMoney,
  askFiscalService,
];

export function* askAll(receipt: PreparedReceipt, request: Validation): SagaGenerator<Answers | undefined> {
  let answers: Answers = {};
  let isWhole = false;
  try {
    for (const question of QUESTIONS) {
      const given = yield* call(question, receipt, request);
      if (!given) return undefined;
      answers = { ...answers, ...given };
    }
    isWhole = true;
    return answers;
  } finally {
    if (!isWhole) yield* call(takeBackMoney, answers);
  }
}
