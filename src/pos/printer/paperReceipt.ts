import { DateTime } from 'luxon';
import type { Business, BusinessSettings, LegalData } from '../../core/business/records';
import {
  CANCELLATION_RECEIPT_STATUS,
  CREDIT_CARD_PAIEMENT_METHOD,
  PERCENT_DISCOUNT_TYPE,
  RECEIPT_TYPES,
  type ReceiptType,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
} from '../../core/vocabulary';
import { FALLBACK_TIME_ZONE, formatDate } from '../../helpers/dates';
import { formatPhoneNumber } from '../../helpers/phoneNumbers';
import { formatPrice } from '../../helpers/prices';
import { formatVATRate } from '../../helpers/vatRates';
import type { Translate } from '../../i18n/translation';
import { customerLoyaltyIsValid, type LoyaltyRules } from '../../vouchers/loyalty';
import {
  type LineDiscount,
  paymentMethodName,
  placeOfChange,
  type ReceiptDiscount,
  receiptTaxes,
  type StoredReceipt,
  type StoredReceiptLine,
} from '../receipt';
import {
  alignRight,
  cutTo,
  fitColumns,
  PAYMENT_NAME_MAX_LENGTH,
  RECEIPT_LINE,
  RECEIPT_LINE_LENGTH,
  spaceBetween,
} from '../ticketLines';

/** A receipt as it is printed: a sale, a cancellation, a duplicate of one of them, or a quotation. */
export interface PrintedReceipt extends Partial<Omit<StoredReceipt, 'lines'>> {
  readonly lines: readonly StoredReceiptLine[];
  readonly isQuotation?: boolean;
  readonly isDuplicate?: boolean;
  readonly duplicateDate?: DateTime;
  /** When the sale was made. */
  readonly date?: DateTime;
}

type SalonOnPaper = Pick<
  Business,
  | 'name'
  | 'corporateName'
  | 'address'
  | 'phoneNumber'
  | 'VATCode'
  | 'NAFCode'
  | 'siretNumber'
  | 'taxId'
  | 'timeZone'
  | 'legalVersions'
> & { readonly settings?: BusinessSettings };

interface Named<Entry> {
  get(id: string): Entry | undefined;
}

export interface PaperReceiptRequest {
  readonly receipt: PrintedReceipt;
  readonly business: SalonOnPaper;
  /** Deleted ones included. */
  readonly loyaltyPrograms: Named<LoyaltyRules>;
  readonly customPaymentMethods: Named<{ readonly name?: string | null; readonly customNameEFSTA?: string | null }>;
  /** In the language of the salon. */
  readonly translate: Translate;
  readonly countryCode?: string;
  readonly receiptType?: ReceiptType;
  readonly isHidingReceiptDeletion?: boolean;
}

/** The four parts in which a ticket goes to the printer. */
export interface PaperReceipt {
  readonly name: string;
  readonly receipt: string;
  readonly total: string;
  readonly subtotal: string;
}

const EMPTY_LINE = ' ';

const priceText = (amount: number | null | undefined): string => formatPrice(amount, false, true);
const sumOf = <Item>(items: readonly Item[], amount: (item: Item) => number): number =>
  items.reduce((sum, item) => sum + amount(item), 0);
const fullPrice = ({ priceBeforeDiscount, price }: StoredReceiptLine): number => priceBeforeDiscount || price || 0;
const written = (lines: readonly (string | null | undefined | false)[]): string => lines.filter(Boolean).join('\n');

function legalDataOf({ legalVersion }: PrintedReceipt, business: SalonOnPaper, countryCode: string): LegalData {
  const { name, corporateName, phoneNumber, address, VATCode, NAFCode, siretNumber, taxId, settings } = business;
  const current: LegalData =
    countryCode === 'DE'
      ? { name, corporateName, phoneNumber, address, VATCode: taxId, businessVatRate: settings?.pos?.defaultVatRate }
      : { name, corporateName, phoneNumber, address, VATCode, NAFCode, siretNumber };
  return (
    Object.entries(business.legalVersions ?? {}).find(([key]) => key === String(legalVersion || 0))?.[1] ?? current
  );
}

const withoutSpaces = (text: string | null | undefined): string => (text ?? '').replace(/\s/g, '');

const GERMAN_VAT_CODES: Readonly<Record<string, string>> = { 0: 'A', 0.19: 'B', 0.07: 'C' };

/** The single discount that counts for the whole receipt, as people read it. */
function discountLabel(discounts: readonly ReceiptDiscount[]): string | undefined {
  const [discount, ...others] = discounts;
  if (!discount || discount.lines || others.length > 0) return undefined;
  return discount.type === PERCENT_DISCOUNT_TYPE ? `${discount.value ?? 0}%` : priceText(discount.value);
}

