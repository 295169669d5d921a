import { call, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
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

type VisitProblem = 'visitIsCashed' | 'visitIsInHand';

/** What this tablet knows of a visit: those of other days are not followed. */
function* isKnownAsCashed(visit: ReceiptAppointment): SagaGenerator<VisitProblem | undefined> {
  const vevents = yield* select(veventsSelector);
  return Object.keys(visit).some((id) => vevents.get(id)?.receipt) ? 'visitIsCashed' : undefined;
}

/** What the server knows of it. From now on, others are told that this tablet has it in hand. */
async function problemElsewhere(visit: ReceiptAppointment, businessId: string): Promise<VisitProblem | undefined> {
  const request = { businessId, veventIds: Object.keys(visit), tablet: await windowName() };
  const { isFree } = await callLambda<{ isFree?: boolean }>('takeVisit', request).catch(() => ({ isFree: undefined }));
  const steps = Object.entries(visit).map(([id, [calendarId = '']]) => fetchVevent(id, calendarId));
  if ((await Promise.all(steps)).some((step) => step?.receipt)) return 'visitIsCashed';
  return isFree === false ? 'visitIsInHand' : undefined;
}

function* refuse(reason: string) {
  const localizedText = `pos/validation/${reason}`;
  yield* put(currentPromptHasChanged({ localizedText, actions: [{ localizedText: 'actions/ok' }] }));
}

/** A visit is cashed once, also when two tablets have it in hand. */
const refuseVisit = (problemOf: (visit: ReceiptAppointment) => SagaGenerator<VisitProblem | undefined>): Question =>
  function* ({ appointment }) {
    const problem = appointment && (yield* problemOf(appointment));
    if (!problem) return {};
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
function* isCashedMeanwhile(visit: ReceiptAppointment): SagaGenerator<VisitProblem | undefined> {
  const known = yield* isKnownAsCashed(visit);
  const businessId = yield* select(currentBusinessId);
  if (known || !businessId || !(yield* select(isConnected))) return known;
  const answer = problemElsewhere(visit, businessId).catch(() => undefined);
  return (yield* race({ problem: call(() => answer), isLate: delay(PATIENCE) })).problem;
}

/** The questions that can stop a sale, in their order, one line each. */
const QUESTIONS: readonly Question[] = [
  askForConnection,
  refuseVisit(isKnownAsCashed),
  askForPeriod,
  askForGender,
  refuseVisit(isCashedMeanwhile),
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
