import { marginOf } from '../../src/accounting/registerFigures';
import { CANCELLATION_RECEIPT_STATUS, type RevenueType } from '../../src/core/vocabulary';
import type { TimeRange } from '../../src/helpers/periods';
import { isReadableReceipt } from '../../src/pos/readableReceipt';
import {
  countedPayments,
  equalShares,
  isStaffList,
  kindOfLine,
  piecesSold,
  type StoredReceipt,
  type StoredReceiptLine,
  staffOf,
  withoutVAT,
} from '../../src/pos/receipt';
import type { Database } from '../database/database';
import type { Salon } from '../salons';
import { keepPeriods } from './keptPeriods';

/** What counts as revenue when it is sold. Vouchers and packages count when they are used. */
export const REVENUE_GROUPS = ['SERVICE', 'PRODUCT', 'OTHER'] as const;
export type RevenueGroup = (typeof REVENUE_GROUPS)[number];

const GROUPS: Readonly<Partial<Record<RevenueType, RevenueGroup>>> = {
  serviceId: 'SERVICE',
  productId: 'PRODUCT',
  other: 'OTHER',
};

/** Sellers who are no calendar. */
export const ONLINE_SHOP = 'ClickAndCollect';
export const NOT_ATTRIBUTED = 'NOT_ATTRIBUTED';

/** The revenue of a kind at one rate of VAT. Amounts are cents. */
export interface Taxed {
  readonly group: RevenueGroup;
  readonly rate: number;
  readonly withVAT: number;
  readonly vat: number;
}

export interface Sold {
  readonly revenue: number;
  readonly amount: number;
  readonly discount: number;
  readonly margin: number;
}

/** What one seller has sold of one item. */
export interface SoldItem extends Sold {
  /** The same for the same seller and item, in every period. */
  readonly key: string;
  readonly sellerId: string;
  readonly kind: RevenueType;
  readonly itemId: string;
  readonly title: string;
}

/** What was sold in a while. */
export class Sales {
  readonly taxed = new Map<string, Taxed>();
  /** Cents by the method. */
  readonly payments = new Map<string, number>();
  /** Sales without those that were taken back. */
  baskets = 0;

  addRevenue({ group, rate, withVAT, vat }: Taxed): void {
    const key = `${group} ${rate}`;
    const before = this.taxed.get(key);
    this.taxed.set(key, { group, rate, withVAT: withVAT + (before?.withVAT ?? 0), vat: vat + (before?.vat ?? 0) });
  }

  addPayment(method: string, amount: number): void {
    this.payments.set(method, (this.payments.get(method) ?? 0) + amount);
  }

  add({ taxed, payments, baskets }: Sales): void {
    for (const each of taxed.values()) this.addRevenue(each);
    for (const [method, amount] of payments) this.addPayment(method, amount);
    this.baskets += baskets;
  }
}

/** Those who worked on a line with their shares; else the shop or whoever sold it. */
function sharesOf(line: StoredReceiptLine, receipt: StoredReceipt): [id: string, share: number][] {
  const { calendars, seller } = line;
  const shares = calendars && isStaffList(calendars) ? equalShares(staffOf(calendars)) : (calendars ?? {});
  const entries = Object.entries(shares).map(([id, share]): [string, number] => [id, Number(share)]);
  if (entries.length > 0) return entries;
  const isOrder = [line, receipt].some((each) => each.isClickAndCollect || each.isClickAndShop);
  return [[isOrder ? ONLINE_SHOP : (seller ?? receipt.seller ?? NOT_ATTRIBUTED), 1]];
}

/** Cuts a whole amount by shares: the last one takes the rest. */
function partsOf(amount: number, shares: readonly (readonly [string, number])[]): number[] {
  let rest = amount;
  return shares.map(([, share], index) => {
    const part = index === shares.length - 1 ? rest : Math.round(amount * share);
    rest -= part;
    return part;
  });
}

const HOUR = 3_600_000;

/** The sales of one working period of the register, as far as accounts ask for them. */
export class PeriodSales {
  /** By the first instant of the hour: all our countries are whole hours away from UTC. */
  readonly hours = new Map<number, Sales>();
  readonly #items = new Map<string, SoldItem>();

  constructor(readonly createdAt: number) {}

  get items(): Iterable<SoldItem> {
    return this.#items.values();
  }

  add(receipt: StoredReceipt): void {
    const hour = Math.floor((receipt.createdAt || this.createdAt) / HOUR) * HOUR;
    const sales = this.hours.get(hour) ?? new Sales();
    this.hours.set(hour, sales);
    // A voucher that is sold on its own is no basket: the visit that it pays will be one.
    if (Object.values(receipt.lines).some((line) => GROUPS[kindOfLine(line)])) {
      sales.baskets += receipt.status === CANCELLATION_RECEIPT_STATUS ? -1 : 1;
    }
    for (const { method, amount } of countedPayments(receipt)) sales.addPayment(method, amount || 0);
    for (const line of Object.values(receipt.lines)) {
      const kind = kindOfLine(line);
      const group = GROUPS[kind];
      const [price, rate] = [line.price || 0, line.vatRate || 0];
      if (group) sales.addRevenue({ group, rate, withVAT: price, vat: price - withoutVAT(price, rate) });
      this.#addItem(kind, line, receipt);
    }
  }

  #addItem(kind: RevenueType, line: StoredReceiptLine, receipt: StoredReceipt): void {
    const price = line.price || 0;
    const itemId = kind === 'other' ? '' : String(line[kind]);
    const count = piecesSold(line, receipt);
    const shares = sharesOf(line, receipt);
    const revenues = partsOf(price, shares);
    const discounts = partsOf((line.priceBeforeDiscount || price) - price, shares);
    const margins = partsOf(line.purchasePrices ? marginOf(line) : 0, shares);
    for (const [index, [sellerId, share]] of shares.entries()) {
      const key = `${sellerId} ${kind} ${itemId}`;
      const before = this.#items.get(key);
      this.#items.set(key, {
        key,
        sellerId,
        kind,
        itemId,
        title: line.title,
        revenue: (revenues[index] ?? 0) + (before?.revenue ?? 0),
        amount: count * share + (before?.amount ?? 0),
        discount: (discounts[index] ?? 0) + (before?.discount ?? 0),
        margin: (margins[index] ?? 0) + (before?.margin ?? 0),
      });
    }
  }
}

/** The sales of working periods, as accounts ask for them. */
export function openSales(database: Database) {
  const opened = keepPeriods(database, (createdAt) => {
    const made = new PeriodSales(createdAt);
    return { made, add: (receipt) => (isReadableReceipt(receipt) ? made.add(receipt) : undefined) };
  });
  return {
    /** Of the periods that were opened in a range, the oldest first. */
    async opened(salon: Salon, { start, end }: TimeRange): Promise<PeriodSales[]> {
      const found = await opened(salon, (createdAt) => createdAt >= start && createdAt <= end);
      return found.map(({ made }) => made);
    },
  };
}

export type SalesBooks = ReturnType<typeof openSales>;