/** The articles, each in one line, and what was taken off a single one in the line below. */
export function formattedReceiptLines(
  { lines, discounts, status }: Pick<PrintedReceipt, 'lines' | 'discounts' | 'status'>,
  translate: Translate,
  countryCode = 'FR',
): string[] {
  const lineDiscounts = discounts?.find((discount) => discount.lines)?.lines ?? {};
  const rates = receiptTaxes({ lines }).map(({ rate }) => rate);
  const codeOf = (rate: number) =>
    countryCode === 'DE' ? (GERMAN_VAT_CODES[rate] ?? 'D') : String(rates.indexOf(rate) + 1);
  const quantityOf = ({ quantity }: StoredReceiptLine) => String(quantity || 1);
  const unitText = (line: StoredReceiptLine) => priceText(fullPrice(line) / (line.quantity || 1) || line.unitPrice);
  const widest = (text: (line: StoredReceiptLine) => string) => Math.max(...lines.map((line) => text(line).length), 0);

  const hasUnitPrices = lines.some(({ quantity }) => quantity !== 1);
  const quantityWidth = widest(quantityOf);
  const priceWidth = widest((line) => priceText(fullPrice(line)));
  const unitWidth = hasUnitPrices ? widest(unitText) : 0;
  const titleWidth = RECEIPT_LINE_LENGTH - quantityWidth - priceWidth - 4 - (hasUnitPrices ? unitWidth + 1 : 0);

  const row = (title: string, quantity: string, unitPrice: string, price: string) =>
    [
      cutTo(title, titleWidth),
      alignRight(quantity, quantityWidth + 2),
      ...(hasUnitPrices ? [alignRight(unitPrice, unitWidth)] : []),
      alignRight(price, priceWidth),
    ].join(' ');
  const titleOf = ({ isDeliveryFees, title, price }: StoredReceiptLine) => {
    if (!isDeliveryFees) return title;
    return status === CANCELLATION_RECEIPT_STATUS && price >= 0
      ? translate('onlineShop/clickAndShop/regularized_delivery_fees_label')
      : translate('onlineShop/clickAndShop/delivery_fees_receipt_label');
  };
  const discountRow = (line: StoredReceiptLine, { type, value, skip }: LineDiscount) => {
    if (skip || !value) return [];
    const isPercent = type === PERCENT_DISCOUNT_TYPE;
    const amount = isPercent ? fullPrice(line) - line.price : value * Math.sign(fullPrice(line));
    const label = `${translate('pos/receipt/discount')} ${isPercent ? `${value}%` : priceText(value)}`;
    return [row(label, '', '', priceText(-amount))];
  };

  const price = translate('pos/receipt/price');
  const header = [
    translate('pos/nav/vat'),
    translate('pos/nav/quantity'),
    ...(hasUnitPrices ? [translate('pos/nav/unitPrice'), `   ${price}`] : [alignRight(price, priceWidth)]),
  ].join(' ');
  return [
    spaceBetween(translate('pos/receipt/name'), header),
    RECEIPT_LINE,
    ...lines.flatMap((line, index) => [
      row(titleOf(line), `${codeOf(line.vatRate)} ${quantityOf(line)}`, unitText(line), priceText(fullPrice(line))),
      ...discountRow(line, lineDiscounts[index] ?? {}),
    ]),
  ];
}

function vatTable({ lines }: PrintedReceipt, translate: Translate, countryCode: string): string[] {
  const taxes = receiptTaxes({ lines });
  const header = [
    translate('pos/receipt/rate'),
    translate('pos/nav/total/dutyFree'),
    translate('pos/nav/vat'),
    translate('pos/nav/taxIncludes'),
  ];
  const rowsWith = (text: (amount: number) => string) => {
    const row = (label: string, vatExcluded: number, vatTotal: number) => [
      label,
      ...[vatExcluded, vatTotal, vatExcluded + vatTotal].map(text),
    ];
    return [
      ...taxes.map(({ rate, vatExcluded, vatTotal }, index) =>
        row(`${countryCode === 'DE' ? '' : `${index + 1} `}${formatVATRate(rate)}`, vatExcluded, vatTotal),
      ),
      row(
        translate('pos/receipt/getTotal'),
        sumOf(taxes, ({ vatExcluded }) => vatExcluded),
        sumOf(taxes, ({ vatTotal }) => vatTotal),
      ),
    ];
  };
  const isParted = (rows: readonly (readonly string[])[]): boolean =>
    sumOf(header, (title) => Math.max(title.length, ...rows.map((row) => row[header.indexOf(title)]?.length ?? 0))) <=
    RECEIPT_LINE_LENGTH - header.length;
  // Large amounts would touch each other, and read as one: they give up their currency, then the gaps between thousands.
  const plain = (amount: number): string => formatPrice(amount, true, true);
  const tables = [priceText, plain, (amount: number) => plain(amount).replace(/\s/g, '')].map(rowsWith);
  return fitColumns(header, tables.find(isParted) ?? tables.at(-1) ?? []);
}

