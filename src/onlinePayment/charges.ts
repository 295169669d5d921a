import { type Absent, feeOfVisit } from '../calendar/agreement';
import { idsOf, type Vevent } from '../calendar/records';
import { env } from '../core/environment';
import {
  clearCardCharge,
  clearChargeRefund,
  getCardCharge,
  getChargeRefund,
  setCardCharge,
  setChargeRefund,
} from '../core/localSettings';
import { askOnlinePayment, type Charge, type ChargeRequest, type RefundRequest } from '../data/paymentPlatform';
import { isOpenElsewhere, windowName } from '../data/thisWindow';
import { isPlainRecord } from '../helpers/records';
import { uuid } from '../platform/identifiers';

/** Why the salon gives back what was paid when a visit was booked. */
export type RefundReason = 'prepaymentRefund' | 'cancel' | 'noshow';

interface RefundKind {
  readonly type?: RefundReason;
  readonly isDeposit?: boolean;
  /** All goes back, nothing is kept. */
  readonly isFull?: boolean;
}

export interface ChargeRefund extends RefundKind, Pick<RefundRequest, 'refundedBefore'> {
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

/** Without an answer, the money may go back all the same: the request is kept, for whoever asks what is left. */
export async function requestRefund(businessId: string, request: RefundRequest) {
  const { chargeId } = request;
  await setChargeRefund({ businessId, chargeId, refund: request });
  try {
    const { response } = await askOnlinePayment('charge.refund', businessId, request);
    await clearChargeRefund({ businessId, chargeId });
    return response;
  } catch (error) {
    if (typeof error === 'string') await clearChargeRefund({ businessId, chargeId });
    throw error;
  }
}

const isRefundRequest = (kept: unknown): kept is RefundRequest => isPlainRecord(kept) && 'chargeId' in kept;

/** Repeats a refund without an answer as it was: it is done once. Answers whether there was one. */
async function finishRefund(businessId: string, chargeId: string): Promise<boolean> {
  const request = await getChargeRefund({ businessId, chargeId });
  if (!isRefundRequest(request)) return false;
  try {
    await requestRefund(businessId, request);
  } catch (error) {
    if (typeof error !== 'string') throw error;
  }
  return true;
}

/** Gives money back to the card that a visit was booked with. A refusal is thrown as a text. */
export async function refundCharge({ chargeId, businessId, amount = null, refundedBefore, ...kind }: ChargeRefund) {
  // Some services take a refund of 0 for one of everything.
  if (amount !== null && !(amount > 0)) throw new Error('There is nothing to refund.');
  return requestRefund(businessId, {
    ...{ chargeId, amount, refundedBefore, noHandleFees: amount !== null },
    ...refundNames(kind),
  });
}

/** The charge of a visit. Without `keepFees`, its amount is what was paid less the fees that the customer bore. */
export async function retrieveCharge(chargeId: string, businessId: string, keepFees = false): Promise<Charge> {
  const { response } = await askOnlinePayment('charge.retrieve_actual_charge', businessId, { chargeId });
  return keepFees ? response : { ...response, amount: response.amount - (response.application_fee_amount ?? 0) };
}

/** The charge of a visit that is being settled: no other tablet makes a receipt for it meanwhile. */
export async function holdCharge(chargeId: string, businessId: string): Promise<Charge> {
  const request = { chargeId, tablet: await windowName() };
  return (await askOnlinePayment('charge.retrieve_actual_charge', businessId, request)).response;
}

/** The same for whoever makes a receipt: nothing of the charge is still on its way back. */
export async function takeCharge(chargeId: string, businessId: string): Promise<Charge> {
  const held = await holdCharge(chargeId, businessId);
  return (await finishRefund(businessId, chargeId)) ? holdCharge(chargeId, businessId) : held;
}

/** What a charge still pays, without fees that the customer bore. */
export const paidBy = (
  { amount, amount_refunded, application_fee_amount = 0 }: Charge,
  userPaysFees: boolean,
): number => Math.max(0, amount - amount_refunded - (userPaysFees ? application_fee_amount : 0));

/** What a visit's charge still pays: never an assumption, since a failure is thrown. */
export const alreadyPaid = async (chargeId: string, businessId: string, userPaysFees: boolean): Promise<number> =>
  paidBy(await retrieveCharge(chargeId, businessId, true), userPaysFees);

/** Of a deposit, the salon keeps or gives back all; of a whole price, it keeps its fee. */
export const isPartOfPrice = ({ metadata }: Charge): boolean => metadata.transactionType === 'partialDeposit';

/** What the salon keeps of a charge when it keeps its fee. */
export function keptOf(charge: Charge, steps: readonly Vevent[], why: Absent): number {
  const paid = paidBy(charge, customerBearsFees(steps));
  return isPartOfPrice(charge) ? paid : Math.min(feeOfVisit(steps, why), paid);
}

/** How a question to the payment platform failed: the end of a key of `pos/paymentForm/error`. */
export type ChargeFailure =
  'cardDeclined' | 'cardRefused' | 'cardUnanswered' | 'chargedMeanwhile' | 'chargeIsInHand' | 'cardNeedsConnection';

export class CardDeclined extends Error {}
export class ChargedMeanwhile extends Error {}

export function failureOf(error: unknown): ChargeFailure {
  if (error instanceof CardDeclined) return 'cardDeclined';
  if (error instanceof ChargedMeanwhile) return 'chargedMeanwhile';
  if (typeof error !== 'string') return 'cardUnanswered';
  if (error.includes('cashed on another tablet')) return 'chargeIsInHand';
  return error.includes('charged meanwhile') ? 'chargedMeanwhile' : 'cardRefused';
}

/** Why a card is charged. */
const CHARGE_NAMES = {
  visit: { transactionType: 'classicOnlinePayment' },
  cancel: { transactionType: 'lateCancellation', alterationType: 'empreinteLatecancellationFromPro' },
  noshow: { transactionType: 'noShow', alterationType: 'empreinteNoshowFromPro' },
} as const;

export interface CardCharge {
  readonly businessId: string;
  /** The salon's account with the platform. */
  readonly connectId: string | null;
  /** The visit with which the customer has left the card. */
  readonly steps: readonly Vevent[];
  readonly reason: keyof typeof CHARGE_NAMES;
  readonly amount: number;
  /** The charge that the visit is known to have. */
  readonly knownChargeId: string | null;
}

/** Fees come on top of the price when the customer has agreed to bear them. */
export const customerBearsFees = (steps: readonly Vevent[]): boolean =>
  Boolean(env.enable_user_pays_fees) && steps.some(({ userPaysFees }) => userPaysFees);

function requestFor({ connectId, steps, reason, amount, knownChargeId }: CardCharge): ChargeRequest {
  const [first] = steps;
  const { id: customerId, name: customerName } = first?.customer ?? {};
  // Others of the visit may have their receipt.
  const unpaid = idsOf(first?.sequence).filter((id) => steps.some((step) => step.id === id));
  return {
    ...{ amount, connectId, knownChargeId, customerId, customerName, ...CHARGE_NAMES[reason] },
    idempotent: `${first?.sequence}-${uuid()}`,
    customerPaymentMethod: steps.findLast(({ paymentMethod }) => paymentMethod)?.paymentMethod ?? '',
    calendars: JSON.stringify(steps.map(({ calendars }) => calendars)),
    vevents: {},
    linkToVevent: `calendar_vevents/${idsOf(first?.calendars)[0]}/${unpaid.join()}`,
    description: `Rdv du ${first?.start} avec ${customerName} - ${customerId}`,
    userPaysFees: env.enable_user_pays_fees ? customerBearsFees(steps) : null,
  };
}

export const CHARGE_REASONS = ['visit', 'cancel', 'noshow'] as const;

export type ChargePurpose = Pick<CardCharge, 'businessId' | 'steps' | 'reason'>;

const keyOf = ({ businessId, steps, reason }: ChargePurpose) => ({ businessId, visitId: steps[0]?.id ?? '', reason });

interface KeptRequest {
  readonly request: ChargeRequest;
  /** The window that is charging the card, until its request has failed. */
  readonly owner?: string;
}

const isKeptRequest = (kept: unknown): kept is KeptRequest => isPlainRecord(kept) && 'request' in kept;

/** The earlier request of the same kind of which nobody knows what became. Another window that is at it keeps it. */
async function openRequest(charge: ChargePurpose): Promise<ChargeRequest | undefined> {
  const kept = await getCardCharge(keyOf(charge));
  if (!isKeptRequest(kept)) return undefined;
  if (kept.owner && (await isOpenElsewhere(kept.owner))) throw new ChargedMeanwhile('Another window charges the card.');
  return kept.request;
}

export const isChargeOpen = async (charge: ChargePurpose): Promise<boolean> => Boolean(await openRequest(charge));

/**
 * Charges the card that was left with a visit. A request without an answer is kept, and the next try repeats it as it
 * was: it gets the answer of the first. So the amount can be another one than that of now.
 */
export async function chargeCard(charge: CardCharge): Promise<Charge> {
  const key = keyOf(charge);
  const kept = await openRequest(charge);
  const request = kept ?? requestFor(charge);
  await setCardCharge({ ...key, charge: { request, owner: await windowName() } });
  try {
    const { response } = await askOnlinePayment('charge.create', charge.businessId, request);
    const isGone = kept && response.amount_refunded >= response.amount;
    if (response.status === 'succeeded' && !isGone) return response;
    if (isGone) {
      await clearCardCharge(key);
      return chargeCard(charge);
    }
  } catch (error) {
    // What was refused now may have been done before.
    if (typeof error === 'string' && !kept) await clearCardCharge(key);
    else await setCardCharge({ ...key, charge: { request } });
    throw error;
  }
  await clearCardCharge(key);
  throw new CardDeclined('The card was declined.');
}

/**
 * What a card has paid for a request without an answer, which is repeated as it was. Nothing when none is open, when it was
 * refused, or when its money has gone back.
 */
export async function repeatCharge(charge: ChargePurpose): Promise<Charge | undefined> {
  const request = await openRequest(charge);
  if (!request) return undefined;
  try {
    const { response } = await askOnlinePayment('charge.create', charge.businessId, request);
    return response.status === 'succeeded' && response.amount_refunded < response.amount ? response : undefined;
  } catch (error) {
    if (typeof error === 'string') return undefined;
    throw error;
  }
}

/** The visit holds what became of the charge: it needs no memory of the device any more. */
export async function forgetCharge(charge: ChargePurpose): Promise<void> {
  await clearCardCharge(keyOf(charge));
}
