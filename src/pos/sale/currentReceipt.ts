import type { Action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import { CURE_PAIEMENT_METHOD, ONLINE_PAIEMENT_METHOD } from '../../core/vocabulary';
import type { ReceiptPayment } from '../receipt';
import * as actions from './actions';
import { withTypedCards } from './cards';
import { changeDiscount, DEFAULT_DISCOUNT, withAdjustedRewards, withDiscountType } from './discounts';
import {
  changeLine,
  defaultLineSeller,
  withItem,
  withoutLines,
  withPrice,
  withQuantity,
  withStepPrice,
  withStepSeller,
  withStepSellers,
} from './lines';
import { withoutCardsOfOthers, withoutCurePayments, withoutPayments, withPayment } from './payments';
import type { CurrentReceipt, CurrentReceiptLine, ReceiptCustomer } from './records';
import { totalsOf } from './totals';
import { chosenVisit, linesAtStart, sharesSteps, withoutUnpaidVisit } from './visits';

export const EMPTY_RECEIPT: CurrentReceipt = {
  customer: null,
  visits: [],
  lines: [],
  paymentMethods: [],
  removedPaymentMethods: [],
  askedForTip: false,
};

const withLine = (receipt: CurrentReceipt, line: CurrentReceiptLine): CurrentReceipt => ({
  ...receipt,
  lines: [...receipt.lines, line],
});
const sellerOf = ({ lines }: CurrentReceipt) => ({ seller: defaultLineSeller(lines) });

/** What somebody types for a new customer was never in a file. */
const storedBefore = (customer: ReceiptCustomer | null | undefined): ReceiptCustomer | null =>
  customer?.id ? customer : null;

const withoutError = ({ error, ...receipt }: CurrentReceipt): CurrentReceipt => receipt;

/** Packages that are not sold any more can't pay either. */
const withoutSoldCures = (receipt: CurrentReceipt, former: readonly string[] = [], kept: readonly string[] = []) =>
  withoutCurePayments(
    receipt,
    former.filter((id) => !kept.includes(id)),
  );

/**
 * Once no line is left, nothing of the sale is but its customer, and what a reader has charged. One that began with a visit
 * stays that visit's.
 */
function withoutSale(receipt: CurrentReceipt): CurrentReceipt {
  if (receipt.lines.length > 0) return receipt;
  const { customer, customerWas, visits, keptId, askedForTip } = receipt;
  const paymentMethods = receipt.paymentMethods.filter(({ paymentIntentId }) => paymentIntentId);
  return {
    ...{ ...EMPTY_RECEIPT, customer, customerWas, visits },
    ...(paymentMethods.length > 0 && { paymentMethods, keptId, askedForTip }),
  };
}

const changes = reducer<CurrentReceipt>(EMPTY_RECEIPT, (slice) =>
  slice
    // The sale as a whole
    .on(actions.newReceiptWasAddedToStack, (_, payload) => ({
      ...EMPTY_RECEIPT,
      lines: linesAtStart(payload),
      customer: payload.customer ?? null,
      customerWas: storedBefore(payload.customer),
      visits: payload.visits ?? [],
      discounts: payload.discounts ?? null,
    }))
    .on(actions.restorePendingReceiptTPE, (receipt, { pendingReceiptTPE: { receipt: pending } }) => ({
      ...receipt,
      customer: pending.customer ?? null,
      customerWas: storedBefore(pending.customerWas ?? pending.customer),
      visits: pending.visits ?? [],
      discounts: pending.discounts ?? null,
      lines: linesAtStart(pending),
      paymentMethods: pending.paymentMethods ?? [],
      askedForTip: Boolean(pending.askedForTip),
      keptId: pending.keptId,
    }))
    .on(actions.saleIsKeptOnDevice, (receipt, { keptId }) => ({ ...receipt, keptId }))
    .on(actions.userUpdatedReceiptCustomer, (receipt, { customer, phoneCountry, isPicked, shownCards }) => {
      const chosen = customer ? { ...customer, phoneCountry } : null;
      const { customer: held } = receipt;
      if (chosen && held && (chosen.id ?? null) === (held.id ?? null)) {
        if (isPicked) return { ...receipt, customer: chosen, customerWas: storedBefore(chosen) };
        const { loyalty } = chosen;
        const typedCards = loyalty && shownCards && withTypedCards(held.loyalty ?? {}, loyalty, shownCards);
        return { ...receipt, customer: typedCards ? { ...chosen, loyalty: typedCards } : chosen };
      }
      // Rewards and packages belong to the customer who was chosen before.
      return {
        // A visit of which nothing is sold is not the next customer's.
        ...withoutPayments(held ? withoutUnpaidVisit(receipt, chosen) : receipt, ({ emittedCureId }) =>
          Boolean(emittedCureId),
        ),
        ...(receipt.discounts && { discounts: receipt.discounts.filter(({ reward }) => !reward?.loyaltyId) }),
        customer: chosen,
        customerWas: storedBefore(chosen),
        phoneCountry,
      };
    })
    .on(actions.userUpdatedReceiptSeller, (receipt, { seller }) => ({ ...receipt, seller }))
    .on(actions.userUpdateReceiptClickAndCollectOrder, (receipt, { order, isClickAndCollect, isClickAndShop }) => {
      if (isClickAndCollect) return { ...receipt, clickAndCollectOrder: order };
      return isClickAndShop ? { ...receipt, clickAndShopOrder: order } : receipt;
    })
    .on(actions.askedForTipWasAddedToReceiptTPE, (receipt, { askedForTip = true }) => ({ ...receipt, askedForTip }))
    .on(actions.hideCuresWarning, (receipt, { hideCuresWarning = true }) => ({ ...receipt, hideCuresWarning }))
    .on(actions.receiptErrorWasFound, (receipt, { error }) => ({ ...receipt, error }))
    .on(actions.receiptErrorWasFixed, (receipt) => (receipt.error ? withoutError(receipt) : receipt))
    .on(actions.changedVisitWasTold, (receipt, { changedSteps }) => ({
      ...receipt,
      visits: receipt.visits.map((visit) => (sharesSteps([visit], changedSteps) ? { ...visit, isOwn: false } : visit)),
    }))
    .on(actions.userValidatedReceipt, (receipt) => (receipt.error ? withoutError(receipt) : receipt))

    // Lines
    .on(actions.userAddedServiceToReceipt, (receipt) => withLine(receipt, { serviceId: null, ...sellerOf(receipt) }))
    .on(actions.userAddedGiftVoucherToReceipt, (receipt) =>
      withLine(receipt, { giftVoucherId: null, ...sellerOf(receipt) }),
    )
    .on(actions.userAddedCureToReceipt, (receipt) => withLine(receipt, { cureId: null, ...sellerOf(receipt) }))
    .on(actions.userAddedAppointmentToReceipt, (receipt) =>
      // Whoever looks for a visit and sells nothing yet means that one only.
      withLine(receipt.lines.length === 0 ? withoutUnpaidVisit(receipt) : receipt, { appointmentId: null }),
    )
    .on(actions.userAddedAmountToReceipt, (receipt, { amount, title, vatRate, isDeliveryFees }) =>
      withLine(receipt, { price: amount, title, vatRate, ...sellerOf(receipt), isDeliveryFees }),
    )
    .on(actions.userAddedProductToReceipt, (receipt, { productId, product }) => {
      if (!productId || !product) return withLine(receipt, { productId: productId ?? null, ...sellerOf(receipt) });
      const held = receipt.lines.findIndex((line) => line.productId === productId);
      if (held >= 0) return changeLine(receipt, held, (line) => withQuantity(line, (line.quantity ?? 1) + 1));
      const { title, price, vatRate, chargeId, isClickAndCollect, isClickAndShop } = product;
      return withLine(receipt, {
        ...{ productId, title, price, vatRate, quantity: 1, ...sellerOf(receipt), chargeId },
        isClickAndCollect: Boolean(isClickAndCollect),
        isClickAndShop: Boolean(isClickAndShop),
      });
    })
    .on(actions.appointmentWasAddedToReceipt, (receipt, payload) => {
      const { lines, appointment, onlineCharge, userPaysFees, paymentIntentIds } = payload;
      const visit = chosenVisit({ appointment, onlineCharge, userPaysFees, paymentIntentIds });
      const kept = withoutLines(receipt, ({ appointmentId }) => appointmentId !== undefined);
      return {
        ...kept,
        lines: [...kept.lines, ...lines.map((line) => ({ ...line, visit: visit.id }))],
        visits: [...kept.visits.filter((each) => !sharesSteps([each], Object.keys(appointment))), visit],
      };
    })
    .on(actions.userUpdatedReceiptLineItem, (receipt, item) =>
      withoutSoldCures(
        withItem(receipt, item),
        receipt.lines[item.lineIndex]?.emittedCuresId ?? [],
        // What is bought for somebody else pays nothing here.
        item.cureCustomer ? [] : item.emittedCuresId,
      ),
    )
    .on(actions.userUpdatedReceiptLineQuantity, (receipt, { lineIndex, quantity, emittedCuresId }) => {
      const changed = changeLine(receipt, lineIndex, (line) =>
        withQuantity(emittedCuresId ? { ...line, emittedCuresId } : line, quantity),
      );
      return emittedCuresId
        ? withoutSoldCures(changed, receipt.lines[lineIndex]?.emittedCuresId ?? [], emittedCuresId)
        : changed;
    })
    .on(actions.userUpdatedReceiptLinePrice, (receipt, { lineIndex, price }) =>
      changeLine(receipt, lineIndex, (line) => withPrice(line, price)),
    )
    .on(actions.userUpdatedReceiptLineTitle, (receipt, { lineIndex, title }) =>
      changeLine(receipt, lineIndex, (line) => ({ ...line, title })),
    )
    .on(actions.userUpdatedReceiptLineVATRate, (receipt, { lineIndex, vatRate }) =>
      changeLine(receipt, lineIndex, (line) => ({ ...line, vatRate })),
    )
    .on(actions.userUpdatedReceiptLineSeller, (receipt, { lineIndex, seller }) =>
      changeLine(receipt, lineIndex, (line) => (seller ? { ...line, seller, calendars: undefined } : line)),
    )
    .on(actions.userUpdatedReceiptLineSellers, (receipt, { lineIndex, sellers }) =>
      changeLine(receipt, lineIndex, (line) => (sellers ? { ...line, sellers, calendars: undefined } : line)),
    )
    .on(actions.userUpdatedReceiptLineStepSeller, (receipt, { lineIndex, stepIndex, seller }) =>
      changeLine(receipt, lineIndex, (line) => (seller ? withStepSeller(line, stepIndex, seller) : line)),
    )
    .on(actions.userUpdatedReceiptLineStepSellers, (receipt, { lineIndex, stepIndex, sellers }) =>
      changeLine(receipt, lineIndex, (line) => withStepSellers(line, stepIndex, sellers)),
    )
    .on(actions.userUpdatedReceiptLineStepPrice, (receipt, { lineIndex, stepIndex, price }) =>
      changeLine(receipt, lineIndex, (line) => withStepPrice(line, stepIndex, price)),
    )
    .on(actions.userRemovedReceiptLine, (receipt, { lineIndex }) => {
      const line = receipt.lines[lineIndex];
      if (!line) return receipt;
      const gone = [...(line.emittedCuresId ?? []), ...(line.paymentCureId ? [line.paymentCureId] : [])];
      return withoutSale(withoutLines(withoutCurePayments(receipt, gone), (_, index) => index === lineIndex));
    })
    .on(actions.userResolvedStockWarnings, (receipt, { receiptOps }) => {
      const changed = receiptOps.reduce(
        (current, { lineIndex, quantity }) =>
          changeLine(current, lineIndex, (line) => withQuantity(line, Math.max(quantity, 0))),
        receipt,
      );
      const removed = receiptOps.filter(({ quantity }) => quantity <= 0).map(({ lineIndex }) => lineIndex);
      return withoutSale(withoutLines(changed, (_, index) => removed.includes(index)));
    })

    // Discounts
    .on(actions.userAddedDiscountToReceipt, (receipt) => ({
      ...receipt,
      discounts: [...(receipt.discounts ?? []), DEFAULT_DISCOUNT],
    }))
    .on(actions.userAddedDiscountsToReceipt, (receipt, { discounts }) => ({
      ...receipt,
      discounts: [...(receipt.discounts ?? []), ...discounts],
    }))
    .on(actions.userAppliedDiscount, (receipt, { discountId, discount: { type, value, name }, ...target }) =>
      changeDiscount(receipt, target, (discount) => ({ ...discount, discountId, type, value, name })),
    )
    .on(actions.userUpdatedReceiptDiscountType, (receipt, { type, ...target }) =>
      changeDiscount(receipt, target, (discount) => withDiscountType(discount, type)),
    )
    .on(actions.userUpdatedReceiptDiscountValue, (receipt, { value, ...target }) =>
      changeDiscount(receipt, target, (discount, isOfLine) => ({
        ...discount,
        ...(isOfLine && !discount.type && DEFAULT_DISCOUNT),
        // Whoever types the minus that stands before the field means no surcharge.
        value: value && Math.abs(value),
        handSet: true,
      })),
    )
    .on(actions.userRequestedByLineDiscount, (receipt, { discountIndex }) =>
      changeDiscount(receipt, { discountIndex }, (discount) => ({ ...discount, lines: {} })),
    )
    .on(actions.userRemovedReceiptDiscount, (receipt, { discountIndex, lineIndex }) =>
      lineIndex === undefined
        ? { ...receipt, discounts: (receipt.discounts ?? []).filter((_, index) => index !== discountIndex) }
        : changeDiscount(receipt, { discountIndex, lineIndex }, (discount) => ({ ...discount, skip: true })),
    )

    // Payments
    .on(actions.paymentMethodWasAddedToReceipt, (receipt, { paymentMethod }) => withPayment(receipt, paymentMethod))
    .on(actions.paymentMethodWasUpdatedFromReceipt, (receipt, { paymentMethodIndex, paymentMethod }) => {
      const payment = receipt.paymentMethods[paymentMethodIndex];
      if (!payment) return receipt;
      return {
        ...receipt,
        paymentMethods: receipt.paymentMethods.with(paymentMethodIndex, { ...payment, ...paymentMethod }),
      };
    })
    .on(actions.paymentMethodWasRemovedFromReceipt, (receipt, payload) => {
      const { paymentMethodIndex, paymentMethodIndexes, paymentMethodWasManuallyRemoved } = payload;
      if (paymentMethodIndexes) return withoutPayments(receipt, (_, index) => paymentMethodIndexes.includes(index));
      const payment = receipt.paymentMethods[paymentMethodIndex ?? -1];
      if (!payment) return receipt;
      return {
        ...withoutPayments(receipt, (_, index) => index === paymentMethodIndex),
        ...(paymentMethodWasManuallyRemoved && {
          removedPaymentMethods: [...receipt.removedPaymentMethods, payment],
        }),
      };
    })
    .on(actions.paymentWasInterrupted, (receipt) => {
      // Packages are proposed anew for what is sold by then, and what was paid online is looked up anew.
      const isPaidOnline = receipt.paymentMethods[0]?.method === ONLINE_PAIEMENT_METHOD;
      const left = withoutPayments(
        receipt,
        ({ method }) => method === ONLINE_PAIEMENT_METHOD || (method === CURE_PAIEMENT_METHOD && !isPaidOnline),
      );
      return { ...left, hideCuresWarning: false, interruptedTotal: totalsOf(left).total };
    })
    .on(actions.paymentWasResumed, ({ interruptedTotal: _, ...receipt }) => receipt)
    .on(actions.onlineChargeHasChanged, (receipt, { veventId, onlineCharge }) => ({
      ...receipt,
      visits: receipt.visits.map((visit) => (veventId in visit.appointment ? { ...visit, onlineCharge } : visit)),
    }))
    .on(actions.cardPaymentWasSettled, (receipt, { paymentIntentId, payment }) => {
      const isMeant = (each: ReceiptPayment) => each.paymentIntentId === paymentIntentId;
      if (!receipt.paymentMethods.some(isMeant)) return receipt;
      if (!payment) return withoutPayments(receipt, isMeant);
      return {
        ...receipt,
        paymentMethods: receipt.paymentMethods.map((each) => (isMeant(each) ? { ...each, ...payment } : each)),
      };
    })
    .on(actions.removeDeferredPaymentFromReceipt, (receipt) =>
      withoutPayments(receipt, ({ dueDate }) => Boolean(dueDate)),
    ),
);

/** One sale and what is done to it; a sale that isn't there yet begins empty. */
export function currentReceiptReducer(receipt: CurrentReceipt | undefined, action: Action): CurrentReceipt {
  const former = receipt ?? EMPTY_RECEIPT;
  const changed = changes(former, action);
  return changed === former ? former : withAdjustedRewards(withoutCardsOfOthers(changed), former);
}
