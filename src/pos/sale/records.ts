import type { Customer } from '../../customers/records';
import type { Country } from '../../helpers/countries';
import type { ClickAndCollectOrder } from '../../onlineShop/orders/records';
import type { ReceiptDiscount, ReceiptLineFields, ReceiptLineStep, ReceiptPayment } from '../receipt';

type Keyed<Entry> = Readonly<Record<string, Entry>>;

/** The customer of a sale at hand, with the country of the phone number. */
export interface ReceiptCustomer extends Omit<Customer, 'phoneCountry'> {
  readonly phoneCountry?: Country | null;
}

export interface CurrentReceiptLineStep extends ReceiptLineStep {
  /** Only while the line counts no piece: the price to come back to. */
  readonly unitPrice?: number | null;
}

/** The calendars of each entry of an appointment. */
export type ReceiptAppointment = Keyed<readonly string[]>;

/** A visit that comes to the till, with what its customer's card has to do with the sale. */
export interface ChosenVisit {
  /** Its calendars as they were then: the agenda knows where it stands now. */
  readonly appointment: ReceiptAppointment;
  /** Whose it is, if that is known. */
  readonly customerId?: string | null;
  readonly onlineCharge?: OnlineCharge | null;
  readonly userPaysFees?: boolean | null;
  /** What readers took for it before it had a receipt. */
  readonly paymentIntentIds?: readonly string[];
}

export interface SaleVisit extends ChosenVisit {
  /** The name by which lines tell that they are of this visit. */
  readonly id: string;
  /** The sale began with it: any service pays it that is of no other visit. */
  readonly isOwn?: boolean;
}

/** A price stands exact, also in parts of a cent, so that a changed quantity can be changed back. */
export interface CurrentReceiptLine extends Omit<ReceiptLineFields, 'cureCustomer'> {
  /** For whom a package is bought, when that isn't the customer of the sale. */
  readonly cureCustomer?: ReceiptCustomer | null;
  /** As she was when she was chosen: what differs since was typed for this sale. */
  readonly cureCustomerWas?: ReceiptCustomer | null;
  /** Null on a line for which an appointment is still to be chosen. */
  readonly appointmentId?: null;
  readonly steps?: readonly CurrentReceiptLineStep[] | null;
}

/** What a customer's card has paid online for the visit of a sale. */
export interface OnlineCharge {
  readonly id: string;
  /** What is left of it, without fees that the customer bore. */
  readonly amount: number;
  readonly fee: number;
  /** Of a deposit: whether it was a part of the price or all of it. */
  readonly depositType?: string | null;
}

/** A sale that is being put together. */
export interface CurrentReceipt {
  readonly customer: ReceiptCustomer | null;
  /** The customer as he was when he was chosen: what differs since was changed for this sale. */
  readonly customerWas?: ReceiptCustomer | null;
  /** It can be chosen before there is a number, and a customer. */
  readonly phoneCountry?: Country | null;
  /** All that came to the till for this sale. `paidVisits` tells which of them it pays. */
  readonly visits: readonly SaleVisit[];
  readonly lines: readonly CurrentReceiptLine[];
  readonly paymentMethods: readonly ReceiptPayment[];
  /** What the sale cost when the payment form was left. */
  readonly interruptedTotal?: number;
  /** Payments that the user took off by hand. */
  readonly removedPaymentMethods: readonly ReceiptPayment[];
  readonly discounts?: readonly ReceiptDiscount[] | null;
  /** The card terminal asked the customer for a tip. */
  readonly askedForTip: boolean;
  readonly seller?: string | null;
  /** It was parked because somebody left the till or another sale took its place, and comes back by itself. */
  readonly wasLeft?: true;
  /** The name under which the device keeps a sale in which a card was read. */
  readonly keptId?: string;
  /** What the last attempt to validate has found. */
  readonly error?: string;
  readonly hideCuresWarning?: boolean;
  /** The online order that is handed over. */
  readonly clickAndCollectOrder?: ClickAndCollectOrder;
  readonly clickAndShopOrder?: ClickAndCollectOrder;
}

/** On which lines a package is used, by their positions. */
export type CureLines = Keyed<{ readonly quantity: number; readonly willBeThelastUse?: boolean }>;

/** A package of prepaid visits that can pay lines of the sale. */
export interface ApplicableCure {
  readonly id: string;
  readonly modelId?: string | null;
  readonly cureName?: string | null;
  /** Visits used on this sale. */
  readonly quantity: number;
  readonly unitPrice: number;
  readonly lastVisitPrice: number;
  /** Visits used, by service. */
  readonly services: Keyed<number>;
  readonly lines: CureLines;
  /** Sold on this same sale. */
  readonly isNew?: boolean | null;
  readonly originalQuantity?: number | null;
  readonly remainingAmount?: number | null;
  readonly price?: number | null;
}
