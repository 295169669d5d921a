import type { DiscountType, ReceiptStatus, RevenueType } from '../core/vocabulary';
import {
  CANCELLATION_RECEIPT_STATUS,
  CASH_PAIEMENT_METHOD,
  DEFERRED_PAYMENT_METHOD,
  REVENUE_TYPE_OTHER,
  REVENUE_TYPES,
} from '../core/vocabulary';
import type { Customer } from '../customers/records';
import { asList } from '../helpers/lists';
import type { Translate } from '../i18n/translation';

type Keyed<Entry> = Readonly<Record<string, Entry>>;

/** What a line sells: the first of these that is there. Null while it has not been chosen. */
export interface SoldItem {
  readonly serviceId?: string | null;
  readonly productId?: string | null;
  readonly giftVoucherId?: string | null;
  readonly cureId?: string | null;
  readonly other?: unknown;
}

/** A share of a line for each calendar, or calendars that each count whole. */
export type StaffShares = Keyed<number> | readonly string[];

/** A list can come back from the database as a record of its positions. */
export const isStaffList = (shares: StaffShares): shares is readonly string[] => Array.isArray(shares) || '0' in shares;

/** The calendars, whether they share a line or count whole. */
export const staffOf = (shares: StaffShares): readonly string[] =>
  isStaffList(shares) ? Object.values(shares) : Object.keys(shares);

export interface ReceiptLineStep {
  readonly serviceId?: string | null;
  readonly price?: number | null;
  readonly seller?: string | null;
  readonly sellers?: readonly string[] | null;
  readonly comingFromAppointment?: boolean | null;
}

/** What the line of a receipt holds before and after the sale. Amounts are cents and count for the whole quantity. */
export interface ReceiptLineFields extends SoldItem {
  readonly title?: string | null;
  readonly price?: number | null;
  readonly quantity?: number | null;
  readonly unitPrice?: number | null;
  readonly vatRate?: number | null;
  readonly seller?: string | null;
  readonly sellers?: readonly string[] | null;
  readonly calendars?: StaffShares | null;
  readonly comingFromAppointment?: boolean | null;
  /** The visit that brought the line to the till; on a ticket, the ids of its steps. */
  readonly visit?: string | null;
  readonly isDeliveryFees?: boolean | null;
  readonly isClickAndCollect?: boolean | null;
  readonly isClickAndShop?: boolean | null;
  readonly chargeId?: string | null;
  readonly emittedCuresId?: readonly string[] | null;
  readonly cureCustomerId?: string | null;
  readonly cureCustomer?: Customer | null;
  /** The package that pays the line, and the price of one piece before it did. */
  readonly paymentCureId?: string | null;
  readonly defaultUnitPrice?: number | null;
}

export interface StoredReceiptLine extends ReceiptLineFields {
  readonly title: string;
  /** After discounts. */
  readonly price: number;
  readonly vatRate: number;
  readonly priceBeforeDiscount?: number | null;
  readonly steps?: readonly ReceiptLineStep[] | null;
  readonly emittedGiftVouchersId?: readonly string[] | null;
  /** By batch of the stock. */
  readonly purchasePrices?: Keyed<{ readonly quantity: number; readonly price?: number | null }> | null;
  readonly vatCode?: number;
  readonly vatExcluded?: number;
  readonly discount?: number | null;
  /** Holds back what was used of something that the cancelled sale had sold. */
  readonly isAdjustment?: boolean | null;
}

export interface ReceiptPayment {
  readonly amount: number;
  /** One of the register's own, or the id of a method of the salon. */
  readonly method: string;
  readonly giftVoucherId?: string | null;
  readonly emittedCureId?: string | null;
  readonly paymentIntentId?: string | null;
  readonly tpeTip?: number | null;
  readonly cureId?: string | null;
  readonly cureName?: string | null;
  readonly isNewCure?: boolean | null;
  readonly usedCureQuantity?: number | null;
  /** Only of an instalment, before the sale is stored. */
  readonly dueDate?: number | null;
  readonly deferredPaymentId?: string | null;
}

