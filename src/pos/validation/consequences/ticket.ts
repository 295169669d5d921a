import { currentBusiness } from '../../../core/business/selectors';
import { cardCharges, formatChargeToReceipt } from '../../terminal/cardTickets';
import { digitalReceiptRequest } from '../transmission';
import type { Consequence, SaleAtHand } from './sale';

/** The tickets of the cards go along. */
function cardTicketsOf({ state, receipt }: SaleAtHand) {
  const business = currentBusiness(state);
  const charges = business ? cardCharges(receipt.paymentMethods, state.tpe.paymentIntents) : [];
  if (!business || charges.length === 0) return {};
  return { paymentMethodReceipts: charges.map((charge) => formatChargeToReceipt(charge, business)) };
}

/** A ticket that goes by e-mail or SMS is asked for together with the sale. */
export const ticketRequested = (sale: SaleAtHand): Consequence => {
  const { request, receipt, periodId, receiptId } = sale;
  const addressed = request.print ? {} : request;
  const sent = { periodId, receiptId, receipt: null, ...cardTicketsOf(sale) };
  return { values: digitalReceiptRequest(sale, addressed, receipt.customer, sent) };
};
