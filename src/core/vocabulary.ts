import {
  PERIOD_TYPE_CUSTOM_DATE,
  PERIOD_TYPE_DAY,
  PERIOD_TYPE_MONTH,
  PERIOD_TYPE_WEEK,
  PERIOD_TYPE_YEAR,
} from '../helpers/periods';

// Nearly all of these values stand in stored records: none may change.

export { ACCOUNTING_PERIOD_FORMATS, ACCOUNTING_PERIOD_UNITS } from '../helpers/periods';
export { DEFAULT_VAT_RATES } from '../helpers/vatRates';

export const CASH_PAIEMENT_METHOD = 'cash';
/** A card that was not read by the connected terminal. */
export const CREDIT_CARD_PAIEMENT_METHOD = 'creditCard';
export const STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD = 'stripeTPECreditCard';
export const ONLINE_PAIEMENT_METHOD = 'online';
export const GIFT_VOUCHER_PAIEMENT_METHOD = 'giftVoucher';
export const CHEQUE_PAIEMENT_METHOD = 'cheque';
export const OTHER_PAIEMENT_METHOD = 'other';
export const CURE_PAIEMENT_METHOD = 'cure';
/** Stands on a stored receipt for all instalments together. */
export const DEFERRED_PAYMENT_METHOD = 'deferredPayment';

/** In the order in which they are offered. */
export const PAYMENT_METHODS = [
  CASH_PAIEMENT_METHOD,
  CREDIT_CARD_PAIEMENT_METHOD,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
  ONLINE_PAIEMENT_METHOD,
  GIFT_VOUCHER_PAIEMENT_METHOD,
  CHEQUE_PAIEMENT_METHOD,
  OTHER_PAIEMENT_METHOD,
  CURE_PAIEMENT_METHOD,
  DEFERRED_PAYMENT_METHOD,
] as const;

export type BuiltInPaymentMethod = (typeof PAYMENT_METHODS)[number];

/** A receipt without status counts as paid. */
export const PAID_RECEIPT_STATUS = 'paid';
export const CANCELLED_RECEIPT_STATUS = 'cancelled';
/** The receipt that cancels another one. */
export const CANCELLATION_RECEIPT_STATUS = 'cancellation';

export type ReceiptStatus =
  typeof PAID_RECEIPT_STATUS | typeof CANCELLED_RECEIPT_STATUS | typeof CANCELLATION_RECEIPT_STATUS;

export const PERCENT_DISCOUNT_TYPE = 'percent';
export const AMOUNT_DISCOUNT_TYPE = 'amount';

export type DiscountType = typeof PERCENT_DISCOUNT_TYPE | typeof AMOUNT_DISCOUNT_TYPE;

/** What a line sells, named by the key that holds it. */
export const REVENUE_TYPE_SERVICE = 'serviceId';
export const REVENUE_TYPE_PRODUCT = 'productId';
export const REVENUE_TYPE_GIFT_VOUCHER = 'giftVoucherId';
export const REVENUE_TYPE_CURE = 'cureId';
export const REVENUE_TYPE_OTHER = 'other';

export const REVENUE_TYPES = [
  REVENUE_TYPE_SERVICE,
  REVENUE_TYPE_PRODUCT,
  REVENUE_TYPE_GIFT_VOUCHER,
  REVENUE_TYPE_OTHER,
  REVENUE_TYPE_CURE,
] as const;

export type RevenueType = (typeof REVENUE_TYPES)[number];

/** Vouchers and packages are revenue only when they are used. */
export const IMMEDIATE_REVENUE_TYPES = [REVENUE_TYPE_SERVICE, REVENUE_TYPE_PRODUCT, REVENUE_TYPE_OTHER] as const;

/** The same kinds as the accounting statistics name them. */
export const REVENUE_TYPE_ELASTIC_SERVICE = 'SERVICE';
export const REVENUE_TYPE_ELASTIC_PRODUCT = 'PRODUCT';
export const REVENUE_TYPE_ELASTIC_GIFT_VOUCHER = 'GIFT_VOUCHER';
export const REVENUE_TYPE_ELASTIC_CURE = 'CURE';
export const REVENUE_TYPE_ELASTIC_OTHER = 'other';

export const OPENING_PERIOD_OPERATION = 'opening';
export const DEPOSIT_PERIOD_OPERATION = 'deposit';
export const WITHDRAWAL_PERIOD_OPERATION = 'withdrawal';
export const EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION = 'exceptionalWithdrawal';
export const VALIDATION_PERIOD_OPERATION = 'validation';
export const ADJUSTMENT_PERIOD_OPERATION = 'adjustment';

export type PeriodOperationType =
  | typeof OPENING_PERIOD_OPERATION
  | typeof DEPOSIT_PERIOD_OPERATION
  | typeof WITHDRAWAL_PERIOD_OPERATION
  | typeof EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION
  | typeof VALIDATION_PERIOD_OPERATION
  | typeof ADJUSTMENT_PERIOD_OPERATION;

/** Why a period must be opened before the next receipt. */
export const CLOSED_PERIOD_CONTEXT = 'closed';
export const OUTDATED_PERIOD_CONTEXT = 'outdated';

export type PeriodContext = typeof CLOSED_PERIOD_CONTEXT | typeof OUTDATED_PERIOD_CONTEXT;

/** Statuses of a payment in instalments, and of each instalment. The last three tell how soon it is due. */
export const PAID = 'paid';
export const UNPAID = 'unpaid';
export const CANCELLED = 'cancelled';
/** Also the mode in which the cancellation form gives money back. */
export const REFUND = 'refund';
export const OUTDATED = 'outdated';
export const CASH_IN = 'cashIn';
export const COMING = 'coming';

/** The mode in which the cancellation form corrects a sale. */
export const REGULARIZE = 'regularize';

export const RECEIPT_CANCELLATION_RETURN_MOTIVE = 'return';
export const RECEIPT_CANCELLATION_ERROR_MOTIVE = 'error';
export const RECEIPT_CANCELLATION_CANCELLATION_MOTIVE = 'cancellation';
export const RECEIPT_CANCELLATION_PAYMENT_METHOD_ERROR_MOTIVE = 'paymentMethod';
export const RECEIPT_CANCELLATION_OTHER_MOTIVE = 'other';

/** What a printed receipt is. */
export const RECEIPT_TYPES = { SOLD: 'sold', CANCEL: 'cancel' } as const;

export type ReceiptType = (typeof RECEIPT_TYPES)[keyof typeof RECEIPT_TYPES];

export const NO_INTERNET_ERROR = 'NO_INTERNET_ERROR';
/** Where an error of the German fiscal service comes from. */
export const EFR = 'EFR';
/** After this one the receipt is stored all the same. */
export const EFR_ERRORS = { TSE_ERROR: '#TSE_ERROR' } as const;

/** Into which units the figures of a period are broken down. */
export const ACCOUNTING_PERIOD_SUBUNITS = {
  byDay: 'hour',
  byCustomDate: 'day',
  byWeek: 'day',
  byMonth: 'day',
  byYear: 'month',
} as const;

export const ACCOUNING_PERIOD_UNITS_ORDER = [
  PERIOD_TYPE_DAY,
  PERIOD_TYPE_CUSTOM_DATE,
  PERIOD_TYPE_WEEK,
  PERIOD_TYPE_MONTH,
  PERIOD_TYPE_YEAR,
] as const;
