/*
 * Keeps the card payments of a salon and makes the rest of the demo data agree with them. A
 * CardBooks object gathers all entries in one tree, whether money is taken online or at a reader.
 * One path gives visits an online booking with a card, and charges those with a deposit or
 * prepayment; the other moves card payments of sales to the reader. Both change the step records
 * of visits in place, so the agenda that shares these records shows the payment too.
 */
import { DateTime } from 'luxon';
import {
  CREDIT_CARD_PAIEMENT_METHOD,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD as READER_PAYMENT,
} from '../../src/core/vocabulary';
import type { CardPresent, Charge, ChargeMetadata } from '../../src/data/paymentPlatform';
import { toShortNames } from '../../src/data/veventNames';
import { formatDate } from '../../src/helpers/dates';
import type { PaymentFeesTable } from '../../src/pos/paymentFees';
import { chargeEntries, type Entries, feeOf, newCharge, takenIntentEntries } from '../payments/books';
import type { Visit } from './attendance';
import type { Dice } from './dice';
import type { Sale } from './sales';
import type { OnlineBooking, Salon } from './salon';
import type { Day } from './time';

type Tree = Record<string, unknown>;

const online = { brivane_fee: 0.18, brivane_flat: 0, stripe_fee: 1.4, stripe_flat: 0.18 };
const atReader = { brivane_fee: 0.1, brivane_flat: 0, stripe_fee: 1.1, stripe_flat: 0.05 };

/** What the platform takes in each country. */
export const paymentFees: PaymentFeesTable = {
  FR: { card: online, tpe: atReader },
  BE: { card: online, tpe: atReader },
  DE: { card: online, tpe: atReader },
};

const BRANDS = ['visa', 'visa', 'mastercard', 'cartes_bancaires'] as const;
/**
 * Seconds in a minute: a sale keeps its time in seconds, while day.at takes minutes.
 */
const MINUTE = 60;

/** What the payment platform knows of a salon. */
export interface CardBooks {
  /** Takes money online, and answers the charge. */
  charge(at: number, amount: number, metadata: ChargeMetadata, customerPaysFee?: boolean): Charge;
  /** Takes money at a reader, and answers the id of the payment. */
  read(at: number, amount: number, tip: number, customerName: string | undefined): string;
  add(entries: Entries): void;
  newId(kind: string): string;
  /** Everything that was written, as one tree. */
  readonly tree: Tree;
}

export function cardBooks(timeZone: string, dice: Dice): CardBooks {
  const tree: Tree = {};
  const newId = (kind: string) => `${kind}_${dice.accountId()}`;

  // Writes values at paths parted by slashes and creates the nodes between. The last part is
  // replaced, not merged, so a whole node must be written before anything beneath it. A deeper
  // path then writes into the object that an earlier entry put there.
  function add(entries: Entries): void {
    for (const [path, value] of Object.entries(entries)) {
      const places = path.split('/');
      const last = places.pop() ?? '';
      let node = tree;
      for (const place of places) {
        const next = (node[place] ?? {}) as Tree;
        node[place] = next;
        node = next;
      }
      node[last] = value;
    }
  }

  return {
    tree,
    add,
    newId,
    charge(at, price, metadata, customerPaysFee = false) {
      // The fee is reckoned from the price alone, even if the customer bears it. With a price of
      // 5000 and a fee of 90, such a customer is charged 5090, while amountWithoutFees stays 5000.
      const fee = feeOf(price, online);
      const charge = newCharge({
        ...{ id: newId('ch'), at, fee, amount: customerPaysFee ? price + fee : price },
        metadata: { paymentType: 'onlinePayment', amountWithoutFees: String(price), ...metadata },
      });
      add(chargeEntries(charge, timeZone));
      return charge;
    },
    read(at, amount, tip, customerName) {
      const intentId = newId('pi');
      const charge = newCharge({
        ...{ id: newId('ch'), intentId, at, amount, fee: feeOf(amount, atReader), card: someCard(dice) },
        metadata: {
          paymentType: 'stripeTPE',
          transactionType: 'TPEStripeMethod',
          ...(customerName && { customerName }),
        },
      });
      // The secret stands after the other entries, since add would lose it if a whole node were
      // written over it.
      add({ ...takenIntentEntries(charge, tip, timeZone), [`intents/${intentId}/secret`]: newId('secret') });
      return intentId;
    },
  };
}

