/*
 * Turns the demo salon's sales into closed register periods, one after another. keepBooks only
 * prepares; the work happens while its generator is read, when a day's sales become numbered
 * receipts, signed in a chain, and bring stock moves, journal events and a cash count with them.
 * The last signature, the cash left and the cancellations still to come pass from one day to the
 * next. Read the periods once and to the end, as this state is not reset and the events, moves and
 * counts are complete only then.
 */
import { version } from '../../package.json';
import type { POSPeriodOperation, PosPeriod } from '../../src/pos/periods/records';
import { addVatTotals, type StoredReceipt } from '../../src/pos/receipt';
import { previousSignatureOf } from '../../src/pos/signature';
import { fiscalAnswer, fiscalRecord } from '../pos/fiscal';
import type { Dice } from './dice';
import { grouped, total } from './records';
import type { Sale } from './sales';
import type { Salon } from './salon';
import type { SigningKey } from './signing';
import type { ShelfMove } from './stock';
import type { Day } from './time';

type Tree = Record<string, unknown>;

export interface Books {
  /** Oldest first. The rest is complete when all have been made. */
  readonly periods: () => Iterable<[id: string, period: PosPeriod]>;
  /** Events of the register's journal. */
  readonly events: Tree;
  /** What left the shelf and came back, by product. */
  readonly moves: Map<string, ShelfMove[]>;
  /** How many were told to the fiscal service, where the law asks for it. */
  readonly transactionCount: () => number;
  /** Of the last receipt, once all periods have been made. */
  readonly lastSignature: () => string | null;
}

interface Author {
  readonly uid: string;
  readonly firstName: string;
}

/** Cash that stays in the drawer overnight. */
const CHANGE = 15_000;
const CANCELLATION_WORDS = { fr: 'ANNULATION', de: 'STORNO', nl: 'ANNULATIE ' };
/**
 * Sales and journal events are timed in seconds of the day, opening hours in minutes, so hours are
 * multiplied by this and instant divides by it again.
 */
const MINUTE = 60;
const DEVICE = 'demo-tablet';

/** A receipt that is to be numbered, with the second of its day. */
interface Entry {
  readonly time: number;
  readonly sale: Sale;
  /** The sale that it takes back. */
  readonly cancels?: { readonly periodId: string; readonly receiptId: string; readonly receipt: StoredReceipt };
}

