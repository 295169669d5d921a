import type { Service, ServiceStep } from '../../core/business/records';
import { storedPhone } from '../../customers/phone';
import type { Customer } from '../../customers/records';
import { isValidEmail } from '../../helpers/email';
import { isAPhoneNumber } from '../../helpers/phoneNumbers';
import { getDefaultVatRate } from '../../helpers/vatRates';
import { sellersOf, soldPart, stepsPrice } from '../sale/lines';
import type {
  CurrentReceipt,
  CurrentReceiptLine,
  OnlineCharge,
  ReceiptAppointment,
  ReceiptCustomer,
} from '../sale/records';
import { type DiscountedLine, linesWithDiscounts } from '../sale/totals';
import { paidVisits, stepsOf } from '../sale/visits';

const INVALID_PHONE = 'INVALID';

/** Stands in the store of services for a break. */
const PAUSE = 'PAUSE';

interface Services {
  get(id: string): Service | undefined;
}

const numberOf = ({ phone = '', phoneCountry }: ReceiptCustomer): string =>
  phone && phoneCountry ? storedPhone({ phone, country: phoneCountry }) : phone;

/**
 * A typed number in its stored form, when it is one. What stood in the customer's file when he was chosen holds up no
 * sale, whatever is thought of it today.
 */
export function withStoredPhone(customer: ReceiptCustomer, was?: ReceiptCustomer | null): ReceiptCustomer {
  const { phone, phoneCountry, ...others } = customer;
  if (!phone || !phoneCountry) return customer;
  const stored = numberOf(customer);
  const isKnown = Boolean(was) && stored === numberOf(was ?? {});
  return isKnown || isAPhoneNumber({ number: phone, country: phoneCountry })
    ? { ...others, phone: stored }
    : { ...customer, phone: INVALID_PHONE };
}

export const hasWrongPhone = (customer: ReceiptCustomer, was?: ReceiptCustomer | null): boolean =>
  withStoredPhone(customer, was).phone === INVALID_PHONE;

const sharesOf = (parts: readonly (readonly [readonly string[], number])[]): Record<string, number> => {
  const shares: Record<string, number> = {};
  for (const [sellers, part] of parts) {
    for (const seller of sellers) shares[seller] = (shares[seller] ?? 0) + part / sellers.length;
  }
  return shares;
};

const stepDurations = (service: Service | undefined, services: Services): number[] =>
  Object.values<ServiceStep | null>(service?.sequence ?? {}).flatMap((step) =>
    !step || step.serviceId === PAUSE ? [] : [step.duration ?? services.get(step.serviceId)?.duration ?? 0],
  );

function withSharesOfSteps(line: CurrentReceiptLine, services: Services): CurrentReceiptLine {
  const steps = (line.steps ?? []).map((step) => ({ ...step, price: step.price ?? null }));
  const hasPrices = steps.some(({ price }) => price !== null);
  const { price } = line;
  if (!price || (line.calendars && !hasPrices)) return { ...line, steps };
  const { seller: _, sellers: __, ...others } = line;
  if (hasPrices) {
    // A package can pay less than the steps cost.
    const whole = stepsPrice(steps) || price;
    const parts = steps.map((step) => [sellersOf(step), (step.price ?? 0) / whole] as const);
    return { ...others, steps, calendars: sharesOf(parts.filter(([, part]) => part !== 0)) };
  }
  const durations = stepDurations(services.get(line.serviceId ?? ''), services);
  const total = durations.reduce((sum, duration) => sum + duration, 0);
  if (total === 0) return { ...others, steps };
  const parts = steps.map((step, index) => [sellersOf(step), (durations[index] ?? 0) / total] as const);
  return { ...others, steps, calendars: sharesOf(parts) };
}

/** Tells how much of the line each calendar has earned. */
export function withSellerShares(line: CurrentReceiptLine, services: Services): CurrentReceiptLine {
  if (line.steps?.length) return withSharesOfSteps(line, services);
  const { seller, sellers, ...others } = line;
  if (sellers) return { ...others, calendars: sharesOf([[sellers, 1]]) };
  return seller && line.calendars ? others : line;
}

/** The sale at hand as it will be stored. A customer who was named at the till becomes one of the salon's. */
export interface PreparedReceipt extends Omit<CurrentReceipt, 'lines'> {
  readonly lines: readonly CurrentReceiptLine[];
  readonly isNewCustomer: boolean;
  /** The visits that it pays, where they stand. */
  readonly appointment: ReceiptAppointment | null;
  readonly onlineCharge: OnlineCharge | null;
}

export function prepareReceipt(current: CurrentReceipt, services: Services, newCustomerId: string): PreparedReceipt {
  const receipt = soldPart(current);
  const visits = paidVisits(receipt);
  const customer = receipt.customer && withStoredPhone(receipt.customer, receipt.customerWas);
  const isNewCustomer = Boolean(customer?.name && !customer.id && customer.phone !== INVALID_PHONE);
  return {
    ...receipt,
    appointment: stepsOf(visits),
    onlineCharge: visits.find(({ onlineCharge }) => onlineCharge)?.onlineCharge ?? null,
    customer: customer && isNewCustomer ? { ...customer, id: newCustomerId } : customer,
    customerWas: receipt.customerWas && withStoredPhone(receipt.customerWas, receipt.customerWas),
    isNewCustomer,
    lines: receipt.lines.map((line) => withSellerShares({ ...line, price: line.price ?? 0 }, services)),
  };
}

interface Transmission {
  readonly email?: boolean;
  readonly sms?: boolean;
}

/** What keeps the receipt from its customer, or nothing. */
export function receiptCustomerError(
  { customer }: Pick<PreparedReceipt, 'customer'>,
  { email, sms }: Transmission,
): string | undefined {
  if (customer?.phone === INVALID_PHONE) return 'phoneNumber/invalid';
  if (sms && !customer?.phone) return 'phoneNumber/missing';
  if (customer?.email && !isValidEmail(customer.email)) return 'email/invalid';
  if (email && !customer?.email) return 'email/missing';
  return customer?.id && !customer.name ? 'name/missing' : undefined;
}

/** Who receives a package, with the number in its stored form. */
const storedCureCustomer = ({ phoneCountry, ...customer }: ReceiptCustomer): Customer => ({
  ...customer,
  ...(customer.phone && { phone: numberOf({ ...customer, phoneCountry }) }),
});

export interface SoldLine extends Omit<DiscountedLine, 'cureCustomer' | 'cureCustomerWas'> {
  readonly cureCustomer?: Customer | null;
  readonly cureCustomerWas?: Customer | null;
  readonly title: string;
  readonly vatRate: number;
  readonly emittedGiftVouchersId?: readonly string[];
  readonly purchasePrices?: Readonly<Record<string, { readonly quantity: number; readonly price?: number }>>;
}

/** The lines after discounts, with a title and a rate each. */
export const soldLines = (receipt: PreparedReceipt, countryCode: string): readonly SoldLine[] =>
  linesWithDiscounts(receipt).map((line) => ({
    ...line,
    title: line.title || 'Divers',
    quantity: line.quantity ?? 1,
    vatRate: line.vatRate ?? getDefaultVatRate(countryCode),
    unitPrice: line.price / (line.quantity || 1),
    cureCustomer: line.cureCustomer && storedCureCustomer(line.cureCustomer),
    cureCustomerWas: line.cureCustomerWas && storedCureCustomer(line.cureCustomerWas),
  }));
