import { createHash } from 'node:crypto';
import type {
  BalanceTransaction,
  CardPresent,
  Charge,
  ChargeMetadata,
  PaymentIntent,
  Payout,
  Transfer,
} from '../../src/data/paymentPlatform';
import type { PaymentFees, PaymentFeesTable } from '../../src/pos/paymentFees';
import type { Database, Value } from '../database/database';
import { defaultDatabase, serverDatabase } from '../database/names';
import { Refusal } from '../http/exchange';
import { type InHand, isInOtherHands } from '../inHand';
import { readSalon } from '../salons';
import {
  chargeEntries,
  type Entries,
  feeOf,
  type NewCharge,
  newCharge,
  newId,
  refundEntries,
  type StoredIntent,
  transferEntries,
} from './books';

/**
 * What a payment platform would know of a salon. It stands in for one: no money moves. Whatever is read and written
 * here within one turn of the event loop belongs together, since writes are visible at once.
 */
export interface Books {
  readonly database: Database;
  readonly businessId: string;
}

const rootOf = (businessId: string) => `payments/${businessId}`;

/** The ledger is written here alone, so what lies there is what was written. */
const stored = <Kept>({ database, businessId }: Books, path: string): Kept | undefined => {
  const value: unknown = database.read(serverDatabase, `${rootOf(businessId)}/${path}`);
  return value === null ? undefined : (value as Kept);
};

const write = ({ database, businessId }: Books, entries: Entries) =>
  database.update(serverDatabase, rootOf(businessId), entries);

const zoneOf = ({ database, businessId }: Books) => readSalon(database, businessId).timeZone;

/** Money is whole cents, and there must be some. */
export function checkAmount(amount: unknown): number {
  if (typeof amount === 'number' && Number.isSafeInteger(amount) && amount > 0 && amount < 100_000_000) return amount;
  throw new Refusal(400, 'This amount is not valid.');
}

const noFees: PaymentFees = { brivane_fee: 0, brivane_flat: 0, stripe_fee: 0, stripe_flat: 0 };

/** What the platform takes for an amount: by country, and by the way it was paid. */
export function feeFor({ database, businessId }: Books, amount: number, paymentType: 'card' | 'tpe'): number {
  const table = database.read(defaultDatabase, 'app_settings/stripe_fees') as PaymentFeesTable | null;
  const country = database.read(readSalon(database, businessId).database, `businesses/${businessId}/countryCode`);
  const byType = table?.[String(country ?? 'FR').toUpperCase()] ?? table?.['FR'];
  return feeOf(amount, byType?.[paymentType] ?? byType?.['card'] ?? noFees);
}

// Charges

export function chargeOf(books: Books, chargeId: string): Charge {
  const charge = stored<Charge>(books, `charges/${chargeId}`);
  if (!charge) throw new Refusal(404, `No such charge: ${chargeId}`);
  return charge;
}

/** Whether all of a charge has gone back. */
export function isRefunded(books: Books, chargeId: string): boolean {
  const charge = stored<Charge>(books, `charges/${chargeId}`);
  return charge !== undefined && charge.amount_refunded >= charge.amount;
}

const pathOfHand = (chargeId: string) => `inHand/${chargeId}`;

/** One receipt tells of a charge: only one tablet at a time makes it. */
export async function takeInHand(books: Books, chargeId: string, tablet: string): Promise<Charge> {
  const charge = chargeOf(books, chargeId);
  if (isInOtherHands(stored<InHand>(books, pathOfHand(chargeId)), tablet)) {
    throw new Refusal(409, 'The visit of this charge is being cashed on another tablet.');
  }
  await write(books, { [pathOfHand(chargeId)]: { tablet, since: Date.now() } satisfies InHand });
  return charge;
}

const pathOfKey = (key: string) => `keys/${createHash('sha256').update(key).digest('hex').slice(0, 40)}`;

export interface ChargeOrder extends Omit<NewCharge, 'at' | 'fee' | 'id'> {
  /** An order that is repeated under its key gets the charge that it has made. */
  readonly key?: string;
  readonly customerPaysFee?: boolean;
}

export function chargeMadeBy(books: Books, key: string): Charge | undefined {
  const chargeId = stored<string>(books, pathOfKey(key));
  return chargeId === undefined ? undefined : chargeOf(books, chargeId);
}

/** Takes money from a card. What is sold without a visit, such as orders and vouchers, is charged here as well. */
export async function makeCharge(books: Books, { key, customerPaysFee, ...order }: ChargeOrder): Promise<Charge> {
  const made = key && chargeMadeBy(books, key);
  if (made) return made;
  const price = checkAmount(order.amount);
  const fee = feeFor(books, price, 'card');
  const amount = customerPaysFee ? price + fee : price;
  const metadata: ChargeMetadata = {
    paymentType: 'onlinePayment',
    amountWithoutFees: String(price),
    ...order.metadata,
  };
  const charge = newCharge({ ...order, at: Date.now(), amount, fee, metadata });
  await write(books, { ...chargeEntries(charge, zoneOf(books)), ...(key && { [pathOfKey(key)]: charge.id }) });
  return charge;
}

