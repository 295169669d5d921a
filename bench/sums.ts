import { join } from 'node:path';
import { openDatabase } from '../server/database/database';
import { defaultDatabase, serverDatabase, veventsDatabases } from '../server/database/names';
import type { Charge } from '../src/data/paymentPlatform';
import type { PosPeriod } from '../src/pos/periods/records';
import type { ReceiptPayment, StoredReceipt } from '../src/pos/receipt';
import { chainFaults } from '../src/pos/signature';

/** What a salon's data says about its money, added up without the sums of the application. */

type Records<Kept> = Readonly<Record<string, Kept>>;

interface Product {
  readonly name?: string;
  readonly stocks?: Records<{ readonly quantity?: number }>;
}

interface Movement {
  readonly type: string;
  readonly quantity: number;
}

export interface Books {
  readonly periods: Records<PosPeriod>;
  readonly charges: Records<Charge>;
  readonly vouchers: Records<{ readonly id: string; readonly amount?: number }>;
  readonly products: Records<{ readonly children?: Records<Product> }>;
  readonly movements: Records<Records<Movement>>;
  readonly orders: unknown;
  readonly visits: Records<{ readonly r?: { readonly id: string }; readonly opcid?: string }>;
  readonly keys: readonly string[];
}

const listOf = <Kept>(records: Records<Kept> | readonly Kept[] | null | undefined): Kept[] =>
  Object.values(records ?? {});
const sumOf = (numbers: readonly number[]) => numbers.reduce((sum, number) => sum + number, 0);
const euros = (cents: number) => `${(cents / 100).toFixed(2)} €`;

/** Reads the files of a server that is stopped. */
export async function readBooks(folder: string, businessId: string): Promise<Books> {
  const tree = await openDatabase(join(folder, 'tree'));
  // The server has written it all: its types say what lies where.
  const read = <Kept>(path: string, name = defaultDatabase) => (tree.read(name, path) ?? {}) as Kept;
  const calendars = veventsDatabases.flatMap((name) =>
    listOf(read<Records<Books['visits']>>('calendar_vevents', name)).flatMap((steps) => Object.entries(steps)),
  );
  const events = listOf(
    read<Records<{ payload?: { publicKey?: string } }>>(`business_pos_technical_events/${businessId}`),
  );
  const books: Books = {
    periods: read(`pos_periods/${businessId}`),
    charges: read(`payments/${businessId}/charges`, serverDatabase),
    vouchers: read(`business_emitted_gift_vouchers/${businessId}`),
    products: read(`business_products/${businessId}`),
    movements: read(`business_stock_movements/${businessId}`),
    orders: read(`shop_orders/${businessId}`, serverDatabase),
    visits: Object.fromEntries(calendars),
    keys: events.flatMap(({ payload }) => payload?.publicKey ?? []),
  };
  await tree.close();
  return books;
}

interface Receipt extends StoredReceipt {
  readonly id: string;
  readonly periodId: string;
}

const receiptsIn = ({ periods }: Books): Receipt[] =>
  Object.entries(periods).flatMap(([periodId, { receipts }]) =>
    Object.entries(receipts ?? {}).map(([id, receipt]) => ({ ...receipt, id, periodId })),
  );

const paymentsOf = (receipts: readonly StoredReceipt[], isMeant: (payment: ReceiptPayment) => boolean): number =>
  sumOf(
    receipts.flatMap((receipt) =>
      listOf(receipt.paymentMethods)
        .filter(isMeant)
        .map(({ amount }) => amount),
    ),
  );

const nameOf = ({ sequence, number, cancelling }: Receipt) =>
  `${cancelling ? 'cancellation' : 'sale'} ${sequence}-${number}`;

/** Numbers stand once and without a gap, signatures follow each other, and what was paid is what was sold. */
function receiptFaults({ periods, keys }: Books, receipts: readonly Receipt[]): string[] {
  const changed = new Set(receipts.map(({ periodId }) => periodId));
  const chains = [...changed].flatMap((id) => {
    const period = periods[id];
    if (!period) return [];
    const readable = Object.entries(period.receipts ?? {}).map(([each, held]) => [
      each,
      { ...held, lines: listOf(held.lines) },
    ]);
    const signed = { ...period, receipts: Object.fromEntries(readable) };
    return chainFaults(signed, [...new Set(keys)]).map((fault) => `the chain breaks at ${JSON.stringify(fault)}`);
  });
  const sums = receipts.flatMap((receipt) => {
    const total = sumOf(listOf(receipt.lines).map(({ price = 0 }) => price));
    const paid = paymentsOf([receipt], () => true);
    const tip = receipt.tip?.amount ?? 0;
    return paid === total || paid === total + tip
      ? []
      : [`${nameOf(receipt)}: sold ${euros(total)}, paid ${euros(paid)}`];
  });
  return [...chains, ...sums];
}

