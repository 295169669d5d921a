import { getAuthToken } from './accounts';
import { callForMoney } from './functions';

/** The records of the payment platform, as its server functions answer them. Amounts are cents, times are seconds. */

/** What a card reader has read, kept with the charge for the card's own ticket. */
export interface CardPresent {
  readonly brand: string;
  readonly last4: string;
  readonly exp_month: number;
  readonly exp_year: number;
  readonly read_method: string;
  readonly receipt?: {
    readonly dedicated_file_name?: string;
    readonly application_cryptogram?: string;
    readonly authorization_response_code?: string;
    readonly account_type?: string;
  };
}

/** What the platform keeps with a charge. All are texts; `steps` and `isDeposit` hold JSON. */
export interface ChargeMetadata {
  readonly paymentType?: 'stripeTPE' | 'onlinePayment';
  readonly transactionType?: string;
  readonly alterationType?: string;
  readonly customerName?: string;
  readonly steps?: string;
  readonly isDeposit?: string;
  readonly amountWithoutFees?: string;
}

export interface Charge {
  readonly id: string;
  /** "succeeded" when the money has been taken. */
  readonly status: string;
  readonly created: number;
  readonly amount: number;
  readonly amount_captured: number;
  readonly amount_received: number;
  readonly amount_refunded: number;
  readonly application_fee_amount?: number;
  /** Of a payment at a reader. */
  readonly payment_intent?: string;
  readonly payment_method_details: { readonly type: string; readonly card_present?: CardPresent };
  readonly metadata: ChargeMetadata;
}

export interface PaymentIntent {
  readonly id: string;
  readonly status: 'requires_payment_method' | 'requires_capture' | 'succeeded' | 'canceled';
  /** The tip included. */
  readonly amount: number;
  readonly amount_details?: { readonly tip?: { readonly amount?: number } };
  readonly charges: { readonly data: readonly Charge[] };
}

/** What a charge, a refund or a returned fee has changed in the salon's balance. */
export interface BalanceTransaction {
  readonly id: string;
  readonly created: number;
  readonly type: 'charge' | 'refund' | 'adjustment';
  readonly amount: number;
  readonly fee: number;
  readonly net: number;
  readonly source?: { readonly id: string; readonly metadata: ChargeMetadata };
}

export interface Payout {
  readonly id: string;
  readonly created: number;
  readonly arrival_date: number;
  readonly amount: number;
  readonly status: 'paid' | 'in_transit';
}

/** Money that the platform has sent to the salon's account for something that it sold itself, such as a voucher. */
export interface Transfer {
  readonly id: string;
  readonly date: number;
  readonly created: number;
  readonly amount: number;
  readonly status: string;
  readonly reversals: { readonly data: readonly { readonly id: string; readonly amount: number }[] };
  readonly metadata: { readonly isGiftVoucher?: string; readonly customerName?: string; readonly last4?: string };
}

/** The steps of a visit with the calendars that hold a copy of each. */
export type VisitCopies = Readonly<Record<string, readonly string[]>>;

interface Operation<Request extends object, Answer> {
  readonly request: Request;
  readonly answer: Answer;
}

export interface IntentRefund {
  readonly paymentIntentId: string;
  readonly amount: number;
}

/** What the till asks for its card readers, by `type`. */
export interface TerminalOperations {
  createConnectionToken: Operation<{ countryCode: string }, { secret: string }>;
  getOrCreateLocationId: Operation<{ countryCode: string }, string>;
  createPaymentIntent: Operation<
    { countryCode: string; amount: number; customer: object | null; tpeType: string | null },
    PaymentIntent & { readonly client_secret: string }
  >;
  /** Takes the money once, however often it is asked, and notes the payment in the visit. */
  capturePaymentIntent: Operation<
    { paymentIntentId: string; appointment?: VisitCopies | null },
    { paymentIntent: PaymentIntent }
  >;
  retrievePaymentIntent: Operation<{ paymentIntentId: string }, { paymentIntent: PaymentIntent }>;
  /** Frees what is blocked on the card. Refused when the money has been taken. */
  cancelPaymentIntent: Operation<{ paymentIntentId: string }, { paymentIntent: PaymentIntent }>;
  /** Of a request that names its receipt, each payment goes back once. */
  refund: Operation<{ paymentIntentsAmounts: readonly IntentRefund[]; receiptId?: string; periodId?: string }, unknown>;
  createReader: Operation<{ registrationCode: string; label?: string; locationId: string | null }, unknown>;
  updateReader: Operation<{ readerId: string; label: string }, { serial_number: string }>;
  deleteReader: Operation<{ readerId: string }, { id: string }>;
  updateConfiguration: Operation<{ configurationId: string | null; hasTips: boolean }, unknown>;
}