export interface RefundOrder {
  readonly chargeId: string;
  /** All that is left when absent. */
  readonly amount?: number | null;
  /** A charge goes back once under a key. */
  readonly key?: string;
  readonly metadata?: ChargeMetadata;
  readonly returnsFee?: boolean;
}

/** By these words the application knows that there is nothing left to do. */
export const ALREADY_REFUNDED = 'has already been refunded';

interface Refund {
  readonly id: string;
  readonly amount: number;
}

const keyOfRefund = ({ key, chargeId }: RefundOrder) => pathOfKey(`refund ${key} ${chargeId}`);

/** Gives back at most what is left of a charge. */
export async function refundCharge(books: Books, order: RefundOrder): Promise<Refund> {
  const made = order.key && stored<Refund>(books, keyOfRefund(order));
  const charge = chargeOf(books, order.chargeId);
  const left = charge.amount - charge.amount_refunded;
  if (made && (order.amount ?? made.amount + left) === made.amount) return made;
  if (made) throw new Refusal(409, `Another amount of the charge ${charge.id} has gone back meanwhile.`);
  if (left <= 0) throw new Refusal(400, `Charge ${charge.id} ${ALREADY_REFUNDED}.`);
  const amount = checkAmount(order.amount ?? left);
  if (amount > left) throw new Refusal(400, `Only ${left} are left of the charge ${charge.id}.`);
  const refund: Refund = { id: newId('re'), amount };
  const { metadata, returnsFee = false } = order;
  const entry = { ...refund, at: Date.now(), returnsFee, ...(metadata && { metadata }) };
  await write(books, {
    ...refundEntries(charge, entry, zoneOf(books)),
    ...(order.key && { [keyOfRefund(order)]: refund }),
    ...(amount === left && { [pathOfHand(charge.id)]: null }),
  });
  return refund;
}

/** Sends what the platform has sold for the salon, such as a voucher, to its account. */
export async function makeTransfer(
  books: Books,
  { amount, metadata }: Pick<Transfer, 'amount' | 'metadata'>,
): Promise<Transfer> {
  const created = Math.floor(Date.now() / 1000);
  const transfer: Transfer = {
    ...{ id: newId('tr'), created, date: created, amount: checkAmount(amount), status: 'paid', metadata },
    reversals: { data: [] },
  };
  await write(books, transferEntries(transfer, zoneOf(books)));
  return transfer;
}

// Payments at a reader

function storedIntent(books: Books, intentId: string): StoredIntent {
  const intent = stored<StoredIntent>(books, `intents/${intentId}`);
  if (!intent) throw new Refusal(404, `No such payment_intent: ${intentId}`);
  return intent;
}

export function intentOf(books: Books, intentId: string): PaymentIntent {
  const { status, amount, tip, chargeId } = storedIntent(books, intentId);
  const data = chargeId ? [chargeOf(books, chargeId)] : [];
  return { id: intentId, status, amount, amount_details: { tip: { amount: tip } }, charges: { data } };
}

export async function createIntent(books: Books, order: { amount: number; customerName?: string }) {
  const id = newId('pi');
  const secret = newId(`${id}_secret`);
  const intent: StoredIntent = {
    ...{ status: 'requires_payment_method', created: Math.floor(Date.now() / 1000), tip: 0, secret },
    amount: checkAmount(order.amount),
    ...(order.customerName && { customerName: order.customerName }),
  };
  await write(books, { [`intents/${id}`]: intent });
  return { ...intentOf(books, id), client_secret: secret };
}

/** The payment that a secret opens: what a reader has in hand before it asks for the card. */
export function intentBySecret(books: Books, secret: string): PaymentIntent {
  const [id = ''] = secret.split('_secret_');
  if (storedIntent(books, id).secret !== secret) throw new Refusal(403, 'This secret belongs to no payment.');
  return intentOf(books, id);
}

/** Blocks the amount, and the tip on top of it, on the card that a reader has read. */
export async function authoriseIntent(
  books: Books,
  intentId: string,
  { card, tip }: { card: CardPresent; tip: number },
) {
  const intent = storedIntent(books, intentId);
  if (intent.status !== 'requires_payment_method') throw new Refusal(400, `The payment is ${intent.status}.`);
  const amount = checkAmount(intent.amount + tip);
  await write(books, { [`intents/${intentId}`]: { ...intent, status: 'requires_capture', amount, tip, card } });
  return intentOf(books, intentId);
}

/** Takes what is blocked on the card, once. */
export async function captureIntent(books: Books, intentId: string, visit?: StoredIntent['visit']) {
  const intent = storedIntent(books, intentId);
  if (intent.status === 'succeeded') return intentOf(books, intentId);
  if (intent.status !== 'requires_capture') throw new Refusal(400, `The payment is ${intent.status}.`);
  const { amount, card, customerName } = intent;
  const charge = newCharge({
    ...{ at: Date.now(), amount, intentId, fee: feeFor(books, amount, 'tpe') },
    ...(card && { card }),
    metadata: { paymentType: 'stripeTPE', transactionType: 'TPEStripeMethod', ...(customerName && { customerName }) },
  });
  const taken: StoredIntent = { ...intent, status: 'succeeded', chargeId: charge.id, ...(visit && { visit }) };
  await write(books, { ...chargeEntries(charge, zoneOf(books)), [`intents/${intentId}`]: taken });
  return intentOf(books, intentId);
}

