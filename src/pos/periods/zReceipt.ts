/*
 * Lays out the summary of a closed period as titled blocks of text for the receipt printer. The
 * sums come ready made in the data, while VAT, discounts and refunds are gathered here from the
 * receipts. Small helpers fit each label and amount to the paper width, and joined turns the lines
 * of a block into one text, or into undefined when there are none. The last blocks are built
 * before the result, because whether one ends with a separator depends on those after it.
 */
import { DateTime } from 'luxon';
import {
  ADJUSTMENT_PERIOD_OPERATION,
  CANCELLATION_RECEIPT_STATUS,
  CANCELLED_RECEIPT_STATUS,
  DEPOSIT_PERIOD_OPERATION,
  EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION,
  IMMEDIATE_REVENUE_TYPES,
  WITHDRAWAL_PERIOD_OPERATION,
} from '../../core/vocabulary';
import { formatDate } from '../../helpers/dates';
import { asList } from '../../helpers/lists';
import { formatPrice } from '../../helpers/prices';
import type { Translate } from '../../i18n/translation';
import { applyDiscountWithDetails } from '../discounts';
import type { ZReceiptSections } from '../printer/bridge';
import { countedPayments, paymentMethodName, rateAsPercent, receiptTaxes, type StoredReceipt } from '../receipt';
import { cutTo, RECEIPT_LINE_LENGTH, spaceBetween } from '../ticketLines';
import type { PosPeriod } from './records';
import type { Amounts, PeriodRevenues } from './tables';

interface Named {
  readonly name?: string | null;
}

/**
 * The two methods needed here, so that an Immutable Map fits without being converted.
 */
interface ByKey<Entry> {
  entries(): Iterable<[string, Entry]>;
  get(key: string): Entry | undefined;
}

/** All that a summary of a closed period is made from. */
export interface ZReceiptData {
  readonly periodId: string;
  readonly period: PosPeriod;
  readonly revenues: PeriodRevenues;
  /** What came in, by the ways in which the salon is paid. */
  readonly paid: Amounts;
  /**
   * Together with the custom methods this decides which payment lines are printed, and in which
   * order.
   */
  readonly methods: readonly string[];
  readonly customMethods: ByKey<Named>;
  readonly staff: ByKey<Named>;
  readonly discounts: ByKey<Named>;
  readonly newCustomers: number;
  /** Cents that customers have paid in cash for earlier sales. */
  readonly cashInstalments: number;
  readonly isGerman: boolean;
  readonly business: Named & {
    readonly address?: {
      readonly street?: string | null;
      readonly postalCode?: string | null;
      readonly locality?: string | null;
    } | null;
  };
}

export const RECEIPT_LINE_SEPARATOR = '_'.repeat(RECEIPT_LINE_LENGTH);

/**
 * The right side is never cut: the left one gives way and leaves at least one blank. At a width of
 * 32, an amount of 6 characters leaves 25 for the label. The blanks at its end go first, so that
 * spaceBetween alone sets the gap.
 */
const line = (left: string, right: string): string =>
  spaceBetween(cutTo(left, RECEIPT_LINE_LENGTH - right.length - 1).trimEnd(), right);
/**
 * A missing amount prints as 0, as for a payment method that nobody used.
 */
const priceLine = (label: string, amount = 0): string => line(label, formatPrice(amount, false, true));
/** A text of its own, as wide as the others. */
const textLine = (text: string): string => cutTo(text, RECEIPT_LINE_LENGTH);
/**
 * Only undefined is dropped, so an empty text would stay as a blank line. With nothing to join the
 * result is undefined, which marks the section as absent.
 */
const joined = (...lines: readonly (string | undefined)[]): string | undefined =>
  lines.filter((each) => each !== undefined).join('\n') || undefined;

const sumOf = <Item>(items: readonly Item[], amount: (item: Item) => number | null | undefined): number =>
  items.reduce((sum, item) => sum + (amount(item) || 0), 0);

/**
 * The receipt that takes a sale back, not the sale itself, which has the cancelled status.
 */
const isCancellation = ({ status }: StoredReceipt): boolean => status === CANCELLATION_RECEIPT_STATUS;

/**
 * A sale that was cancelled in another period keeps its discounts here: printed again on a later day, the summary is the
 * same.
 */
const keepsDiscounts = (receipt: StoredReceipt, periodId: string): boolean =>
  !isCancellation(receipt) &&
  !(receipt.status === CANCELLED_RECEIPT_STATUS && (receipt.cancelledBy?.periodId ?? periodId) === periodId);

/**
 * Adds up by rate over all receipts and prints three lines for each, in the order in which the
 * rates first occur. Cancellations come in with their sign, so a sale and its cancellation leave
 * 0; the sign is dropped only from the finished sums.
 */