export interface ChargeRequest {
  readonly amount: number;
  /** A repeated key gets the answer of the first request. */
  readonly idempotent: string;
  readonly connectId: string | null;
  /** The card that was saved when the visit was booked. */
  readonly customerPaymentMethod: string;
  /** JSON text of the list of the visit's calendars. */
  readonly calendars: string;
  readonly vevents: object;
  /** `calendar_vevents/<calendar>/<step>` of the visit that is charged. */
  readonly linkToVevent: string;
  readonly description: string;
  readonly customerId?: string;
  readonly customerName?: string;
  /** The fee comes on top of the amount. */
  readonly userPaysFees: boolean | null;
  readonly transactionType: 'lateCancellation' | 'noShow' | 'classicOnlinePayment';
  readonly alterationType?: string;
  /** The charge that this tablet knows of: when the visit holds another one, a colleague was faster. */
  readonly knownChargeId: string | null;
}

export interface RefundRequest {
  readonly chargeId: string;
  /** All that is left when null or absent. */
  readonly amount?: number | null;
  readonly refundType?: string;
  readonly transactionType?: string;
  readonly alterationType?: string;
  readonly noHandleFees?: boolean;
  /** A charge goes back once for each receipt. */
  readonly receiptId?: string;
  /** Without a receipt: what had gone back before. From there on, it goes back once. */
  readonly refundedBefore?: number;
  readonly periodId?: string;
  readonly cancellationMotive?: string;
  readonly customerId?: string | null;
  readonly customerName?: string;
}

/** What is asked for payments online and for the salon's account with the platform, by `type`. */
export interface OnlineOperations {
  'charge.create': Operation<ChargeRequest, { response: Charge }>;
  'charge.refund': Operation<RefundRequest, { response: { readonly id: string; readonly amount: number } }>;
  'charge.retrieve': Operation<{ chargeId: string }, { response: Charge }>;
  /** With a tablet: it makes the receipt of the charge now, and others are refused for a while. */
  'charge.retrieve_actual_charge': Operation<{ chargeId: string; tablet?: string }, { response: Charge }>;
  'connect.create': Operation<{ code: string }, { response: { url: string } }>;
  'connect.getLink': Operation<{ accountId: string }, { response: { url: string } }>;
  'connect.getPayout': Operation<{ accountId: string }, { payouts: readonly Payout[] }>;
  'connect.retrieveStripe': Operation<
    { accountId: string; startDate: string; endDate: string; payoutId?: string },
    { balances?: readonly BalanceTransaction[]; message?: string }
  >;
  'connect.retrieve': Operation<{ accountId: string; date: string }, { tranfers?: { data: readonly Transfer[] } }>;
}

/** Whether a refund failed since there was nothing left to give back: then it counts as done. */
export const wasRefunded = (error: unknown): boolean =>
  typeof error === 'string' && /has already been refunded|is already fully reversed/.test(error);

/** Milliseconds after which an answer counts as lost. */
const LONGEST_ANSWER = 15_000;

/** A request ends when nobody waits for its answer any more: money that moved later would surprise everybody. */
async function inTime<Answer>(ask: (signal: AbortSignal) => Promise<Answer>): Promise<Answer> {
  const signal = AbortSignal.timeout(LONGEST_ANSWER);
  const isLate = new Promise<never>((_, reject) => {
    signal.addEventListener('abort', () => reject(new Error('The payment platform has not answered.')), { once: true });
  });
  return Promise.race([ask(signal), isLate]);
}

/** Asks the platform about the card readers and their payments. A refusal is thrown as a text. */
export const askTerminal = <Type extends keyof TerminalOperations>(
  type: Type,
  businessId: string,
  request: TerminalOperations[Type]['request'],
): Promise<TerminalOperations[Type]['answer']> =>
  inTime(async (signal) => {
    const token = await getAuthToken();
    return callForMoney('stripeTpe', { ...request, type: `stripeTpe.${type}`, token, businessId }, signal);
  });

/** Asks the platform about a payment online or the salon's account. A refusal is thrown as a text. */
export const askOnlinePayment = <Type extends keyof OnlineOperations>(
  type: Type,
  businessId: string,
  request: OnlineOperations[Type]['request'],
): Promise<OnlineOperations[Type]['answer']> =>
  inTime(async (signal) => {
    const firebaseToken = await getAuthToken();
    return callForMoney('onlinePayment', { firebaseToken, actions: { ...request, type, businessId } }, signal);
  });