/** Frees what is blocked on the card. */
export async function cancelIntent(books: Books, intentId: string) {
  const intent = storedIntent(books, intentId);
  if (intent.status === 'succeeded') throw new Refusal(400, 'The payment has succeeded.');
  await write(books, { [`intents/${intentId}/status`]: 'canceled' });
  return intentOf(books, intentId);
}

/** The visit that a payment was made for. */
export const visitOfIntent = (books: Books, intentId: string): StoredIntent['visit'] =>
  storedIntent(books, intentId).visit;

// Balance

const recordsIn = <Kept>(value: Value): Kept[] => Object.values(value ?? {}) as Kept[];

const daysOf = ({ database, businessId }: Books, collection: 'days' | 'transfers') =>
  database.keys(serverDatabase, `${rootOf(businessId)}/${collection}`).sort();

function rowsBetween<Row extends { created: number }>(
  books: Books,
  collection: 'days' | 'transfers',
  [first, last]: readonly [string, string],
): Row[] {
  return daysOf(books, collection)
    .filter((day) => day >= first && day <= last)
    .flatMap((day) =>
      recordsIn<Row>(books.database.read(serverDatabase, `${rootOf(books.businessId)}/${collection}/${day}`)),
    )
    .sort((one, other) => other.created - one.created);
}

/** What changed the balance from one day to another, both included, newest first. */
export const balanceBetween = (books: Books, firstDay: string, lastDay: string): BalanceTransaction[] =>
  rowsBetween(books, 'days', [firstDay, lastDay]);

/** The tree keeps no empty lists. */
export const transfersFrom = (books: Books, firstDay: string): Transfer[] =>
  rowsBetween<Omit<Transfer, 'reversals'> & Partial<Transfer>>(books, 'transfers', [firstDay, '9999']).map(
    ({ reversals, ...transfer }) => ({ ...transfer, reversals: { data: Object.values(reversals?.data ?? []) } }),
  );

const sumOf = (rows: readonly BalanceTransaction[]) => rows.reduce((sum, { net }) => sum + net, 0);

const dayInMs = 86_400_000;
const dayOf = (at: number) => new Date(at).toISOString().slice(0, 10);

/** The Monday of a day's week. Days are counted, not hours, so no clock change matters. */
function mondayOf(day: string): string {
  const at = Date.parse(day);
  return dayOf(at - ((new Date(at).getUTCDay() + 6) % 7) * dayInMs);
}

const weekFrom = (monday: string) => [monday, dayOf(Date.parse(monday) + 6 * dayInMs)] as const;

const payoutPrefix = 'po_';

/** Each Monday the net of the week before is sent to the bank. */
export function payoutsOf(books: Books, now = Date.now()): Payout[] {
  const weeks = [...new Set(daysOf(books, 'days').map(mondayOf))].reverse();
  return weeks.flatMap((monday): Payout[] => {
    const at = Date.parse(monday) + 7 * dayInMs + 6 * 3_600_000;
    const rows = at <= now ? balanceBetween(books, ...weekFrom(monday)) : [];
    const arrival = at + 2 * dayInMs;
    const status = arrival <= now ? 'paid' : 'in_transit';
    const dates = { created: at / 1000, arrival_date: arrival / 1000 };
    return rows.length > 0 ? [{ id: `${payoutPrefix}${monday}`, ...dates, amount: sumOf(rows), status }] : [];
  });
}

/** What has not been sent to the bank yet. */
export function waitingBalance(books: Books): number {
  const [last] = payoutsOf(books);
  return sumOf(balanceBetween(books, last ? dayOf(last.created * 1000) : '', '9999'));
}

/** What a payout is the sum of. */
export function balanceOfPayout(books: Books, payoutId: string): BalanceTransaction[] {
  const monday = payoutId.slice(payoutPrefix.length);
  if (!payoutId.startsWith(payoutPrefix) || !/^\d{4}-\d\d-\d\d$/.test(monday) || !Date.parse(monday)) {
    throw new Refusal(404, `No such payout: ${payoutId}`);
  }
  return balanceBetween(books, ...weekFrom(monday));
}

// The salon's account

const accountPath = (businessId: string) => `stripe_relations/accounts/${businessId}`;

/** Absent until the salon has registered. */
export function accountOf({ database, businessId }: Books): string | undefined {
  const id = database.read(readSalon(database, businessId).database, accountPath(businessId));
  return typeof id === 'string' && id !== '' ? id : undefined;
}

export async function openAccount(books: Books): Promise<string> {
  const held = accountOf(books);
  if (held) return held;
  const id = newId('acct');
  await books.database.write(readSalon(books.database, books.businessId).database, accountPath(books.businessId), id);
  return id;
}
