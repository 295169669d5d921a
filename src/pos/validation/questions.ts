import { call, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { idsOf, type Vevent } from '../../calendar/records';
import { veventsSelector } from '../../calendar/state';
import { businessCustomStats } from '../../core/business/selectors';
import {
  currentBusinessId,
  currentDropdownChanged,
  currentPromptHasChanged,
  isConnected,
} from '../../core/globalUI/state';
import { lazyComponent } from '../../core/lazyComponent';
import { fetchVevent } from '../../data/database';
import { callLambda } from '../../data/functions';
import { windowName } from '../../data/thisWindow';
import { orderProblem } from '../../onlineShop/orders/calls';
import { askFiscalService, askForConnection, type FiscalRecord } from '../germany/fiscalSale';
import { userHasSetGenderForPassingCustomer, type Validation } from '../sale/actions';
import type { ReceiptAppointment } from '../sale/records';
import { hasCardPayment } from '../sale/selectors';
import { leaveSoldSale } from '../terminal/soldElsewhere';
import { type MoneyAnswer, moveMoney, takeBackMoney } from './money';
import { getNextReceiptData } from './openPeriod';
import type { PreparedReceipt } from './preparation';
import { spentPayment } from './spentPayments';

/** Milliseconds that a sale waits for the server's word about its visit. */
const PATIENCE = 3000;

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

type VisitProblem = 'visitIsCashed' | 'visitIsPaidByCard' | 'visitIsInHand';

/** A visit is cashed once, and with all that cards have paid for it at any till. */
function problemIn(
  steps: readonly (Partial<Vevent> | null | undefined)[],
  { paymentMethods }: PreparedReceipt,
): VisitProblem | undefined {
  if (steps.some((step) => step?.receipt)) return 'visitIsCashed';
  const isInSale = (id: string) => paymentMethods.some(({ paymentIntentId }) => paymentIntentId === id);
  const cards = steps.flatMap((step) => idsOf(step?.tpeChargeIds));
  return cards.every(isInSale) ? undefined : 'visitIsPaidByCard';
}

/** What this tablet knows of a visit: those of other days are not followed. */
function* knownProblem(visit: ReceiptAppointment, sale: PreparedReceipt): SagaGenerator<VisitProblem | undefined> {
  const vevents = yield* select(veventsSelector);
  return problemIn(
    Object.keys(visit).map((id) => vevents.get(id)),
    sale,
  );
}

/** What the server knows of it. From now on, others are told that this tablet has it in hand. */
async function problemElsewhere(
  visit: ReceiptAppointment,
  sale: PreparedReceipt,
  businessId: string,
): Promise<VisitProblem | undefined> {
  const request = { businessId, veventIds: Object.keys(visit), tablet: await windowName() };
  const { isFree } = await callLambda<{ isFree?: boolean }>('takeVisit', request).catch(() => ({ isFree: undefined }));
  const steps = Object.entries(visit).map(([id, [calendarId = '']]) => fetchVevent(id, calendarId));
  return problemIn(await Promise.all(steps), sale) ?? (isFree === false ? 'visitIsInHand' : undefined);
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

function* refuse(reason: string) {
  const localizedText = `pos/validation/${reason}`;
  yield* put(currentPromptHasChanged({ localizedText, actions: [{ localizedText: 'actions/ok' }] }));
}

/** Also when two tablets have the visit in hand. */
const refuseVisit = (problemOf: typeof knownProblem): Question =>
  function* (sale) {
    const { appointment } = sale;
    const problem = appointment && (yield* problemOf(appointment, sale));
    if (!problem) return {};
    if (problem === 'visitIsCashed' && (yield* call(isSoldWithItsCards))) return undefined;
    yield* call(refuse, problem);
    return undefined;
  };

/** A voucher or a package can be in two hands at once: whoever is first has what is left of it. */
function* refuseSpentPayment({ paymentMethods }: PreparedReceipt): SagaGenerator<Answers | undefined> {
  const spent = yield* select(spentPayment, paymentMethods);
  if (!spent) return {};
  yield* call(refuse, `${spent}IsSpent`);
  return undefined;
}

/** An order is handed over once, also when two tablets have it in hand. */
function* refuseClosedOrder({ clickAndCollectOrder, clickAndShopOrder }: PreparedReceipt) {
  const order = clickAndCollectOrder ?? clickAndShopOrder;
  const problem = order && (yield* call(orderProblem, order.orderId));
  if (!problem) return {};
  yield* call(refuse, problem);
  return undefined;
}

/**
 * People may have taken their time, and what the fiscal service has recorded can't be taken back. An answer that doesn't
 * come holds up no sale.
 */
function* problemMeanwhile(visit: ReceiptAppointment, sale: PreparedReceipt): SagaGenerator<VisitProblem | undefined> {
  const known = yield* knownProblem(visit, sale);
  const businessId = yield* select(currentBusinessId);
  if (known || !businessId || !(yield* select(isConnected))) return known;
  const answer = problemElsewhere(visit, sale, businessId).catch(() => undefined);
  return (yield* race({ problem: call(() => answer), isLate: delay(PATIENCE) })).problem;
}

/** The questions that can stop a sale, in their order, one line each. */
const QUESTIONS: readonly Question[] = [
  askForConnection,
  refuseVisit(knownProblem),
  askForPeriod,
  askForGender,
  refuseVisit(problemMeanwhile),
  refuseSpentPayment,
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