function vatLines(receipts: readonly StoredReceipt[], translate: Translate): string[] {
  const rates = new Map<number, { vatExcluded: number; total: number }>();
  for (const { rate, vatExcluded, vatTotal } of receipts.flatMap(receiptTaxes)) {
    const former = rates.get(rate) ?? { vatExcluded: 0, total: 0 };
    rates.set(rate, {
      vatExcluded: former.vatExcluded + vatExcluded,
      total: former.total + vatExcluded + vatTotal,
    });
  }
  const label = (name: string) => translate(`pos/zReceipt/vat/label/${name}`);
  return [...rates].flatMap(([rate, { vatExcluded, total }]) => [
    line(label('vatRates'), `${rateAsPercent(rate)}%`),
    priceLine(label('vatExcludedTotal'), Math.abs(vatExcluded)),
    priceLine(label('vatIncludedTotal'), Math.abs(total)),
  ]);
}

/** What each discount took, by its name. */
function discountLines(
  { periodId, discounts }: ZReceiptData,
  receipts: readonly StoredReceipt[],
  translate: Translate,
): string[] {
  const discounted = receipts.filter((receipt) => keepsDiscounts(receipt, periodId));
  const taken: Record<string, number> = {};
  for (const receipt of discounted.filter((each) => asList(each.discounts).length > 0)) {
    // The discounts are applied once more to find out what each one took, so the lines first get
    // back their price from before. Starting from the reduced 900 instead of 1000, a discount of
    // 10% would come to 90 and not 100.
    const { amountByDiscounts } = applyDiscountWithDetails({
      lines: asList(receipt.lines).map((sold) => ({ ...sold, price: sold.priceBeforeDiscount ?? sold.price })),
      discounts: asList(receipt.discounts),
    });
    for (const [id, amount] of Object.entries(amountByDiscounts)) {
      // Amounts are gathered by the printed name: discounts of the same name share a line, and
      // those without one fall together under the general label.
      const name = discounts.get(id)?.name || translate('pos/zReceipt/discounts/label/discount');
      taken[name] = (taken[name] ?? 0) + amount;
    }
  }
  // Read from the receipts as stored, not from the amounts worked out above. A receipt that has a
  // discountTotal but no list of discounts therefore counts in the total alone.
  const total = sumOf(discounted, ({ discountTotal }) => discountTotal);
  return [
    ...Object.entries(taken).map(([name, amount]) => priceLine(name, Math.abs(amount))),
    ...(total === 0 ? [] : [priceLine(translate('pos/zReceipt/discounts/label/discountsTotal'), Math.abs(total))]),
  ];
}

/**
 * Without any cancellation there is not even a total, so that zReceipt leaves out the block and
 * its title.
 */
function refundLines(receipts: readonly StoredReceipt[], translate: Translate): string[] {
  const cancellations = receipts.filter(isCancellation);
  if (cancellations.length === 0) return [];
  // The sold lines are printed only for cancellations with a motive, and each of them repeats it.
  // One without a motive still counts in the total below.
  const refunded = cancellations.flatMap(({ lines, cancellationMotive }) =>
    cancellationMotive
      ? asList(lines).flatMap(({ title, price }) => [
          priceLine(title, Math.abs(price)),
          textLine(translate('pos/zReceipt/refund/label/cancellationMotive')),
          textLine(cancellationMotive),
          '\n',
        ])
      : [],
  );
  // Uses the counted payments because deferred ones are stored without a sign: -700 still owed and
  // -500 in cash print as 12,00.
  const total = sumOf(cancellations.flatMap(countedPayments), ({ amount }) => amount);
  return [...refunded, priceLine(translate('pos/zReceipt/refund/label/refundTotal'), Math.abs(total))];
}

/**
 * Always gives the opening, closing and count lines, even when they are 0. Instalments and the
 * adjustment are added only when there were any.
 */
function informationLines(data: ZReceiptData, translate: Translate): string[] {
  const { period, revenues, newCustomers, cashInstalments, isGerman } = data;
  const operations = Object.values(period.operations ?? {});
  // Sums the amounts as they were entered, without the sign they have in the balance. Withdrawals
  // are thus printed as positive, and the label tells their direction.
  const moved = (...types: readonly string[]) =>
    sumOf(
      operations.filter(({ type }) => types.includes(type)),
      ({ amount }) => amount,
    );
  // What was missing in the drawer is entered as taken out.
  const difference = 0 - moved(ADJUSTMENT_PERIOD_OPERATION);
  const label = (name: string) => translate(`pos/zReceipt/${name}`);
  // The default applies only to undefined, which is why a closedAt of null is turned into
  // undefined below. A missing time prints as the start of 1970 in the zone in use.
  const date = (time = 0) => formatDate(DateTime.fromMillis(time), 'reportDateTime', isGerman ? 'de' : 'fr');
  return [
    line(label('openingDate'), date(period.createdAt)),
    line(label('closingDate'), date(period.closedAt ?? undefined)),
    priceLine(label('initialAmount'), period.initialAmount ?? 0),
    priceLine(label('finalAmount'), period.finalAmount ?? 0),
    line(label('receiptNumbers'), String(revenues.receiptsCount)),
    line(label('newClientsNumbers'), String(newCustomers)),
    priceLine(label('totalCA'), revenues.totalRevenue),
    priceLine(label('totalDeposit'), moved(DEPOSIT_PERIOD_OPERATION)),
    priceLine(label('totalWithdrawals'), moved(WITHDRAWAL_PERIOD_OPERATION, EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION)),
    ...(cashInstalments === 0 ? [] : [priceLine(label('cashInstalments'), cashInstalments)]),
    ...(difference === 0 ? [] : [priceLine(translate('pos/period/balance/operationsBalances/adjustment'), difference)]),
  ];
}

