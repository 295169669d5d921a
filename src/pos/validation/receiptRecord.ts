import { DateTime } from 'luxon';
import { currentUserId, currentUserName } from '../../auth/state';
import { businessAllCustomPaymentMethods } from '../../catalogue/paymentMethods/state';
import { businessOrderedPeopleCalendars } from '../../core/business/calendars';
import { businessLegalVersion, getBusinessSettings } from '../../core/business/selectors';
import { deviceInfo } from '../../core/deviceInformation';
import { env } from '../../core/environment';
import type { State } from '../../core/store/state';
import type { CustomerLoyalty } from '../../customers/records';
import { formatDate } from '../../helpers/dates';
import {
  type AppliedLoyalty,
  addVatTotals,
  type ReceiptDiscount,
  type ReceiptPayment,
  type StoredReceipt,
  type Tip,
} from '../receipt';
import type { Validation } from '../sale/actions';
import type { SaleVisit } from '../sale/records';
import { getAskedForTip } from '../sale/selectors';
import { getOwnerCalendar, splitTip } from '../tips';
import { profileOf } from './consequences/customer';
import type { SaleAtHand } from './consequences/sale';
import type { SoldLine } from './preparation';
import { settlePayments } from './settlement';

interface Place {
  readonly sequence: number;
  readonly number: number;
}

/** What every signed record of the register begins with: who made it, when, and with what. */
export const signedRecordStart = (state: State, at: number) => ({
  appName: 'Brivane',
  appVersion: deviceInfo.version,
  userId: currentUserId(state),
  legalVersion: businessLegalVersion(state) || null,
  requestedAt: at,
  createdAt: at,
  gdhTimestamp: formatDate(DateTime.fromMillis(at), 'digitsSecond'),
});

/** Where the ticket is corrected, its visits leave with their lines. */
function storedLine({ appointmentId: _, visit, cureCustomerWas: __, ...line }: SoldLine, visits: readonly SaleVisit[]) {
  const found = visits.find(({ id }) => id === visit);
  return found ? { ...line, visit: Object.keys(found.appointment).join() } : line;
}

/** How a discount was edited is forgotten. */
const storedDiscount = ({ handSet: _, reward, ...discount }: ReceiptDiscount): ReceiptDiscount => {
  if (!reward) return discount;
  const { applicableValue: __, ...kept } = reward;
  return { ...discount, reward: kept };
};

const storedCards = (cards: SaleAtHand['loyalty']) =>
  cards
    ? Object.fromEntries(
        Object.entries(cards).map(([id, { __renew: _, ...card }]): [string, CustomerLoyalty] => [id, card]),
      )
    : undefined;

const customerCopy = ({ receipt, loyalty }: SaleAtHand): StoredReceipt['customer'] => {
  if (!receipt.customer) return null;
  const { birthday: _, ...customer } = profileOf(receipt.customer);
  return { ...customer, loyalty: storedCards(loyalty) };
};

function tipOf(
  { tipAmount, tipCalendars, tipPaymentMethod }: Validation,
  { state, lines, at }: SaleAtHand,
): Tip | null {
  if (!tipAmount) return null;
  const [calendar, ...others] = tipCalendars ?? [];
  const people = new Set(businessOrderedPeopleCalendars(state)?.keys());
  return {
    amount: tipAmount,
    calendars: calendar && others.length === 0 ? { [calendar]: tipAmount } : splitTip(tipAmount, lines, people),
    paymentMethod: tipPaymentMethod ?? null,
    ownerCalendar: getOwnerCalendar(getBusinessSettings(state)?.pos?.datevSettings, at) ?? null,
  };
}

const transmissionOf = ({ print, email, sms }: Validation): StoredReceipt['transmission'] => {
  if (print) return 'print';
  if (email) return 'email';
  return sms ? 'sms' : null;
};

/** The payments that readers took for this sale. */
function cardPayments(payments: readonly ReceiptPayment[]): Pick<StoredReceipt, 'paymentIntentIds'> {
  const paymentIntentIds = payments.flatMap(({ paymentIntentId }) => paymentIntentId || []);
  return paymentIntentIds.length > 0 ? { paymentIntentIds } : {};
}

interface Asked {
  readonly appliedLoyalty: Readonly<Record<string, AppliedLoyalty>> | null;
  readonly customerGender?: string | null;
}

/** The sale as its period keeps it, still without a signature. */
export function buildReceiptRecord(sale: SaleAtHand, place: Place, { appliedLoyalty, customerGender }: Asked) {
  const { state, at, request, receipt, lines, deferredPaymentId } = sale;
  const total = lines.reduce((sum, { price }) => sum + price, 0);
  const orderId = {
    ...(receipt.clickAndCollectOrder && {
      isClickAndCollect: true,
      clickAndCollectOrderId: receipt.clickAndCollectOrder.orderId,
    }),
    ...(receipt.clickAndShopOrder && { isClickAndShop: true, clickAndShopOrderId: receipt.clickAndShopOrder.orderId }),
  };
  const tip = tipOf(request, sale);
  const record: StoredReceipt = {
    ...place,
    ...signedRecordStart(state, at),
    userName: currentUserName(state) ?? null,
    operationType: 'VENTE',
    lines: lines.map((line) => storedLine(line, receipt.visits)),
    linesCount: lines.length,
    customer: customerCopy(sale),
    customerGender: customerGender ?? null,
    appointment: receipt.appointment,
    discounts: receipt.discounts?.length ? receipt.discounts.map(storedDiscount) : null,
    seller: receipt.seller ?? null,
    appliedLoyalty,
    askedForTip: getAskedForTip(state),
    ...(request.fromFees && { fromFees: true }),
    ...orderId,
    ...settlePayments(
      receipt.paymentMethods,
      { total, tip: request.tipAmount ?? 0, deferredPaymentId },
      businessAllCustomPaymentMethods(state),
    ),
    ...cardPayments(receipt.paymentMethods),
    transmission: transmissionOf(request),
    issuer: 'pro-app-web',
    certificate: env.certificate?.web?.number || null,
    ...(tip && { tip }),
  };
  return addVatTotals(record);
}
