/*
 * Turns the stored receipts of a period into revenue and visit counts, split by gender, then again
 * by calendar and by customer. Receipts are first normalised, then separated by whether their
 * customer has an id, and both halves take the same path. Each split narrows the list of receipts,
 * or the lines within them, and hands it to the same counting function. Zero and empty results are
 * dropped at each level, so a missing key means nothing was counted.
 */
import { CANCELLATION_RECEIPT_STATUS } from '../../core/vocabulary';
import { asList } from '../../helpers/lists';
import type { PosPeriod } from '../../pos/periods/records';
import { isStaffList, type StoredReceipt, type StoredReceiptLine, staffOf } from '../../pos/receipt';

type Keyed<Entry> = Readonly<Record<string, Entry>>;

export const GENDERS = ['male', 'female', 'child'] as const;
export type Gender = (typeof GENDERS)[number];

/** Of the receipts of one gender. Whatever is 0 is absent, here and below. */
export interface ActivityFigures {
  /** Cents. */
  readonly revenue?: { readonly service?: number; readonly product?: number };
  /** "service", "product", "productOnly" and the id of each service. */
  readonly visits?: Keyed<number>;
}

export type GenderBreakdown = Readonly<Partial<Record<Gender, ActivityFigures>>>;

export interface CustomerActivity {
  readonly gender?: string;
  readonly createdAt?: number;
  readonly all?: GenderBreakdown;
  readonly calendars?: Keyed<GenderBreakdown>;
}

interface CustomStatsParts {
  readonly all?: GenderBreakdown;
  readonly calendars?: Keyed<GenderBreakdown>;
  /** Who is on no file is somebody else with each receipt. */
  readonly customers?: Keyed<CustomerActivity>;
}

/** What customers did on a day; those on no file stand apart. */
export interface CustomStatsRecord extends CustomStatsParts {
  readonly passingBy?: CustomStatsParts;
}

interface Receipt {
  readonly key: string;
  readonly gender: string | undefined;
  readonly customer: StoredReceipt['customer'];
  readonly seller: StoredReceipt['seller'];
  /** What it adds to a count of visits. */
  readonly visit: 1 | -1;
  readonly lines: readonly StoredReceiptLine[];
}

/**
 * The gender on the customer wins over the one on the receipt. An empty gender becomes undefined,
 * and such a receipt is in no breakdown.
 */
const receiptOf = ([key, receipt]: readonly [string, StoredReceipt]): Receipt => ({
  key,
  gender: receipt.customer?.gender || receipt.customerGender || undefined,
  customer: receipt.customer,
  seller: receipt.seller,
  visit: receipt.status === CANCELLATION_RECEIPT_STATUS ? -1 : 1,
  lines: asList(receipt.lines),
});

const isGood = ({ serviceId, productId }: StoredReceiptLine): boolean => Boolean(serviceId || productId);

/** A record without whatever is 0 or empty. */
function filled<Entry>(entries: Iterable<readonly [string, Entry | undefined]>): Record<string, Entry> | undefined {
  // Drops 0, undefined and empty strings but keeps negative numbers, which a cancellation can
  // leave when its sale is in another period. Returning undefined for an empty record lets the
  // enclosing record drop it in turn.
  const kept = [...entries].filter((entry): entry is readonly [string, Entry] => Boolean(entry[1]));
  return kept.length > 0 ? Object.fromEntries(kept) : undefined;
}

function figuresOf(receipts: readonly Receipt[]): ActivityFigures | undefined {
  const revenue = { service: 0, product: 0 };
  const visits = new Map<string, number>();
  for (const { visit, lines } of receipts) {
    const services = lines.filter(({ serviceId }) => serviceId);
    const products = lines.filter(({ productId }) => productId);
    // Prices are added as they stand, without the sign in visit: a cancellation has to carry
    // negative prices itself, such as -3000 against 3000.
    for (const { price } of services) revenue.service += price;
    for (const { price } of products) revenue.product += price;
    // A set, so a service counts once per receipt even if several lines or steps name it.
    const met = new Set(
      services.flatMap(({ serviceId, steps }) => [serviceId, ...asList(steps).map((step) => step.serviceId)]),
    );
    if (services.length > 0) met.add('service');
    // The null stands for "not product only" and is skipped by the check on name below.
    if (products.length > 0) met.add('product').add(services.length > 0 ? null : 'productOnly');
    for (const name of met) if (name) visits.set(name, (visits.get(name) ?? 0) + visit);
  }
  return filled(Object.entries({ revenue: filled(Object.entries(revenue)), visits: filled(visits) }));
}

