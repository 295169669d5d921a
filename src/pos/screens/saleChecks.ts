import type { Customer } from '../../customers/records';
import { isValidEmail } from '../../helpers/email';
import { staffOf } from '../receipt';
import type { CurrentReceiptLine, CurrentReceiptLineStep, ReceiptCustomer } from '../sale/records';
import { hasWrongPhone } from '../validation/preparation';

export type SaleError =
  | 'missingSeller'
  | 'missingCureCustomer'
  | 'birthday'
  | 'missingGender'
  | 'missingCureCustomerGenre'
  | 'cureCustomerBirthdayError'
  | 'cureCustomerPhoneError'
  | 'cureCustomerEmailError'
  | 'missingCureCustomerName'
  | 'invalidDiscount'
  | 'belowZero';

interface SaleAtTill {
  readonly lines: readonly CurrentReceiptLine[];
  readonly customer: Omit<ReceiptCustomer, 'phoneCountry'> | null;
  readonly total: number;
  readonly totalBeforeDiscount: number;
}

/** What the salon asks of its sales. */
export interface SaleRules {
  readonly requiresSeller: boolean;
  readonly collectsClientInfo: boolean;
  readonly birthdayIsMandatory: boolean;
  readonly calendarTypes: { get(id: string): string | undefined };
}

type Check = (sale: SaleAtTill, rules: SaleRules) => boolean;

const isPerson = (id: string | null | undefined, { calendarTypes }: SaleRules): boolean =>
  calendarTypes.get(id ?? '') === 'people';

const hasSeller = (sold: CurrentReceiptLine | CurrentReceiptLineStep, rules: SaleRules): boolean =>
  isPerson(sold.seller, rules) ||
  Boolean(sold.sellers?.length) ||
  ('calendars' in sold && staffOf(sold.calendars ?? []).some((id) => isPerson(id, rules)));

const lineHasSeller = (line: CurrentReceiptLine, rules: SaleRules): boolean =>
  line.steps?.length ? line.steps.every((step) => hasSeller(step, rules)) : hasSeller(line, rules);

type Birthday = Customer['birthday'];
const isHalf = (birthday: Birthday): boolean => Boolean(birthday?.day) !== Boolean(birthday?.month);
const isWhole = (birthday: Birthday): boolean => Boolean(birthday?.day && birthday.month);

const someCureCustomer =
  (isWrong: (customer: ReceiptCustomer, was?: ReceiptCustomer | null) => boolean): Check =>
  ({ lines }) =>
    lines.some(
      ({ cureId, cureCustomer, cureCustomerWas }) => cureId && cureCustomer && isWrong(cureCustomer, cureCustomerWas),
    );

/** The checks on the way to the payment; the first that holds is told. */
const CHECKS: Readonly<Record<SaleError, Check>> = {
  missingSeller: ({ lines }, rules) =>
    rules.requiresSeller && lines.some((line) => line.appointmentId === undefined && !lineHasSeller(line, rules)),
  missingCureCustomer: ({ lines, customer }) =>
    !customer && lines.some(({ cureId, cureCustomer }) => cureId && !cureCustomer),
  birthday: ({ customer }, { birthdayIsMandatory }) =>
    isHalf(customer?.birthday) || Boolean(customer?.name && birthdayIsMandatory && !isWhole(customer.birthday)),
  missingGender: ({ customer }, { collectsClientInfo }) =>
    Boolean(customer?.name && !customer.gender && collectsClientInfo),
  missingCureCustomerGenre: (sale, rules) =>
    rules.collectsClientInfo && someCureCustomer(({ gender }) => !gender)(sale, rules),
  cureCustomerBirthdayError: someCureCustomer(({ birthday }) => isHalf(birthday)),
  cureCustomerPhoneError: someCureCustomer(hasWrongPhone),
  cureCustomerEmailError: someCureCustomer(({ email }) => Boolean(email && !isValidEmail(email))),
  missingCureCustomerName: someCureCustomer(({ name }) => !name),
  invalidDiscount: ({ total, totalBeforeDiscount }) => totalBeforeDiscount > 0 && total < 0,
  belowZero: ({ total }) => total < 0,
};

const isSaleError = (name: string): name is SaleError => name in CHECKS;

/** What keeps the sale from being paid, or nothing. */
export const saleError = (sale: SaleAtTill, rules: SaleRules): SaleError | null =>
  Object.keys(CHECKS)
    .filter(isSaleError)
    .find((name) => CHECKS[name](sale, rules)) ?? null;

/**
 * Whether an error stays on the screen after the sale was changed. Any change takes it away, unless the salon asks its
 * customers for more than a name and the sale has such a customer: then it waits for its own cause.
 */
export function errorRemains(error: SaleError, sale: SaleAtTill, rules: SaleRules): boolean {
  if (!rules.collectsClientInfo || !sale.customer?.name) return false;
  if (error === 'invalidDiscount') return sale.totalBeforeDiscount > 0 && sale.total <= 0;
  if (error === 'birthday') return isHalf(sale.customer.birthday);
  return CHECKS[error](sale, rules);
}

const isSet = (value: unknown): boolean => value !== undefined && value !== null;

/** A line that says what is sold. One without a price of its own is given away, but an amount needs one. */
function isSold(line: CurrentReceiptLine): boolean {
  if (line.quantity === 0) return false;
  if (line.serviceId || line.productId || line.giftVoucherId || line.cureId) return line.price !== undefined;
  return Boolean(line.price) && isSet(line.vatRate);
}

export const sellsSomething = (lines: readonly CurrentReceiptLine[]): boolean => lines.some(isSold);

/** The last line waits for what it sells: it is chosen before there is another one. */
export function isReadyForLine(lines: readonly CurrentReceiptLine[]): boolean {
  const last = lines.at(-1);
  return !last || Boolean(last.serviceId || last.productId || last.giftVoucherId || last.cureId || last.price);
}

/** The line is of a kind, and nothing was chosen for it. */
export const awaitsChoice = ({ serviceId, productId, giftVoucherId, cureId, appointmentId }: CurrentReceiptLine) =>
  [serviceId, productId, giftVoucherId, cureId, appointmentId].some((id) => id !== undefined && !id);

interface PaidVisit {
  readonly start?: number;
  readonly paymentMethod?: string | null;
  readonly isPrePayment?: boolean | null;
}

const SEVEN_DAYS = 7 * 24 * 60 * 60 * 1000;

/** A visit that was paid online is cashed from its beginning on, for seven days. */
export function visitCanBeCashed(visits: readonly PaidVisit[], now: number): boolean {
  const [first] = visits;
  if (!first?.paymentMethod || first.isPrePayment) return true;
  const start = Math.min(...visits.flatMap((visit) => visit.start ?? []));
  return !Number.isFinite(start) || (now >= start && now < start + SEVEN_DAYS);
}