/** Which part of a sale a reward works on. */
export type Restriction = 'services' | 'products' | 'giftVouchers';

export interface Reward {
  readonly loyaltyId?: string;
  readonly previouslyEarned?: boolean | null;
  /** The most that it is worth, in cents or percent. */
  readonly applicableValue?: number | null;
  readonly isCustom?: boolean | null;
  readonly name?: string | null;
  readonly rewardName?: string | null;
  readonly color?: string | null;
  readonly restrict?: Restriction | null;
  readonly pointsUsed?: number | null;
}

interface DiscountFields {
  readonly type?: DiscountType | null;
  /** Percent or cents. */
  readonly value?: number | null;
  readonly name?: string | null;
  readonly discountId?: string | null;
  /** Typed by the user. */
  readonly handSet?: boolean | null;
  readonly reward?: Reward | null;
}

export interface LineDiscount extends DiscountFields {
  readonly skip?: boolean | null;
}

export interface ReceiptDiscount extends DiscountFields {
  /** By position of the line. What the discount itself says then counts no more. */
  readonly lines?: Keyed<LineDiscount | null | undefined> | null;
}

export interface VATAmounts {
  readonly rate: number;
  readonly vatTotal: number;
  readonly vatExcluded: number;
}

export interface CodedVATAmounts extends VATAmounts {
  readonly total: number;
  readonly vatCode: number;
}

export interface Tip {
  readonly amount: number;
  readonly calendars?: Keyed<number> | null;
  readonly paymentMethod?: string | null;
  readonly ownerCalendar?: string | null;
}

/** What the German fiscal service answered, and what is left to pay. */
export interface AdditionalReceiptData {
  readonly de?: {
    readonly transactionId?: string | null;
    readonly transactionNumber?: string | number | null;
    readonly code?: string | null;
    readonly toDisplayOnReceipt?: readonly {
      readonly Label?: string | null;
      readonly Name?: string | null;
      readonly Value?: string | number | null;
    }[];
    readonly QR?: string | null;
  } | null;
  readonly totalUnpaid?: number | null;
  readonly deferredPayment?: {
    readonly paymentMethod?: { readonly method?: string | null; readonly amount?: number | null } | null;
  } | null;
}

export interface ReceiptReference {
  readonly periodId: string;
  readonly receiptId: string;
}

/** A signed sale or cancellation, as its period keeps it. */
export interface StoredReceipt {
  readonly number: number;
  readonly sequence: number;
  readonly lines: readonly StoredReceiptLine[];
  readonly linesCount?: number;
  readonly appName?: string;
  readonly paymentMethods?: readonly ReceiptPayment[] | null;
  readonly customer?: Customer | null;
  readonly customerGender?: string | null;
  /** The calendars of each appointment entry. */
  readonly appointment?: Keyed<readonly string[]> | null;
  readonly discounts?: readonly ReceiptDiscount[] | null;
  readonly seller?: string | null;
  readonly legalVersion?: number | null;
  readonly userId?: string;
  readonly userName?: string | null;
  readonly appVersion?: string;
  readonly requestedAt: number;
  readonly createdAt: number;
  /** The same moment in the time zone of the salon, as 14 digits. */
  readonly gdhTimestamp: string;
  readonly operationType?: string;
  readonly appliedLoyalty?: Keyed<AppliedLoyalty> | null;
  readonly askedForTip?: boolean;
  readonly fromFees?: boolean | null;
  readonly isClickAndCollect?: boolean | null;
  readonly clickAndCollectOrderId?: string | null;
  readonly isClickAndShop?: boolean | null;
  readonly clickAndShopOrderId?: string | null;
  /** Null when signing failed. */
  readonly signature?: string | null;
  readonly isFirstSignature?: boolean | null;
  readonly paymentIntentIds?: readonly string[] | null;
  readonly changeGiven?: number | null;
  readonly vatExcludedTotal?: number;
  readonly vatIncludedTotal?: number;
  readonly vatTotal?: number;
  readonly vatRates?: readonly CodedVATAmounts[];
  readonly discountTotal?: number;
  readonly transmission?: 'print' | 'email' | 'sms' | null;
  readonly issuer?: string;
  readonly certificate?: string | null;
  readonly chargeId?: string | null;
  readonly userPaysFees?: boolean | null;
  readonly tip?: Tip | null;
  readonly receiptAdditionnalData?: AdditionalReceiptData | null;
  readonly status?: ReceiptStatus | null;
  /** Of a cancellation: the sale that it cancels, and why. */
  readonly cancelling?: ReceiptReference | null;
  readonly cancellationMotive?: string | null;
  /** Of a cancelled sale. */
  readonly cancelledBy?: ReceiptReference | null;
  readonly cancelledAt?: number | null;
  /** It will be deleted together with the sale that it cancels. */
  readonly isDeleted?: boolean | null;
  readonly duplicateNumber?: number | null;
}