const paymentLine = (name: string, amount: number | null | undefined): string =>
  spaceBetween(
    name.length > PAYMENT_NAME_MAX_LENGTH ? `${name.slice(0, PAYMENT_NAME_MAX_LENGTH)}…` : name,
    priceText(amount),
  );

function paymentLines({ receipt, customPaymentMethods, translate }: PaperReceiptRequest): string[] {
  const { tip, changeGiven, receiptAdditionnalData } = receipt;
  const payments = receipt.paymentMethods ?? [];
  const nameOf = (method: string) =>
    paymentMethodName(
      method === STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD ? CREDIT_CARD_PAIEMENT_METHOD : method,
      customPaymentMethods,
      translate,
    );
  const tipped = payments.findIndex(
    ({ method, amount }) => tip && method === tip.paymentMethod && amount >= tip.amount,
  );
  const changed = changeGiven ? placeOfChange(payments, customPaymentMethods) : -1;
  const paid = payments.flatMap(({ method, amount }, index) => {
    const own = amount - (index === tipped ? (tip?.amount ?? 0) : 0);
    return own === 0 ? [] : [paymentLine(nameOf(method), own + (index === changed ? (changeGiven ?? 0) : 0))];
  });
  const unpaid = receiptAdditionnalData?.totalUnpaid
    ? receiptAdditionnalData.deferredPayment?.paymentMethod
    : undefined;
  const lines = [...paid, ...(unpaid?.method ? [paymentLine(nameOf(unpaid.method), unpaid.amount)] : [])];
  if (lines.length === 0) return [];
  return [
    EMPTY_LINE,
    ...lines,
    ...(changeGiven ? [spaceBetween(translate('pos/receipt/changeGiven'), priceText(changeGiven))] : []),
    ...(tip?.amount ? [spaceBetween(translate('pos/receipt/tip'), priceText(tip.amount))] : []),
  ];
}

function loyaltyLines({ receipt, loyaltyPrograms, translate }: PaperReceiptRequest, date: DateTime): string[] {
  const loyalty = receipt.customer?.loyalty;
  if (!loyalty) return [];
  const balances = Object.entries(loyalty).flatMap(([id, balance]) => {
    const program = loyaltyPrograms.get(id);
    if (!program || balance.deletedAt || !customerLoyaltyIsValid(program, balance, date)) return [];
    const points = translate('pos/nav/receipt/points', { points: balance.points ?? 0 });
    const amount = balance.amount ? translate('pos/nav/receipt/balance', { amount: priceText(balance.amount) }) : '';
    const value = [points, amount].filter(Boolean).join(' ');
    const name = program.name ?? '';
    const room = RECEIPT_LINE_LENGTH - value.length - 1;
    return [spaceBetween(name.length > room ? cutTo(name, room) : name, value)];
  });
  return [EMPTY_LINE, ...balances];
}

const SHOWN_OF_SIGNATURE = [2, 6, 12, 18];

function legalFooterLines({ receipt, translate, receiptType }: PaperReceiptRequest): string[] {
  if (receipt.isQuotation) return [];
  const { signature, certificate, appVersion, lines } = receipt;
  return [
    EMPTY_LINE,
    spaceBetween(
      translate('pos/receipt/type'),
      receiptType === RECEIPT_TYPES.CANCEL
        ? translate('pos/receipt/receiptCancellation')
        : translate('pos/nav/receipt/sale'),
    ),
    ...(certificate ? [spaceBetween(translate('pos/receipt/certificate'), `(NF525) B ${certificate}`)] : []),
    ...(signature
      ? [
          spaceBetween(
            translate('pos/receipt/signature'),
            SHOWN_OF_SIGNATURE.map((place) => signature.charAt(place)).join(''),
          ),
        ]
      : []),
    spaceBetween(translate('pos/receipt/editor'), 'Brivane'),
    spaceBetween(translate('pos/receipt/appVersion'), appVersion),
    spaceBetween(translate('pos/receipt/linesLength'), String(lines.length)),
  ];
}

