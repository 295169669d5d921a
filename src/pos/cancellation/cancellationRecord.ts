import type { State } from '../../core/store/state';
import { CANCELLATION_RECEIPT_STATUS, CURE_PAIEMENT_METHOD, DEFERRED_PAYMENT_METHOD } from '../../core/vocabulary';
import { customerSelector } from '../../customers/state';
import type { Translate } from '../../i18n/translation';
import { emittedCuresSelector } from '../../vouchers/cures';
import { businessEmittedGiftVouchers } from '../../vouchers/giftVouchers';
import { getDeferredPayment } from '../deferredPayments/state';
import { spentOfVouchers } from '../periods/refundSelectors';
import {
  addVatTotals,
  type ReceiptPayment,
  type ReceiptReference,
  type StoredReceipt,
  type StoredReceiptLine,
} from '../receipt';
import type { Cancellation } from '../sale/actions';
import { cardsAfterCancellation } from '../validation/consequences/customer';
import { signedRecordStart } from '../validation/receiptRecord';

interface Undone {
  readonly state: State;
  readonly at: number;
  readonly request: Cancellation;
  readonly sale: StoredReceipt;
  /** In the language of the salon. */
  readonly translate: Translate;
}

/** No zero has a sign. */
const negated = (amount: number): number => (amount === 0 ? 0 : -amount);
const negatedIfAny = (amount: number | null | undefined) => amount && -amount;

function negatedLine(line: StoredReceiptLine): StoredReceiptLine {
  const { price, priceBeforeDiscount, unitPrice, purchasePrices } = line;
  return {
    ...line,
    price: negated(price),
    priceBeforeDiscount: negatedIfAny(priceBeforeDiscount),
    unitPrice: negatedIfAny(unitPrice),
    ...(purchasePrices && {
      purchasePrices: Object.fromEntries(
        Object.entries(purchasePrices).map(([id, batch]) => [id, { ...batch, price: negatedIfAny(batch.price) }]),
      ),
    }),
  };
}

/** A visit that a package has paid, and that the package doesn't get back. */
function keptVisit({ price, paymentCureId }: StoredReceiptLine, { state, translate }: Undone) {
  const cure = emittedCuresSelector(state).get(paymentCureId ?? '');
  const line = { cureId: cure?.modelId, vatRate: 0, seller: cure?.seller };
  const lines: StoredReceiptLine[] = [
    { ...line, title: translate('pos/receipt/usedCure'), price: negated(price), quantity: 1 },
    ...(cure && !cure.deletedAt
      ? [{ ...line, title: translate('pos/receipt/regularizationCureSale'), price: 0, quantity: -1 }]
      : []),
  ];
  const payment: ReceiptPayment = { method: CURE_PAIEMENT_METHOD, amount: negated(price) };
  return { lines, payment };
}

/** What was used elsewhere of the packages that the sale had sold: it isn't given back. */
const usedCures = ({ request, sale, translate }: Undone): StoredReceiptLine[] =>
  (request.purchasedCures ?? []).flatMap(({ id, amount, modelId }) => {
    const usedHere = (sale.paymentMethods ?? []).reduce(
      (sum, payment) => (payment.emittedCureId === id ? sum + payment.amount : sum),
      0,
    );
    const price = amount - usedHere;
    const seller = sale.lines.find(({ emittedCuresId }) => emittedCuresId?.includes(id))?.seller;
    const title = translate('pos/receipt/usedCure');
    return price > 0 ? [{ title, cureId: modelId, price, seller, isAdjustment: true, quantity: 1, vatRate: 0 }] : [];
  });

/** What was spent of each voucher that the sale had sold. */
function spentVouchers({ state, sale, translate }: Undone): StoredReceiptLine[] {
  const emitted = businessEmittedGiftVouchers(state);
  const title = translate('pos/receipt/regularizationGiftVoucherSale');
  return sale.lines.flatMap((line) =>
    spentOfVouchers(line, emitted).flatMap((price) =>
      price > 0
        ? [{ title, giftVoucherId: line.giftVoucherId, price, isAdjustment: true, quantity: 1, vatRate: 0 }]
        : [],
    ),
  );
}

function undoneLines(undone: Undone) {
  const { request, sale } = undone;
  const credited = request.paymentMethods.map(({ emittedCureId }) => emittedCureId);
  const keptCures: string[] = [];
  const curePayments: ReceiptPayment[] = [];
  const lines = sale.lines.flatMap((line) => {
    const { paymentCureId } = line;
    if (!paymentCureId || credited.includes(paymentCureId)) return [negatedLine(line)];
    const kept = keptVisit(line, undone);
    keptCures.push(paymentCureId);
    curePayments.push(kept.payment);
    return [negatedLine(line), ...kept.lines];
  });
  // The goods were on their way already.
  const fees = sale.isClickAndShop ? sale.lines.filter(({ isDeliveryFees }) => isDeliveryFees) : [];
  return { lines: [...lines, ...fees], curePayments, keptCures };
}

/** His ticket tells what his cards hold now. */
const customerNow = (state: State, sale: StoredReceipt): StoredReceipt['customer'] =>
  customerSelector(state, { customerId: sale.customer?.id })
    ? { ...sale.customer, loyalty: cardsAfterCancellation(state, sale) }
    : (sale.customer ?? null);

/** The receipt that cancels a sale, still without a place and a signature, and the packages whose visits stay used. */
export function buildCancellationRecord(undone: Undone, { periodId, receiptId }: ReceiptReference) {
  const { state, at, request, sale, translate } = undone;
  const { amountDiff, refundableDeferredPayment, paymentIntentIds, cancellationMotive, cancelAndDelete } = request;
  const { lines, curePayments, keptCures } = undoneLines(undone);
  const plan = getDeferredPayment(state, { receiptId });
  const adjustments = amountDiff || plan ? [...usedCures(undone), ...spentVouchers(undone)] : [];
  const allLines = [...lines, ...adjustments];
  const deferred: ReceiptPayment[] = plan
    ? [
        {
          method: DEFERRED_PAYMENT_METHOD,
          amount: Math.abs(refundableDeferredPayment ?? 0),
          deferredPaymentId: plan.id,
        },
      ]
    : [];
  const refunds = request.paymentMethods.map((payment) => ({ ...payment, amount: negated(payment.amount) }));
  const record: Omit<StoredReceipt, 'sequence' | 'number'> = {
    ...signedRecordStart(state, at),
    status: CANCELLATION_RECEIPT_STATUS,
    operationType: translate('pos/receipt/receiptCancellation'),
    cancelling: { periodId, receiptId },
    cancellationMotive: cancellationMotive ?? null,
    paymentIntentIds: paymentIntentIds ?? null,
    paymentMethods: [...deferred, ...refunds, ...curePayments],
    customer: customerNow(state, sale),
    customerGender: sale.customerGender ?? null,
    lines: allLines,
    linesCount: allLines.length,
    discounts: sale.discounts ?? null,
    isDeleted: cancelAndDelete ? true : null,
  };
  return { record: addVatTotals(record), keptCures };
}