/** What a sale did to a card of its customer. */
export interface AppliedLoyalty {
  /** To be given back when the sale is cancelled: less than 0 when they were earned. */
  readonly points?: number | null;
  readonly amount?: number | null;
  /** Added by the sale: less than 0 when they became points. */
  readonly visits?: number | null;
}

/** The amount of a line without its VAT. Halves go upwards, also below zero. */
export const withoutVAT = (price: number, vatRate: number): number => Math.round(price / (1 + vatRate)) + 0;

/** 0.07 × 100 would be 7.000000000000001. */
export const rateAsPercent = (vatRate: number): number => Math.round(vatRate * 10_000) / 100;

const keyOf = <Key extends string>(line: SoldItem, keys: readonly Key[]): Key | undefined => {
  const held: Keyed<unknown> = { ...line };
  return keys.find((key) => held[key] !== undefined);
};

/** What a line sells: the first key that it holds, in the order given. */
export const kindOfLine = (line: SoldItem, order: readonly RevenueType[] = REVENUE_TYPES): RevenueType =>
  keyOf(line, order) ?? REVENUE_TYPE_OTHER;

/**
 * The payments of a receipt as they count. What was still owed of a cancelled sale goes back with it, though the ticket
 * names the amount without a sign: it is what the other payments leave.
 */
export function countedPayments({
  status,
  lines,
  paymentMethods,
}: Pick<StoredReceipt, 'status' | 'lines' | 'paymentMethods'>): readonly ReceiptPayment[] {
  const payments = asList(paymentMethods);
  const isOwed = ({ method }: ReceiptPayment) => method === DEFERRED_PAYMENT_METHOD;
  if (status !== CANCELLATION_RECEIPT_STATUS || !payments.some(isOwed)) return payments;
  const others = payments.filter((payment) => !isOwed(payment));
  const owed = sumOf(asList(lines), ({ price }) => price) - sumOf(others, ({ amount }) => amount);
  return payments.map((payment) => (isOwed(payment) ? { ...payment, amount: owed } : payment));
}

/** How many pieces a line adds to what was sold. What was used or delivered stays sold when the rest is taken back. */
export function piecesSold(line: StoredReceiptLine, { status }: Pick<StoredReceipt, 'status'>): number {
  const staysSold = line.isAdjustment || (line.isDeliveryFees && line.price > 0);
  const isTakenBack = status === CANCELLATION_RECEIPT_STATUS && !staysSold;
  return (line.quantity ?? 1) * (isTakenBack ? -1 : 1);
}

/** Equal shares in whole hundredths; the last one takes the rest. */
export function equalShares(ids: readonly string[]): Record<string, number> {
  const hundredths = Math.floor(100 / ids.length);
  return Object.fromEntries(
    ids.map((id, index) => [id, (index < ids.length - 1 ? hundredths : 100 - hundredths * index) / 100]),
  );
}

