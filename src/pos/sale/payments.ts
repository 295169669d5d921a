import { CURE_PAIEMENT_METHOD } from '../../core/vocabulary';
import type { ReceiptPayment } from '../receipt';
import { amountOfCure, pricedNewCure } from './cureAmounts';
import { withPlacedLines, withQuantity } from './lines';
import type { ApplicableCure, CurrentReceipt, CurrentReceiptLine, SaleVisit } from './records';
import { paidVisits } from './visits';

/** The parts of a line of which a package pays some pieces. */
function partsPaidBy(cure: ApplicableCure, line: CurrentReceiptLine, index: number): CurrentReceiptLine[] {
  const use = cure.lines[index];
  if (!use) return [line];
  const defaultUnitPrice = (line.price ?? 0) / (line.quantity || 1);
  const pieces = (quantity: number, unit = defaultUnitPrice): CurrentReceiptLine => ({
    ...withQuantity(line, quantity),
    quantity,
    price: unit * quantity,
  });
  const paid = (quantity: number, unit: number): CurrentReceiptLine[] =>
    quantity > 0 ? [{ ...pieces(quantity, unit), defaultUnitPrice, paymentCureId: cure.id }] : [];
  const endsUnevenly = use.willBeThelastUse && (!cure.remainingAmount || cure.remainingAmount % cure.unitPrice !== 0);
  const rest = (line.quantity ?? 1) - use.quantity;
  return [
    ...(endsUnevenly
      ? [...paid(1, cure.lastVisitPrice), ...paid(use.quantity - 1, cure.unitPrice)]
      : paid(use.quantity, cure.unitPrice)),
    ...(rest > 0 ? [pieces(rest)] : []),
  ];
}

/** The sale with a line of its own for the pieces that a package pays. */
const withPaidPieces = (receipt: CurrentReceipt, cure: ApplicableCure): CurrentReceipt =>
  withPlacedLines(
    receipt,
    receipt.lines.flatMap((line, from) => partsPaidBy(cure, line, from).map((part) => ({ line: part, from }))),
  );

export function withPayment(
  receipt: CurrentReceipt,
  payment: ReceiptPayment & { readonly cure?: ApplicableCure | null },
): CurrentReceipt {
  // What it pays bears no discount any more: the line that sells it then bears more.
  const cure = payment.cure && pricedNewCure(withPaidPieces(receipt, payment.cure), payment.cure);
  const added: ReceiptPayment = {
    amount: cure?.isNew && !payment.cure?.price ? amountOfCure(cure) : payment.amount,
    method: payment.method,
    giftVoucherId: payment.giftVoucherId ?? null,
    emittedCureId: cure?.id ?? null,
    paymentIntentId: payment.paymentIntentId ?? null,
    tpeTip: payment.tpeTip ?? 0,
    cureId: cure?.modelId ?? null,
    cureName: cure?.cureName ?? null,
    isNewCure: cure?.isNew ?? null,
    usedCureQuantity: cure?.quantity ?? null,
    dueDate: payment.dueDate ?? null,
  };
  return {
    ...(cure ? withPaidPieces(receipt, cure) : receipt),
    paymentMethods: [...receipt.paymentMethods, added],
  };
}

/** A line that a package paid costs again what it did before. */
const freed = ({ paymentCureId: _, defaultUnitPrice, ...line }: CurrentReceiptLine): CurrentReceiptLine => ({
  ...line,
  price: (defaultUnitPrice ?? 0) * (line.quantity ?? 1),
});

export function withoutPayments(
  receipt: CurrentReceipt,
  isRemoved: (payment: ReceiptPayment, index: number) => boolean,
): CurrentReceipt {
  const removed = receipt.paymentMethods.filter(isRemoved);
  if (removed.length === 0) return receipt;
  const cures = new Set(
    removed.flatMap(({ method, emittedCureId }) => (method === CURE_PAIEMENT_METHOD ? emittedCureId : [])),
  );
  const isFreed = ({ paymentCureId }: CurrentReceiptLine) => Boolean(paymentCureId) && cures.has(paymentCureId);
  return {
    ...receipt,
    lines: receipt.lines.some(isFreed)
      ? receipt.lines.map((line) => (isFreed(line) ? freed(line) : line))
      : receipt.lines,
    paymentMethods: receipt.paymentMethods.filter((payment, index) => !isRemoved(payment, index)),
  };
}

export const withoutCurePayments = (receipt: CurrentReceipt, cureIds: readonly string[]): CurrentReceipt =>
  withoutPayments(receipt, ({ emittedCureId }) => Boolean(emittedCureId) && cureIds.includes(emittedCureId ?? ''));

const cardsOf = (visits: readonly SaleVisit[]) => visits.flatMap(({ paymentIntentIds = [] }) => paymentIntentIds);

/** What cards have paid for a visit leaves the sale with it, unless they have paid for another one of the sale, too. */
export function withoutCardsOfOthers(receipt: CurrentReceipt): CurrentReceipt {
  const kept = cardsOf(paidVisits(receipt));
  const left = cardsOf(receipt.visits).filter((id) => !kept.includes(id));
  return withoutPayments(receipt, ({ paymentIntentId }) => left.includes(paymentIntentId ?? ''));
}