const breakdownOf = (receipts: readonly Receipt[]): GenderBreakdown | undefined =>
  filled(GENDERS.map((gender) => [gender, figuresOf(receipts.filter((receipt) => receipt.gender === gender))]));

/** What a calendar has of a line: all of it, its share, or nothing. */
function partOf(line: StoredReceiptLine, calendarId: string): StoredReceiptLine[] {
  const { calendars, seller, price, steps } = line;
  // Without calendars the line belongs wholly to its seller.
  if (!calendars) return seller === calendarId ? [line] : [];
  // Everybody on a staff list gets the full line, so the calendars together can exceed the overall
  // revenue.
  if (isStaffList(calendars)) return staffOf(calendars).includes(calendarId) ? [line] : [];
  // hasOwn keeps an id that matches an inherited property name from finding a value. A share that
  // is missing, 0 or not a number gives the calendar nothing.
  const share = Number(Object.hasOwn(calendars, calendarId) ? calendars[calendarId] : 0);
  if (!share) return [];
  // A sole owner keeps all steps, whoever is named as their seller.
  if (share === 1) return [line];
  const own = asList(steps).filter((step) => step.seller === calendarId);
  // Each share is rounded by itself: half of 5001 is 2501 for both people, one cent more than the
  // line in total.
  return [{ ...line, steps: own, price: Math.round(price * share) }];
}

const sellersOf = ({ seller, calendars }: StoredReceiptLine): readonly string[] =>
  seller ? [seller] : calendars ? staffOf(calendars) : [];

const byCalendar = (receipts: readonly Receipt[], ids: Iterable<string>): Keyed<GenderBreakdown> | undefined =>
  filled(
    [...ids].map((id) => [
      id,
      breakdownOf(
        receipts.map((receipt) => ({ ...receipt, lines: receipt.lines.flatMap((line) => partOf(line, id)) })),
      ),
    ]),
  );

function partsOf(receipts: readonly Receipt[], prefix: string): CustomStatsParts {
  // Gathers the candidate ids only. A seller named just on the receipt gets no figures from it,
  // since partOf looks at lines alone, and the empty entry is then dropped.
  const calendars = new Set(
    receipts.flatMap(({ seller, lines }) => [...(seller ? [seller] : []), ...lines.flatMap(sellersOf)]),
  );
  const customers = new Map<string, Receipt[]>();
  for (const receipt of receipts) {
    const { customer, gender, key, lines } = receipt;
    // Receipt r3 with a gender but no customer becomes "+r3" behind the prefix, so each such
    // receipt is a customer of its own.
    const id = customer?.id ?? (gender ? `${prefix}+${key}` : undefined);
    // A receipt with neither a service nor a product, such as one for a voucher, makes nobody a
    // customer.
    if (!id || !lines.some(isGood)) continue;
    customers.set(id, [...(customers.get(id) ?? []), receipt]);
  }
  const activityOf = (own: readonly Receipt[]): CustomerActivity | undefined => {
    // Limits the work to calendars found on this customer's lines, while filtering the shared set
    // keeps their order the same for everyone.
    const met = own.flatMap(({ lines }) => lines.flatMap((line) => [line.seller, ...staffOf(line.calendars ?? [])]));
    return filled<CustomerActivity[keyof CustomerActivity]>(
      Object.entries({
        gender: own.find(({ gender }) => gender)?.gender,
        createdAt: own.find(({ customer }) => customer?.createdAt)?.customer?.createdAt,
        all: breakdownOf(own),
        calendars: byCalendar(
          own,
          [...calendars].filter((id) => met.includes(id)),
        ),
      }),
    );
  };
  return (
    filled<CustomStatsParts[keyof CustomStatsParts]>(
      Object.entries({
        all: breakdownOf(receipts),
        calendars: byCalendar(receipts, calendars),
        customers: filled([...customers].map(([id, own]) => [id, activityOf(own)])),
      }),
    ) ?? {}
  );
}

/** What customers bought in a working period of the register. The prefix tells those on no file of two periods apart. */
export function computePeriodCustomStats({ receipts }: Pick<PosPeriod, 'receipts'>, prefix = ''): CustomStatsRecord {
  const all = Object.entries(receipts ?? {}).map(receiptOf);
  const passingBy = partsOf(
    all.filter(({ customer }) => !customer?.id),
    prefix,
  );
  const known = partsOf(
    all.filter(({ customer }) => customer?.id),
    prefix,
  );
  // passingBy is left out altogether when its half came back empty.
  return Object.keys(passingBy).length > 0 ? { ...known, passingBy } : known;
}