/**
 * Numbers below 1000 are padded to four digits, so 42 becomes 0042.
 */
const someCard = (dice: Dice): CardPresent => ({
  brand: dice.pick(BRANDS),
  last4: String(dice.between(0, 9999)).padStart(4, '0'),
  exp_month: dice.between(1, 12),
  exp_year: 2030 + dice.between(0, 4),
  read_method: dice.happens(0.8) ? 'contactless_emv' : 'contact_emv',
});

/** Some card payments went through the salon's own reader: receipt, visit and platform name the same payment. */
export function payAtReader(
  sales: readonly Sale[],
  visits: readonly Visit[],
  books: CardBooks,
  wasAtReader: (sale: Sale) => boolean,
): Sale[] {
  // Finds a step's record by its id; these are the objects of the agenda, not copies.
  const steps = new Map(visits.flatMap((visit) => visit.steps.map(({ id, record }) => [id, record])));
  return sales.map((sale) => {
    const { day, time, client, sold, takenBack } = sale;
    const card = sold.paymentMethods?.find(({ method }) => method === CREDIT_CARD_PAIEMENT_METHOD);
    // wasAtReader comes last because asking it has an effect: the function from readerUse throws
    // dice or uses up one of a limited number. Sales that can't go to the reader must not be asked
    // about.
    if (!card || takenBack || !wasAtReader(sale)) return sale;
    const tip = sold.tip?.amount ?? 0;
    const paymentIntentId = books.read(day.at(time / MINUTE), card.amount, tip, client?.name);
    // The keys of the appointment are step ids, so all steps paid by this sale name the same
    // payment. Ids that belong to none of the given visits are passed over.
    for (const id of Object.keys(sold.appointment ?? {})) {
      const record = steps.get(id);
      if (record) record.optpecid = paymentIntentId;
    }
    const payment = { ...card, method: READER_PAYMENT, paymentIntentId, tpeTip: tip };
    // The sale is copied, unlike the records above. Just the card payment that was found is
    // exchanged, recognised by identity, and other means of payment in the same sale stay as they
    // are.
    return {
      ...sale,
      sold: {
        ...sold,
        paymentMethods: sold.paymentMethods?.map((each) => (each === card ? payment : each)) ?? null,
        paymentIntentIds: [paymentIntentId],
        ...(sold.tip && { tip: { ...sold.tip, paymentMethod: READER_PAYMENT } }),
      },
    };
  });
}

/**
 * In percent, as the deposit below is worked out with it.
 */
const CANCEL_RATE = 30;
const NO_SHOW_RATE = 50;

/** What was agreed: hours before the visit from which on it can't be cancelled for nothing, and what was paid. */
const AGREED: Readonly<Record<OnlineBooking, { hours: number; paid?: 'part' | 'all'; customerPaysFee?: boolean }>> = {
  savedCard: { hours: 24 },
  savedCardWithFees: { hours: 24, customerPaysFee: true },
  deposit: { hours: 24, paid: 'part' },
  prepaidAndLate: { hours: 720, paid: 'all' },
  prepaid: { hours: 1, paid: 'all' },
};

