import { call, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { currentBusinessId, isConnected, presenceStatusChanged, pushPromptToQueue } from '../../core/globalUI/state';
import { clearPendingReceiptTPE } from '../../core/localSettings';
import { openModal } from '../../core/modals';
import type { PaymentIntent } from '../../data/paymentPlatform';
import { isOpenElsewhere } from '../../data/thisWindow';
import { amountOf } from '../../helpers/sums';
import {
  cardPaymentWasSettled,
  openPendingReceiptTPE,
  receiptWasRemovedFromStack,
  receiptWasValidated,
  restorePendingReceiptTPE,
} from '../sale/actions';
import type { ReceiptAppointment } from '../sale/records';
import {
  currentReceiptPaymentMethods,
  selectPaymentMethodIndexWithPaymentIntentId,
  visitsOfSale,
} from '../sale/selectors';
import { RemovePaymentIntent, SetPaymentIntent } from './actions';
import { cardsToSettle, type KeptSale, keepSale, keptSales, receiptsOfVisit } from './keptSales';
import { PendingReceiptTPEModalComponent } from './PendingReceiptTPEModalComponent';
import { ask } from './terminal';

const LONGEST_PAUSE = 10_000;

/** What a card pays, without what has gone back to it: first the tip, then a part of the price. */
export function paidWith({ amount, amount_details, charges }: PaymentIntent) {
  const refunded = charges.data.reduce((sum, { amount_refunded }) => sum + amount_refunded, 0);
  return { amount: amount - refunded, tpeTip: Math.max(0, (amount_details?.tip?.amount ?? 0) - refunded) };
}

/**
 * One question to the platform. Money that is blocked is taken, or freed when the visit has a receipt by now; what no card
 * has paid yet, none can pay any more.
 */
function* outcomeOf(paymentIntentId: string, appointment: ReceiptAppointment | null) {
  const { paymentIntent } = yield* ask('retrievePaymentIntent', { paymentIntentId });
  if (paymentIntent.status === 'succeeded') return paymentIntent;
  if (paymentIntent.status === 'requires_capture' && (yield* call(receiptsOfVisit, appointment)).length === 0) {
    return (yield* ask('capturePaymentIntent', { paymentIntentId, appointment })).paymentIntent;
  }
  if (paymentIntent.status !== 'canceled') yield* ask('cancelPaymentIntent', { paymentIntentId });
  return undefined;
}

/** Tries until the platform has answered, as soon as there is a connection. */
export function* untilAnswered<Answer>(question: () => SagaGenerator<Answer>): SagaGenerator<Answer> {
  for (let pause = 500; ; pause = Math.min(pause * 2, LONGEST_PAUSE)) {
    try {
      return yield* call(question);
    } catch (error) {
      console.warn('It is not known yet what became of a payment by card.', error);
    }
    yield* race({ later: delay(pause), isBack: take(presenceStatusChanged) });
  }
}

/** What became of a payment; nothing when no card has paid. */
const settled = (paymentIntentId: string, appointment: ReceiptAppointment | null) =>
  untilAnswered(() => outcomeOf(paymentIntentId, appointment));

/** There is no money: the row leaves the sale, and the device forgets it. */
export function* dropPayment(paymentIntentId: string) {
  yield* put(RemovePaymentIntent({ paymentIntentId }));
  yield* put(cardPaymentWasSettled({ paymentIntentId, payment: null }));
  yield* call(keepSale);
}

/** Writes into the sale at hand what the platform has taken and not given back. */
export function* applyPayment(paymentIntent: PaymentIntent) {
  const { id: paymentIntentId } = paymentIntent;
  const payment = paidWith(paymentIntent);
  if (payment.amount <= 0) return yield* call(dropPayment, paymentIntentId);
  yield* put(cardPaymentWasSettled({ paymentIntentId, payment }));
  yield* put(SetPaymentIntent({ paymentIntent }));
  yield* call(keepSale);
}

interface Settled {
  /** What the card pays: 0 when all has gone back to it, nothing when it never has. */
  readonly paid: number | undefined;
  readonly isAtHand: boolean;
}

/** What became of a payment whose answer is missing. The sale may have been laid aside meanwhile. */
export function* settleLater(paymentIntentId: string, appointment: ReceiptAppointment | null): SagaGenerator<Settled> {
  const paymentIntent = yield* call(settled, paymentIntentId, appointment);
  const isAtHand = (yield* select(selectPaymentMethodIndexWithPaymentIntentId, paymentIntentId)) >= 0;
  if (!isAtHand) yield* call(offerKeptSales);
  else if (paymentIntent) yield* call(applyPayment, paymentIntent);
  else yield* call(dropPayment, paymentIntentId);
  return { paid: paymentIntent && paidWith(paymentIntent).amount, isAtHand };
}

function* hasCardSaleAtHand(): SagaGenerator<boolean> {
  return (yield* select(currentReceiptPaymentMethods)).some(({ paymentIntentId }) => paymentIntentId);
}

/** The sale with those of its payments that were taken without a receipt; nothing when none was. */
function* withTakenPayments(kept: KeptSale, cards: readonly string[]): SagaGenerator<KeptSale | undefined> {
  const { receipt } = kept;
  const appointment = yield* select(visitsOfSale, receipt);
  const taken: PaymentIntent[] = [];
  for (const paymentIntentId of cards) {
    const intent = yield* call(settled, paymentIntentId, appointment);
    if (intent && paidWith(intent).amount > 0) taken.push(intent);
  }
  if (taken.length === 0) return undefined;
  const paymentMethods = receipt.paymentMethods.flatMap((payment) => {
    const intent = taken.find(({ id }) => id === payment.paymentIntentId);
    return intent ? [{ ...payment, ...paidWith(intent) }] : [];
  });
  const totalPrice = amountOf(paymentMethods);
  return { ...kept, receipt: { ...receipt, paymentMethods }, paymentIntents: taken, totalPrice };
}

/** Shows the cashier a payment without a receipt, and brings its sale back. */
function* offer(saleId: string, { receipt, totalPrice, paymentIntents }: KeptSale) {
  const componentProps = { totalPrice, saleId };
  yield* put(pushPromptToQueue({ component: PendingReceiptTPEModalComponent, componentProps }));
  yield* take(openPendingReceiptTPE);
  for (const paymentIntent of paymentIntents) yield* put(SetPaymentIntent({ paymentIntent }));
  yield* put(restorePendingReceiptTPE({ pendingReceiptTPE: { receipt: { ...receipt, keptId: saleId } } }));
  yield* call(keepSale);
  yield* put(openModal('POSPayment', {}));
}

let isOffering = false;

/** Looks after the sales that this device has kept and that nobody has at hand, one after the other. */
export function* offerKeptSales(): SagaGenerator<void> {
  const businessId = yield* select(currentBusinessId);
  if (!businessId || isOffering) return;
  isOffering = true;
  try {
    while (!(yield* select(isConnected))) yield* take(presenceStatusChanged);
    const seen = new Set<string>();
    while (true) {
      const { currentReceipt, stack } = yield* select((state) => state.pos.receiptsStack);
      const isAtHand = (saleId: string) => [currentReceipt, ...stack].some((sale) => sale?.keptId === saleId);
      const kept = yield* call(keptSales, businessId);
      const next = [...kept].find(([saleId]) => !isAtHand(saleId) && !seen.has(saleId));
      if (!next) return;
      const [saleId, sale] = next;
      seen.add(saleId);
      if (yield* call(isOpenElsewhere, sale.owner)) continue;
      let taken: KeptSale | undefined;
      do {
        // At hand can be the same visit, rung up once more: what becomes of its card is known when it has left the till.
        while (yield* call(hasCardSaleAtHand)) yield* take([receiptWasValidated, receiptWasRemovedFromStack]);
        taken = yield* call(withTakenPayments, sale, yield* call(cardsToSettle, businessId, sale));
      } while (yield* call(hasCardSaleAtHand));
      if (taken) yield* call(offer, saleId, taken);
      else yield* call(clearPendingReceiptTPE, { businessId, saleId });
    }
  } finally {
    isOffering = false;
  }
}
