import { askOnlinePayment, type Charge, type RefundRequest } from '../data/paymentPlatform';

/** Why the salon gives back what was paid when a visit was booked. */
export type RefundReason = 'prepaymentRefund' | 'cancel' | 'noshow';

interface RefundKind {
  readonly type?: RefundReason;
  readonly isDeposit?: boolean;
  /** All goes back, nothing is kept. */
  readonly isFull?: boolean;
}

export interface ChargeRefund extends RefundKind {
  readonly chargeId: string;
  readonly businessId: string;
  /** All that is left when null. */
  readonly amount?: number | null;
}

const ALTERATIONS = { cancel: 'prepaymentLatecancellation', noshow: 'prepaymentNoshow' } as const;
const REFUND_TYPES = { cancel: 'lateCancellation', noshow: 'noShow' } as const;

/** The names under which the salon's list of transactions shows a refund. */
export function refundNames({
  type,
  isDeposit,
  isFull,
}: RefundKind): Pick<RefundRequest, 'refundType' | 'alterationType'> {
  if (type !== 'cancel' && type !== 'noshow') return { refundType: isDeposit ? 'cancellationDeposit' : 'cancellation' };
  return {
    refundType: `${REFUND_TYPES[type]}${isDeposit ? 'Deposit' : 'Prepayment'}`,
    alterationType: `${ALTERATIONS[type]}${isFull ? 'Full' : 'Partial'}FromPro`,
  };
}

/** Gives money back to the card that a visit was booked with. A refusal is thrown as a text. */
export async function refundCharge({ chargeId, businessId, amount = null, ...kind }: ChargeRefund) {
  // Some services take a refund of 0 for one of everything.
  if (amount !== null && !(amount > 0)) throw new Error('There is nothing to refund.');
  const { response } = await askOnlinePayment('charge.refund', businessId, {
    ...{ chargeId, amount, noHandleFees: amount !== null },
    ...refundNames(kind),
  });
  return response;
}

/** The charge of a visit. Without `keepFees`, its amount is what was paid less the fees that the customer bore. */
export async function retrieveCharge(chargeId: string, businessId: string, keepFees = false): Promise<Charge> {
  const { response } = await askOnlinePayment('charge.retrieve_actual_charge', businessId, { chargeId });
  return keepFees ? response : { ...response, amount: response.amount - (response.application_fee_amount ?? 0) };
}

/** What a visit's charge still pays: never an assumption, since a failure is thrown. */
export async function alreadyPaid(chargeId: string, businessId: string, userPaysFees: boolean): Promise<number> {
  const { amount, amount_refunded } = await retrieveCharge(chargeId, businessId, !userPaysFees);
  return Math.max(0, amount - amount_refunded);
}