/** The name of a payment method: that of the salon, or the text that a group of texts has for it. */
export const paymentMethodName = (
  method: string,
  customPaymentMethods: { get(id: string): { readonly name?: string | null } | undefined },
  translate: Translate,
  pathOf = (builtIn: string) => `pos/paymentForm/methods/${builtIn}`,
): string => customPaymentMethods.get(method)?.name ?? translate(pathOf(method));

type TaxedLine = Pick<StoredReceiptLine, 'price' | 'vatRate'>;

/** The VAT of each rate, the lowest rate first. It is rounded line by line. */
export function receiptTaxes({ lines }: { readonly lines: readonly TaxedLine[] }): VATAmounts[] {
  const rates = [...new Set(lines.map(({ vatRate }) => vatRate))].sort((a, b) => a - b);
  return rates.map((rate) => {
    const taxed = lines.filter(({ vatRate }) => vatRate === rate);
    const vatExcluded = taxed.reduce((sum, { price }) => sum + withoutVAT(price, rate), 0);
    const total = taxed.reduce((sum, { price }) => sum + price, 0);
    return { rate, vatTotal: total - vatExcluded, vatExcluded };
  });
}

const sumOf = <Item>(items: readonly Item[], amount: (item: Item) => number): number =>
  items.reduce((sum, item) => sum + amount(item), 0);

/** Puts the VAT and the discounts on a receipt and its lines. A rate's code is its place among the receipt's rates. */
export function addVatTotals<Receipt extends { readonly lines: readonly StoredReceiptLine[] }>(receipt: Receipt) {
  const vatRates: CodedVATAmounts[] = receiptTaxes(receipt).map((amounts, index) => ({
    ...amounts,
    total: amounts.vatExcluded + amounts.vatTotal,
    vatCode: index + 1,
  }));
  const vatExcludedTotal = sumOf(vatRates, ({ vatExcluded }) => vatExcluded);
  const vatIncludedTotal = sumOf(vatRates, ({ total }) => total);
  const lines = receipt.lines.map((line) => ({
    ...line,
    vatCode: vatRates.findIndex(({ rate }) => rate === line.vatRate) + 1,
    vatExcluded: withoutVAT(line.price, line.vatRate),
    discount:
      line.price && line.priceBeforeDiscount && line.price !== line.priceBeforeDiscount
        ? line.price - line.priceBeforeDiscount
        : null,
  }));
  return {
    ...receipt,
    lines,
    vatExcludedTotal,
    vatIncludedTotal,
    vatTotal: vatIncludedTotal - vatExcludedTotal,
    vatRates,
    discountTotal: sumOf(receipt.lines, ({ price, priceBeforeDiscount }) => price - (priceBeforeDiscount || price)),
  };
}

/** Equal parts of an amount in whole cents; the last one takes the rest. */
export function equalAmounts(total: number, count: number): number[] {
  const part = Math.floor(total / count);
  return Array.from({ length: count }, (_, index) => (index < count - 1 ? part : total - part * index));
}

interface CashGroups {
  get(id: string): { readonly customNameEFSTA?: string | null } | undefined;
}

const CASH_GROUP = 'custom0';

/** Money in the drawer, be it the built-in method or one of the salon's that belongs to the group of cash. */
export const isCashMethod = (method: string, customPaymentMethods: CashGroups): boolean =>
  method === CASH_PAIEMENT_METHOD || customPaymentMethods.get(method)?.customNameEFSTA === CASH_GROUP;

/** The place of the payment from which the change is given back, -1 when nobody paid in cash. */
export function placeOfChange(payments: readonly ReceiptPayment[], customPaymentMethods: CashGroups): number {
  const builtIn = payments.findIndex(({ method }) => method === CASH_PAIEMENT_METHOD);
  return builtIn >= 0 ? builtIn : payments.findIndex(({ method }) => isCashMethod(method, customPaymentMethods));
}