/** Keeps the register's books: one closed period for each past day with sales, its receipts signed in one chain. Former books come first. */
export function keepBooks(
  salon: Salon,
  sales: readonly Sale[],
  periodIdOf: (day: Day) => string,
  author: Author,
  key: SigningKey,
  dice: Dice,
  former?: Books,
): Books {
  const { countryCode, language } = salon.business;
  const words = salon.words.register;
  const events = former?.events ?? {};
  const moves = former?.moves ?? new Map<string, ShelfMove[]>();
  let lastSignature: string | null = null;
  let cashLeft = CHANGE;
  let transactions = 0;
  let later: Entry[] = [];

  // Sorted because signatures, cash and late cancellations are handed on from one day with sales
  // to the next. Groups go by the identity of the Day object, so the sales of one day must share
  // it.
  const byDay = [...grouped(sales, ({ day }) => day)].sort(([one], [other]) => one.ahead - other.ahead);
  return { periods, events, moves, transactionCount: () => transactions, lastSignature: () => lastSignature };

  function* periods(): Generator<[string, PosPeriod]> {
    if (former) yield* former.periods();
    // Read after the former periods have run through, as their last signature is not settled
    // earlier.
    lastSignature = former?.lastSignature() ?? null;
    // A sale can still be taken back on the next day.
    let yesterday: [string, PosPeriod] | undefined;
    for (const [index, [day, ofDay]] of byDay.entries()) {
      const period = keepDay(day, ofDay, index, yesterday?.[1].receipts ?? {});
      // Handed out one day late: keepDay may still mark a receipt of the previous period as
      // cancelled, and a reader that had already stored that period would miss it.
      if (yesterday) yield yesterday;
      yesterday = [periodIdOf(day), period];
    }
    if (yesterday) yield yesterday;
  }

  function keepDay(
    day: Day,
    ofDay: readonly Sale[],
    index: number,
    formerReceipts: Record<string, StoredReceipt>,
  ): PosPeriod {
    const periodId = periodIdOf(day);
    const receipts: Record<string, StoredReceipt> = {};
    const entries: Entry[] = [...ofDay.map((sale) => ({ time: sale.time, sale })), ...later];
    entries.sort((one, other) => one.time - other.time);
    later = [];
    // Ten minutes before the doors open or the first sale, whichever is earlier. Opening at 540
    // with a first sale at second 33000 gives 32400 - 600 = 31800, which is 8:50.
    const opening = Math.min((day.open[0]?.[0] ?? 540) * MINUTE, entries[0]?.time ?? 0) - 10 * MINUTE;
    note(day, opening, 80, "Démarrage de l'application", {
      online: true,
      appVersion: version,
      publicKey: key.publicKey,
    });

    let before: StoredReceipt | undefined;
    let time = opening;
    // Keeps the signature from before this day, since lastSignature moves on further down while
    // the period still has to show the old one.
    const chain = { lastReceiptLastPeriodSignature: lastSignature };
    // The list can grow while it is walked, because a sale taken back the same day inserts its
    // cancellation further on; the length is therefore read afresh each time.
    for (let place = 0; place < entries.length; place += 1) {
      const entry = entries[place];
      if (!entry) break;
      // Times rise by at least a second, so two sales at 36000 become 36000 and 36001.
      time = Math.max(time + 1, entry.time);
      const unsigned = receiptOf(entry, day, time, place + 1);
      const previous = previousSignatureOf(unsigned, before, chain);
      const receipt = { ...unsigned, signature: key.signature(unsigned, previous), isFirstSignature: !before || null };
      const id = entry.cancels ? dice.pushId(receipt.createdAt) : entry.sale.id;
      receipts[id] = receipt;
      before = receipt;
      moveStock(receipt);
      // Tested before takenBack, because a cancellation entry is a copy of the sale's entry and
      // still carries that mark; otherwise it would be cancelled in turn without end.
      if (entry.cancels) {
        const { receiptId, periodId: soldIn, receipt: sold } = entry.cancels;
        const marked: StoredReceipt = {
          ...sold,
          status: 'cancelled',
          cancelledBy: { periodId, receiptId: id },
          cancelledAt: receipt.createdAt,
        };
        // The sale lies in this period or the one before, as later is used up by the next day
        // kept. The marked copy keeps the signature of the sold receipt, so the chain holds.
        const inPeriod = soldIn === periodId ? receipts : formerReceipts;
        inPeriod[receiptId] = marked;
        const payload = { periodId: soldIn, receiptId, motive: words.returned };
        note(day, time, 190, 'Annulation comptable de ticket', payload);
      } else if (entry.sale.takenBack) {
        const cancels = { periodId, receiptId: id, receipt };
        if (entry.sale.takenBack === 'nextDay') later.push({ ...entry, cancels, time: 11 * 60 * MINUTE });
        else {
          const comesBack = time + 25 * MINUTE;
          // Keeps the rest of the list in order of time; when no later entry follows, the
          // cancellation goes to the end.
          const next = entries.findIndex((other, index) => index > place && other.time > comesBack);
          entries.splice(next < 0 ? entries.length : next, 0, { ...entry, cancels, time: comesBack });
        }
      }
    }
    lastSignature = before?.signature ?? lastSignature;

    // A late receipt pushes the closing back. With the last one at 65000 and the doors shut at
    // 1140, it is 68400 + 720 = 69120, or 19:12.
    const closing = Math.max(time, (day.open.at(-1)?.[1] ?? 1140) * MINUTE) + 12 * MINUTE;
    note(day, closing, 170, 'Traitement de fond de caisse', { periodId });
    note(day, closing + 1, 50, 'Clôture de période', { periodId });
    // The order of the fields matters: initialAmount reads cashLeft before countCash puts the
    // evening's balance in its place.
    return {
      createdAt: instant(day, opening),
      closedAt: instant(day, closing),
      initialAmount: cashLeft,
      sequences: { 0: true, 1: DEVICE },
      receipts,
      ...chain,
      ...(countryCode === 'DE' && { z_receipt_id: index + 1 }),
      ...countCash(day, closing, index, Object.values(receipts)),
    };
  }

  /** Change is fetched, money taken to the bank, and a coin too few or too many found when the day is closed. */
  function countCash(day: Day, closing: number, index: number, receipts: readonly StoredReceipt[]) {
    const operations: Record<string, POSPeriodOperation> = {};
    const paid = receipts.flatMap(({ paymentMethods }) => paymentMethods ?? []);
    // Cancelled sales need no filter, because their cancellations carry negative payments: 4000
    // paid and -4000 given back leave nothing once both are counted.
    let balance = cashLeft + total(paid.filter(({ method }) => method === 'cash').map(({ amount }) => amount));
    const operate = (time: number, type: POSPeriodOperation['type'], amount: number, comment: string) => {
      const createdAt = instant(day, time);
      operations[dice.pushId(createdAt)] = { type, amount, comment, createdAt };
      balance += type === 'deposit' ? amount : -amount;
    };
    if (index % 6 === 2) operate(closing - 300 * MINUTE, 'deposit', 2000, words.change);
    // Whole thousands above the change may go to the bank: of a balance of 48650, 33000 goes and
    // 15650 stays.
    const surplus = Math.floor((balance - CHANGE) / 1000) * 1000;
    if (index % 4 !== 0 && surplus > 0) operate(closing - 8 * MINUTE, 'withdrawal', surplus, words.bank);
    if (index % 7 === 3) operate(closing, 'adjustment', dice.pick([-150, -20, 50, 100]), 'Régularisation');
    cashLeft = balance;
    return { finalAmount: balance, operations };
  }

  function receiptOf({ sale, cancels }: Entry, day: Day, time: number, number: number): StoredReceipt {
    const { client, gender, sold } = sale;
    const createdAt = instant(day, time);
    const shared = {
      number,
      sequence: 1,
      appName: 'Brivane',
      appVersion: version,
      userId: author.uid,
      userName: author.firstName,
      createdAt,
      requestedAt: createdAt,
      gdhTimestamp: digits(day, time),
      issuer: 'pro-app-web',
      customer: client
        ? {
            id: client.id,
            name: client.name,
            phone: client.phone,
            email: String(client.record.email ?? ''),
            gender,
            createdAt: client.createdAt,
          }
        : null,
      ...(!client && { customerGender: gender }),
    };
    // The lines of a cancellation are negated before this call, so that its VAT totals are worked
    // out from negative prices.
    const receipt = addVatTotals(
      cancels
        ? {
            ...shared,
            lines: cancels.receipt.lines.map(taken),
            linesCount: cancels.receipt.lines.length,
            paymentMethods: sold.paymentMethods?.map((payment) => ({ ...payment, amount: -payment.amount })),
            operationType: CANCELLATION_WORDS[language],
            status: 'cancellation' as const,
            cancelling: { periodId: cancels.periodId, receiptId: cancels.receiptId },
            cancellationMotive: words.returned,
          }
        : { ...shared, ...sold, linesCount: sold.lines.length, operationType: 'VENTE', transmission: 'print' as const },
    );
    if (countryCode !== 'DE') return receipt;
    // Runs on across the periods made here, unlike the receipt number, which starts at 1 each day.
    // receiptOf must therefore run once for each receipt, and in order.
    transactions += 1;
    const answer = fiscalAnswer({ number: transactions, at: createdAt, total: receipt.vatIncludedTotal });
    return { ...receipt, receiptAdditionnalData: { de: fiscalRecord(answer) } };
  }

  function moveStock({ lines, status, createdAt }: StoredReceipt): void {
    const type = status === 'cancellation' ? 'saleCancellation' : 'sale';
    // A line without a quantity counts as one. A cancellation keeps the quantity of the sale, and
    // the type tells which way the goods went.
    for (const { productId, quantity } of lines) {
      if (!productId) continue;
      const ofProduct = moves.get(productId) ?? [];
      moves.set(productId, ofProduct);
      ofProduct.push({ productId, type, quantity: quantity ?? 1, createdAt });
    }
  }

  function note(day: Day, time: number, code: number, description: string, payload: Tree): void {
    const id = dice.pushId(instant(day, time));
    events[id] = {
      timestamp: digits(day, time),
      userId: author.uid,
      device: DEVICE,
      origin: DEVICE,
      code,
      description,
      payload,
    };
  }
}

type Line = StoredReceipt['lines'][number];

/** A line of a sale as its cancellation holds it. */
const taken = ({ price, unitPrice, priceBeforeDiscount, purchasePrices, ...line }: Line): Line => ({
  ...line,
  price: -price,
  ...(unitPrice && { unitPrice: -unitPrice }),
  ...(priceBeforeDiscount && { priceBeforeDiscount: -priceBeforeDiscount }),
  ...(purchasePrices && {
    purchasePrices: Object.fromEntries(
      Object.entries(purchasePrices).map(([id, batch]) => [id, { ...batch, price: -(batch.price ?? 0) }]),
    ),
  }),
});

const instant = (day: Day, seconds: number): number => day.at(seconds / MINUTE);

/** The local time as fourteen digits. */
function digits({ date }: Day, seconds: number): string {
  // Second 32465 gives 9, 1 and 5, padded to 090105 behind the date.
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  return date.replaceAll('-', '') + parts.map((part) => String(part).padStart(2, '0')).join('');
}