/** Turns visits of a day into such that were booked online with a card, and answers them. */
function bookWithCard(
  visits: readonly Visit[],
  { bookings, price }: { bookings: readonly OnlineBooking[]; price: number },
  clientCopies: Record<string, Tree>,
  books: CardBooks,
  dice: Dice,
): Visit[] {
  // A single service, by somebody with an account, that costs about as much.
  const unfit = ({ booking, client }: Visit) =>
    Number(booking.steps.length > 1) * 200_000 +
    Number(!client?.isOnline) * 100_000 +
    Math.abs((booking.offer.price ?? 0) - price);
  // The lowest score fits best. With a price of 5000, a single service at 5500 for a client with
  // an account scores 500; without the account it scores 100500, and with several steps at least
  // 200000. The weights thus outrank ordinary differences in price. Visits without a client or a
  // phone number are dropped first, and sorting works on that filtered array, so the caller's
  // order is kept.
  const chosen = visits
    .filter(({ client }) => client?.phone)
    .sort((one, other) => unfit(one) - unfit(other))
    .slice(0, bookings.length);
  for (const [index, visit] of chosen.entries()) {
    const booking = bookings[index];
    const { client, steps } = visit;
    if (!client || !booking) continue;
    const { hours, paid, customerPaysFee } = AGREED[booking];
    // The charge is dated to when the appointment was made, read from its first step.
    const createdAt = Number(steps[0]?.record.cat);
    const metadata = { customerName: client.name };
    // A deposit of 30 percent on 6000 takes 1800, and a prepayment takes it all. A merely saved
    // card takes nothing, so charge is undefined and no chargeId is stored.
    const charge =
      paid === 'part'
        ? books.charge(createdAt, (price * CANCEL_RATE) / 100, {
            ...{ transactionType: 'partialDeposit', isDeposit: 'true' },
            ...metadata,
          })
        : paid && books.charge(createdAt, price, { transactionType: 'prepayment', ...metadata });
    const agreed = {
      paymentMethod: books.newId('pm'),
      last4: String(dice.between(1000, 9999)),
      cancelRate: CANCEL_RATE,
      noshowRate: NO_SHOW_RATE,
      lateCancellationDelay: hours,
      ...(customerPaysFee && { userPaysFees: true }),
      ...(paid && { isPrePayment: true }),
      ...(paid === 'part' && { isDeposit: true }),
      ...(charge && { chargeId: charge.id }),
    };
    for (const [place, { record }] of steps.entries()) {
      // The agenda keeps short names and the client's copy further down keeps the long ones. The
      // price goes on the first step alone, so that it isn't counted once for each step.
      Object.assign(record, toShortNames(agreed), { cby: 'website', uat: createdAt, ...(place === 0 && { p: price }) });
      // Nobody has said yet whether they came, and nothing was rung up.
      delete record.h;
    }
    // The copy is found by the joined step ids, as attend stored it; if there is none, the
    // assignment goes to an object that is thrown away.
    Object.assign(clientCopies[client.id]?.[steps.map(({ id }) => id).join(',')] ?? {}, agreed);
  }
  return chosen;
}

/** Visits of the last open day and of the next one that were booked with a card. Answers those that are to be paid. */
export function bookedOnline(
  { cards }: Salon,
  { came, expected }: { came: readonly Visit[]; expected: readonly Visit[] },
  clientCopies: Record<string, Tree>,
  books: CardBooks,
  dice: Dice,
): ReadonlySet<Visit> {
  if (!cards) return new Set();
  const { price, lastDay, nextDay } = cards;
  // Days are compared by identity, so bookings must share their day objects.
  const ofDay = (visits: readonly Visit[], day: Day | undefined) => visits.filter(({ booking }) => booking.day === day);
  // Today is left out on both sides: the last day lies before it and the next one after it.
  // findLast relies on the visits being in the order of their days.
  const last = came.findLast(({ booking }) => booking.day.ahead < 0)?.booking.day;
  const next = expected.find(({ booking }) => booking.day.ahead > 0)?.booking.day;
  bookWithCard(ofDay(expected, next), { bookings: nextDay, price }, clientCopies, books, dice);
  return new Set(bookWithCard(ofDay(came, last), { bookings: lastDay, price }, clientCopies, books, dice));
}

/** Tells of each sale whether its card went through the salon's own reader. */
export function readerUse(
  { cards, business }: Salon,
  lastMonth: number | undefined,
  now: Date,
  dice: Dice,
): (sale: Sale) => boolean {
  const today = DateTime.fromJSDate(now, { zone: business.timeZone });
  const thisMonth = formatDate(today, 'isoMonth');
  // Luxon shortens the day where needed: a month before 31 March is the end of February, so no
  // month is skipped.
  const monthBefore = formatDate(today.minus({ months: 1 }), 'isoMonth');
  // How many sales of the month before may still go to the reader; it lives on between calls of
  // the function answered below.
  let left = lastMonth ?? 0;
  return ({ day }) => {
    if (!cards?.atReader) return false;
    // Without a fixed number, chance decides for sales of any month; with one, for those of this
    // month alone.
    if (lastMonth === undefined || day.date.startsWith(thisMonth)) return dice.happens(cards.atReader);
    // With a lastMonth of 2, the first two sales asked about from the month before are accepted
    // and the third is not. Older sales never are.
    if (!day.date.startsWith(monthBefore) || left === 0) return false;
    left -= 1;
    return true;
  };
}

/** Readers that the salon has paired, by their ids. */
export const readersOf = ({ readers }: NonNullable<Salon['cards']>, { newId }: CardBooks): Tree =>
  Object.fromEntries(readers.map((reader) => [newId('tmr'), reader]));