function countryFooterLines(request: PaperReceiptRequest): string[] {
  const { countryCode = 'FR', isHidingReceiptDeletion, receipt } = request;
  if (countryCode === 'FR') return legalFooterLines(request);
  if (countryCode === 'BE') return isHidingReceiptDeletion ? legalFooterLines(request) : [];
  const fiscal = countryCode === 'DE' ? receipt.receiptAdditionnalData?.de : undefined;
  if (!fiscal) return [];
  return [
    EMPTY_LINE,
    `TID: ${fiscal.transactionId ?? ''}`,
    ...Object.values(fiscal.toDisplayOnReceipt ?? {}).map(({ Label, Name, Value }) =>
      [Label, Name, Value].filter((part) => part !== undefined && part !== null).join(' '),
    ),
  ];
}

/** The head of a ticket: where, when, and which one it is. */
function headLines(
  request: PaperReceiptRequest,
  legal: LegalData,
  dateText: (date: DateTime) => string,
  date: DateTime,
) {
  const { receipt, translate, countryCode = 'FR', receiptType = RECEIPT_TYPES.SOLD } = request;
  const { address } = legal;
  const isGerman = countryCode === 'DE';
  const number = receipt.receiptAdditionnalData?.de?.transactionId ?? receipt.number;
  const identifier = (label: string, value?: string | null) => value && spaceBetween(label, value);
  return [
    address?.street,
    [address?.postalCode, address?.locality, address?.country || (countryCode === 'FR' && 'France')]
      .filter(Boolean)
      .join(' '),
    formatPhoneNumber({ number: legal.phoneNumber, format: 'NATIONAL' }),
    isGerman &&
      spaceBetween(legal.businessVatRate === 0 ? '' : withoutSpaces(legal.VATCode), withoutSpaces(legal.siretNumber)),
    EMPTY_LINE,
    spaceBetween(translate('pos/receipt/date'), dateText(date)),
    !isGerman && identifier('Siret', legal.siretNumber),
    !isGerman && identifier('Code NAF', legal.NAFCode),
    !isGerman && identifier('N° TVA', legal.VATCode),
    !receipt.isQuotation &&
      countryCode !== 'BE' &&
      spaceBetween(translate('pos/receipt/ticket'), `${receipt.sequence}-${number}`),
    spaceBetween(
      receiptType === RECEIPT_TYPES.CANCEL
        ? translate('pos/receipt/receiptCancellation')
        : translate('pos/receipt/sold'),
      EMPTY_LINE,
    ),
    ...(receipt.isDuplicate
      ? [
          spaceBetween(translate('pos/receipt/duplicate'), String(receipt.duplicateNumber ?? 1)),
          receipt.duplicateDate && spaceBetween(translate('pos/receipt/printing'), dateText(receipt.duplicateDate)),
        ]
      : []),
    EMPTY_LINE,
  ];
}

/** The text of a ticket, in lines of the printer's width. */
export function paperReceipt(request: PaperReceiptRequest): PaperReceipt {
  const { receipt, business, translate, countryCode = 'FR' } = request;
  const { lines } = receipt;
  const zone = business.timeZone || FALLBACK_TIME_ZONE;
  const date = receipt.date ?? DateTime.fromMillis(receipt.requestedAt ?? Date.now());
  const dateText = (moment: DateTime) =>
    formatDate(moment.setZone(zone), 'receiptDateTime', countryCode === 'DE' ? 'de' : 'fr');
  const legal = legalDataOf(receipt, business, countryCode);

  const total = sumOf(lines, ({ price }) => price);
  const subtotal = sumOf(lines, fullPrice);
  const label = [translate('pos/receipt/discount'), discountLabel(receipt.discounts ?? [])].filter(Boolean).join(' ');
  const unpaid = receipt.receiptAdditionnalData?.totalUnpaid;
  return {
    name: written([receipt.isQuotation && translate('pos/receipt/titleQuotation'), EMPTY_LINE, legal.name]),
    receipt: written([
      ...headLines(request, legal, dateText, date),
      ...formattedReceiptLines(receipt, translate, countryCode),
      RECEIPT_LINE,
      ...(subtotal === total
        ? []
        : [
            spaceBetween(translate('pos/receipt/subtotal'), priceText(subtotal)),
            spaceBetween(label, priceText(total - subtotal)),
            RECEIPT_LINE,
          ]),
    ]),
    total: written([
      spaceBetween(translate('pos/receipt/getTotal'), priceText(total)),
      Boolean(unpaid) && spaceBetween(translate('pos/receipt/totalUnpaid'), priceText(unpaid)),
    ]),
    subtotal: [
      '',
      ...vatTable(receipt, translate, countryCode),
      ...paymentLines(request),
      ...loyaltyLines(request, date),
      ...countryFooterLines(request),
      '',
      translate('pos/receipt/thanks'),
      '',
    ].join('\n'),
  };
}