/** What a card has paid, less what went back, stands on receipts. Visits and orders may still wait for theirs. */
function cardFaults(books: Books, before: Books, added: readonly Receipt[]): string[] {
  const receipts = receiptsIn(books);
  const waiting = JSON.stringify([books.orders, Object.values(books.visits).filter(({ r }) => !r)]);
  return Object.entries(books.charges).flatMap(([id, charge]) => {
    const held = before.charges[id];
    const kept = charge.amount - charge.amount_refunded;
    const isOfReader = charge.payment_intent !== undefined;
    const naming = isOfReader
      ? receipts.filter(({ paymentIntentIds }) => listOf(paymentIntentIds).includes(charge.payment_intent ?? ''))
      : receipts.filter(
          ({ chargeId, cancelling }) =>
            (chargeId ?? receipts.find((sale) => sale.id === cancelling?.receiptId)?.chargeId) === id,
        );
    const isUntouched = held?.amount_refunded === charge.amount_refunded;
    if (isUntouched && !naming.some(({ id: receiptId }) => added.some((each) => each.id === receiptId))) return [];
    if (naming.length === 0 && waiting.includes(id)) return [];
    const said = paymentsOf(naming, ({ paymentIntentId, method }) =>
      isOfReader ? paymentIntentId === charge.payment_intent : /online/i.test(method),
    );
    const fee = charge.amount - Number(charge.metadata.amountWithoutFees ?? charge.amount);
    return said === kept || said === kept - fee
      ? []
      : [`card ${id}: ${euros(kept)} taken, receipts say ${euros(said)} (${naming.map(nameOf).join(', ') || 'none'})`];
  });
}

function voucherFaults(books: Books, before: Books, receipts: readonly Receipt[]): string[] {
  const cancelled = new Set(receipts.flatMap(({ cancelling }) => cancelling?.receiptId ?? []));
  return Object.entries(books.vouchers).flatMap(([id, { amount = 0, id: number }]) => {
    const seller = receipts.find(({ lines }) =>
      listOf(lines).some((line) => listOf(line.emittedGiftVouchersId).includes(id)),
    );
    const line = listOf(seller?.lines).find((each) => listOf(each.emittedGiftVouchersId).includes(id));
    const count = listOf(line?.emittedGiftVouchersId).length || 1;
    const worth = before.vouchers[id]?.amount ?? (line?.priceBeforeDiscount ?? line?.price ?? 0) / count;
    const spent = paymentsOf(receipts, ({ giftVoucherId }) => giftVoucherId === id);
    const left = seller && cancelled.has(seller.id) ? 0 : worth - spent;
    return amount === left ? [] : [`voucher ${number}: holds ${euros(amount)}, should hold ${euros(left)}`];
  });
}

function stockFaults(books: Books, before: Books): string[] {
  const productsOf = ({ products }: Books) =>
    listOf(products).flatMap(({ children }) => Object.entries(children ?? {}));
  const piecesOf = (product: Product | undefined) => sumOf(listOf(product?.stocks).map(({ quantity = 0 }) => quantity));
  const former = Object.fromEntries(productsOf(before));
  return productsOf(books).flatMap(([id, product]) => {
    const moves = Object.entries(books.movements[id] ?? {}).filter(([move]) => !before.movements[id]?.[move]);
    const moved = sumOf(moves.map(([, { type, quantity }]) => (type === 'sale' ? -quantity : quantity)));
    const difference = piecesOf(product) - piecesOf(former[id]);
    return difference === moved
      ? []
      : [`stock of ${product.name}: changed by ${difference}, its movements say ${moved}`];
  });
}

/** A drawer that is closed as empty notes what was expected in it as missing. */
function drawerFaults({ periods }: Books, before: Books): string[] {
  return Object.entries(periods).flatMap(([id, { closedAt, finalAmount, initialAmount, operations, receipts }]) => {
    if (!closedAt || finalAmount !== 0 || before.periods[id]?.closedAt) return [];
    const came = (initialAmount ?? 0) + paymentsOf(listOf(receipts), ({ method }) => method === 'cash');
    const missing = sumOf(listOf(operations).flatMap(({ type, amount = 0 }) => (type === 'adjustment' ? amount : [])));
    return missing === came ? [] : [`drawer: ${euros(came)} came in, ${euros(missing)} were expected`];
  });
}

/** A visit has one receipt that counts, unless a tablet had no network. */
function visitFaults(receipts: readonly Receipt[]): string[] {
  const cancelled = new Set(receipts.flatMap(({ cancelling }) => cancelling?.receiptId ?? []));
  const sold = receipts.filter(({ id, cancelling }) => !cancelling && !cancelled.has(id));
  const visits = sold.flatMap(({ appointment }) => Object.keys(appointment ?? {}));
  return [...new Set(visits.filter((id, index) => visits.indexOf(id) !== index))].map(
    (id) => `visit ${id} was cashed twice`,
  );
}

/** What doesn't add up between two moments of a salon. */
export function faultsBetween(before: Books, books: Books, wasAlwaysOnline: boolean): string[] {
  const known = new Set(receiptsIn(before).map(({ id }) => id));
  const receipts = receiptsIn(books).filter(({ id }) => !known.has(id));
  return [
    ...receiptFaults(books, receipts),
    ...cardFaults(books, before, receipts),
    ...voucherFaults(books, before, receipts),
    ...stockFaults(books, before),
    ...drawerFaults(books, before),
    ...(wasAlwaysOnline ? visitFaults(receipts) : []),
  ];
}