/** The summary of a closed period, in lines of the receipt's width. */
export function zReceipt(data: ZReceiptData, translate: Translate): { title: string; sections: ZReceiptSections } {
  // The sums in revenues and paid must come from this same period. They are printed as given,
  // while the VAT, discount and refund blocks are worked out from its receipts.
  const { period, revenues, paid, methods, customMethods, staff, isGerman, business } = data;
  const receipts = Object.values(period.receipts ?? {});
  const label = (name: string) => translate(`pos/zReceipt/${name}`);
  const total = (amount: number) => priceLine(label('total'), amount);

  // Goes by the staff list, so the lines keep its order and people without revenue have none. An
  // amount of someone not on the list shows up in the remainder that is not attributed.
  const byStaff = [...staff.entries()].flatMap(([id, { name }]) => {
    const amount = revenues.calendars.people[id] ?? 0;
    return amount === 0 ? [] : [{ name: name ?? '', amount }];
  });
  // Standard methods first, then the salon's own. A payment by a method in neither list gets no
  // line but is still part of the total below them.
  const ways = [...methods, ...[...customMethods.entries()].map(([id]) => id)];

  const vat = vatLines(receipts, translate);
  const discounts = discountLines(data, receipts, translate);
  const refunds = refundLines(receipts, translate);
  // Title and content depend on the same lines, so a title never stands above an empty block.
  const titled = (lines: readonly string[], title: string) => (lines.length > 0 ? translate(title) : undefined);
  // The separator is added only if this block has lines and another follows, so the paper doesn't
  // end with a rule. Discounts without refunds, for instance, get none.
  const separated = (lines: readonly string[], hasMore: boolean) =>
    joined(...lines, lines.length > 0 && hasMore ? RECEIPT_LINE_SEPARATOR : undefined);

  // May be null or undefined, hence the optional access; parts of it that are missing are left out
  // of the joined line, together with their comma.
  const { address } = business;
  return {
    title: [label('title'), isGerman ? period.z_receipt_id : undefined].filter(Boolean).join(' '),
    sections: {
      businessName: business.name ?? undefined,
      ...(isGerman && {
        businessAddressStreet: address?.street ?? undefined,
        businessPostalCodeAndLocality: [address?.postalCode, address?.locality].filter(Boolean).join(', '),
      }),
      revenueByTypeTitle: label('revenueByTypeTitle'),
      revenueByType: joined(
        ...IMMEDIATE_REVENUE_TYPES.map((type) =>
          priceLine(translate(`pos/period/dashboard/revenueTypes/${type}`), revenues.types[type]),
        ),
        total(revenues.totalRevenue),
        RECEIPT_LINE_SEPARATOR,
      ),
      paymentMethodsTitle: label('paymentMethodsTitle'),
      paymentMethods: joined(
        ...ways.map((method) => priceLine(paymentMethodName(method, customMethods, translate), paid[method])),
        total(revenues.paymentMethodsTotal),
        RECEIPT_LINE_SEPARATOR,
      ),
      revenueByCalendarTitle: label('revenueByCalendarTitle'),
      revenueByCalendar: joined(
        ...byStaff.map(({ name, amount }) => priceLine(name, amount)),
        priceLine(label('nonAttributed'), revenues.totalRevenue - sumOf(byStaff, ({ amount }) => amount)),
        total(revenues.totalRevenue),
        RECEIPT_LINE_SEPARATOR,
      ),
      periodInformationsTitle: label('periodInformationsTitle'),
      periodInformations: joined(...informationLines(data, translate), RECEIPT_LINE_SEPARATOR),
      vatTitle: titled(vat, 'pos/zReceipt/vat/title'),
      vatInfos: separated(vat, discounts.length > 0 || refunds.length > 0),
      discountTitle: titled(discounts, 'pos/zReceipt/discounts/title'),
      discountInfos: separated(discounts, refunds.length > 0),
      refundTitle: titled(refunds, 'pos/zReceipt/refund/title'),
      refundInfos: joined(...refunds),
    },
  };
}
