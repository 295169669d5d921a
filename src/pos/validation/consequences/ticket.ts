import { digitalReceiptRequest } from '../transmission';
import type { Consequence, SaleAtHand } from './sale';

/** A ticket that goes by e-mail or SMS is asked for together with the sale. */
export const ticketRequested = (sale: SaleAtHand): Consequence => {
  const { request, receipt, periodId, receiptId } = sale;
  const addressed = request.print ? {} : request;
  return { values: digitalReceiptRequest(sale, addressed, receipt.customer, { periodId, receiptId, receipt: null }) };
};
