import { randomBytes } from 'node:crypto';
import { DateTime } from 'luxon';
import type {
  BalanceTransaction,
  CardPresent,
  Charge,
  ChargeMetadata,
  PaymentIntent,
  Transfer,
} from '../../src/data/paymentPlatform';
import type { PaymentFees } from '../../src/pos/paymentFees';

/**
 * What one payment changes in a salon's books, by path below `payments/<salon>`. Nothing is read here, so that the
 * demo salons are made of the same records.
 */
export type Entries = Record<string, unknown>;

export const newId = (kind: string) => `${kind}_${randomBytes(12).toString('hex')}`;

const secondsOf = (at: number) => Math.floor(at / 1000);

/** What the platform takes for an amount. */
export const feeOf = (amount: number, fees: PaymentFees): number =>
  Math.round((amount * (fees.brivane_fee + fees.stripe_fee)) / 100 + fees.brivane_flat + 100 * fees.stripe_flat);

/** Rows lie by the salon's own days: a month is found without reading the others. */
const rowEntry = (row: BalanceTransaction, timeZone: string): Entries => ({
  [`days/${DateTime.fromSeconds(row.created, { zone: timeZone }).toISODate()}/${row.id}`]: row,
});

export interface NewCharge {
  readonly id?: string;
  /** Milliseconds. */
  readonly at: number;
  /** What leaves the card, the fee included when the customer bears it. */
  readonly amount: number;
  readonly fee: number;
  readonly metadata: ChargeMetadata;
  readonly type?: string;
  readonly card?: CardPresent;
  readonly intentId?: string;
}

export function newCharge(asked: NewCharge): Charge {
  const { amount, card } = asked;
  return {
    id: asked.id ?? newId('ch'),
    status: 'succeeded',
    created: secondsOf(asked.at),
    ...{ amount, amount_captured: amount, amount_received: amount, amount_refunded: 0 },
    application_fee_amount: asked.fee,
    ...(asked.intentId ? { payment_intent: asked.intentId } : {}),
    payment_method_details: card
      ? { type: 'card_present', card_present: card }
      : { type: asked.type ?? (asked.intentId ? 'card_present' : 'card') },
    metadata: asked.metadata,
  };
}

/** A charge with its row in the balance. */
export function chargeEntries(charge: Charge, timeZone: string): Entries {
  const { id, created, amount, application_fee_amount: fee = 0, metadata } = charge;
  const row: BalanceTransaction = {
    ...{ id: `txn_${id}`, created, type: 'charge', amount, fee, net: amount - fee },
    source: { id, metadata },
  };
  return { [`charges/${id}`]: charge, ...rowEntry(row, timeZone) };
}

/** A payment at a reader as the platform keeps it. Its charge is made when the money is taken. */
export interface StoredIntent {
  readonly status: PaymentIntent['status'];
  readonly created: number;
  /** The tip included. */
  readonly amount: number;
  readonly tip: number;
  readonly secret: string;
  readonly customerName?: string;
  readonly card?: CardPresent;
  readonly chargeId?: string;
  /** The steps of the visit that it pays, each with its calendars joined by commas. */
  readonly visit?: Readonly<Record<string, string>>;
}

/** A payment that was made at a reader, whole. The charge names its intent. */
export function takenIntentEntries(charge: Charge, tip: number, timeZone: string): Entries {
  const { id, created, amount, payment_intent } = charge;
  const intent: StoredIntent = { status: 'succeeded', created, amount, tip, secret: newId('secret'), chargeId: id };
  return { ...chargeEntries(charge, timeZone), [`intents/${payment_intent}`]: intent };
}

export interface NewRefund {
  readonly id: string;
  readonly at: number;
  readonly amount: number;
  readonly metadata?: ChargeMetadata;
  /** The platform returns its fee with the last cent of a charge. */
  readonly returnsFee: boolean;
}

/** What goes back to the card, and the fee that the salon gets back with it. */
export function refundEntries(charge: Charge, refund: NewRefund, timeZone: string): Entries {
  const refunded = charge.amount_refunded + refund.amount;
  const created = secondsOf(refund.at);
  const source = { id: charge.id, metadata: { ...charge.metadata, ...refund.metadata } };
  const row = { created, source, fee: 0 };
  const { id, amount } = refund;
  const fee = refund.returnsFee && refunded === charge.amount ? (charge.application_fee_amount ?? 0) : 0;
  return {
    [`charges/${charge.id}/amount_refunded`]: refunded,
    ...rowEntry({ ...row, id: `txn_${id}`, type: 'refund', amount: -amount, net: -amount }, timeZone),
    ...(fee > 0 && rowEntry({ ...row, id: `txn_fee_${id}`, type: 'adjustment', amount: fee, net: fee }, timeZone)),
  };
}

export const transferEntries = (transfer: Transfer, timeZone: string): Entries => ({
  [`transfers/${DateTime.fromSeconds(transfer.created, { zone: timeZone }).toISODate()}/${transfer.id}`]: transfer,
});
