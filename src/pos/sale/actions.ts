import type { Absent } from '../../calendar/agreement';
import { action } from '../../core/store/action';
import type { DiscountType } from '../../core/vocabulary';
import type { Cards } from '../../customers/records';
import type { Country } from '../../helpers/countries';
import type { ClickAndCollectOrder } from '../../onlineShop/orders/records';
import type { LineDiscount, ReceiptDiscount, ReceiptPayment, ReceiptReference, StoredReceipt } from '../receipt';
import type {
  ApplicableCure,
  ChosenVisit,
  CurrentReceipt,
  CurrentReceiptLine,
  CurrentReceiptLineStep,
  OnlineCharge,
  ReceiptAppointment,
  ReceiptCustomer,
  SaleVisit,
} from './records';

/** The place of a parked sale. Without one, the sale at hand is meant. */
interface OfReceipt {
  readonly index?: number;
}

interface OfLine extends OfReceipt {
  readonly lineIndex: number;
}

interface OfStep extends OfLine {
  readonly stepIndex: number;
}

/** A discount of the whole sale, or its part on one line. */
interface OfDiscount extends OfReceipt {
  readonly discountIndex: number;
  readonly lineIndex?: number;
}

// The sale as a whole

export const newReceiptWasAddedToStack = action<{
  lines: readonly CurrentReceiptLine[];
  customer?: ReceiptCustomer | null;
  visits?: readonly SaleVisit[];
  discounts?: readonly ReceiptDiscount[] | null;
}>('NEW_RECEIPT_WAS_ADDED_TO_STACK');
export const restorePendingReceiptTPE = action<{ pendingReceiptTPE: { readonly receipt: Partial<CurrentReceipt> } }>(
  'RESTORE_PENDING_RECEIPT_TPE',
);
export const openPendingReceiptTPE = action<{ saleId: string }>('OPEN_PENDING_RECEIPT_TPE');
/** The device keeps the sale from now on, since a card is about to be read. */
export const saleIsKeptOnDevice = action<{ keptId: string }>('SALE_IS_KEPT_ON_DEVICE');
export const receiptWasRemovedFromStack = action<
  OfReceipt & {
    receipt?: CurrentReceipt;
    /** Another tablet has made the receipt of its visit. */
    isCashed?: boolean;
  }
>('RECEIPT_WAS_REMOVED_FROM_STACK');
export const userFocusedOnReceipt = action<{ index: number }>('USER_FOCUSED_ON_RECEIPT');
export const userQueuedCurrentReceipt = action('USER_QUEUED_CURRENT_RECEIPT');
/** Whoever only looks at something else finds the sale at hand again. */
export const userLeftTill = action('USER_LEFT_TILL');
export const userCameBackToTill = action('USER_CAME_BACK_TO_TILL');
export const userUpdatedReceiptCustomer = action<
  OfReceipt & {
    customer?: ReceiptCustomer | null;
    phoneCountry?: Country | null;
    /** It comes from the file as it stands now: nothing of it was typed. */
    isPicked?: boolean;
    /** The cards as the screen showed them: what differs was typed. */
    shownCards?: Cards;
  }
>('USER_UPDATED_RECEIPT_CUSTOMER');
export const userUpdatedReceiptSeller = action<OfReceipt & { seller?: string | null }>('USER_UPDATED_RECEIPT_SELLER');
export const userUpdateReceiptClickAndCollectOrder = action<{
  order: ClickAndCollectOrder;
  isClickAndCollect?: boolean;
  isClickAndShop?: boolean;
}>('USER_UPDATED_RECEIPT_CLICK_AND_COLLECT_ORDER');
export const askedForTipWasAddedToReceiptTPE = action<{ askedForTip?: boolean }>('ASKED_FOR_TIP_WAS_ADDED_TO_RECEIPT');
export const hideCuresWarning = action<{ hideCuresWarning?: boolean }>('HIDE_CURES_WARNING');
export const receiptErrorWasFound = action<OfReceipt & { error: string }>('RECEIPT_ERROR_WAS_FOUND');
export const receiptErrorWasFixed = action('RECEIPT_ERROR_WAS_FIXED');
/** Whoever sells knows that a colleague has changed a visit of the sale: from then on, it leaves with its lines. */
export const changedVisitWasTold = action<{ changedSteps: readonly string[] }>('CHANGED_VISIT_WAS_TOLD');

// Lines

export const userAddedServiceToReceipt = action<OfReceipt>('USER_ADDED_SERVICE_TO_RECEIPT');
export const userAddedProductToReceipt = action<
  OfReceipt & {
    productId?: string;
    product?: Pick<CurrentReceiptLine, 'price' | 'vatRate' | 'isClickAndCollect' | 'isClickAndShop' | 'chargeId'> & {
      readonly title?: string | null;
    };
  }
>('USER_ADDED_PRODUCT_TO_RECEIPT');
export const userAddedGiftVoucherToReceipt = action<OfReceipt>('USER_ADDED_GIFT_VOUCHER_TO_RECEIPT');
export const userAddedCureToReceipt = action<OfReceipt>('USER_ADDED_CURE_TO_RECEIPT');
export const userAddedAmountToReceipt = action<
  OfReceipt & { amount?: number; title?: string; vatRate?: number; isDeliveryFees?: boolean }
>('USER_ADDED_AMOUNT_TO_RECEIPT');
export const userAddedAppointmentToReceipt = action<OfReceipt>('USER_ADDED_APPOINTMENT_TO_RECEIPT');
export const userChoseReceiptLineAppointment = action<{ sequence: string; source: ReceiptAppointment }>(
  'USER_CHOSE_RECEIPT_LINE_APPOINTMENT',
);
export const appointmentWasAddedToReceipt = action<
  OfReceipt & ChosenVisit & { readonly lines: readonly CurrentReceiptLine[] }
>('APPOINTMENT_WAS_ADDED_TO_RECEIPT');

export interface LineItem extends OfLine {
  readonly serviceId?: string;
  readonly productId?: string;
  readonly giftVoucherId?: string;
  readonly cureId?: string;
  readonly quantity?: number;
  readonly price?: number;
  readonly title?: string;
  readonly vatRate?: number;
  readonly cureCustomerId?: string | null;
  readonly cureCustomerPhoneCountry?: Country | null;
  readonly cureCustomer?: CurrentReceiptLine['cureCustomer'];
  readonly cureCustomerWas?: CurrentReceiptLine['cureCustomerWas'];
  readonly steps?: readonly CurrentReceiptLineStep[] | null;
  /** Lines have several sellers in this salon. */
  readonly useSellers?: boolean;
}
export const userRequestedUpdateReceiptLineItem = action<LineItem>('USER_REQUESTED_UPDATE_RECEIPT_LINE_ITEM');
export const userUpdatedReceiptLineItem = action<LineItem & { emittedCuresId?: readonly string[] }>(
  'USER_UPDATED_RECEIPT_LINE_ITEM',
);
export const userRequestedUpdateReceiptLineQuantity = action<OfLine & { quantity: number }>(
  'USER_REQUESTED_UPDATE_RECEIPT_LINE_QUANTITY',
);
export const userUpdatedReceiptLineQuantity = action<OfLine & { quantity: number; emittedCuresId?: readonly string[] }>(
  'USER_UPDATED_RECEIPT_LINE_QUANTITY',
);
export const userUpdatedReceiptLinePrice = action<OfLine & { price: number }>('USER_UPDATED_RECEIPT_LINE_PRICE');
export const userUpdatedReceiptLineTitle = action<OfLine & { title: string }>('USER_UPDATED_RECEIPT_LINE_TITLE');
export const userUpdatedReceiptLineVATRate = action<OfLine & { vatRate: number }>('USER_UPDATED_RECEIPT_LINE_VAT_RATE');
export const userUpdatedReceiptLineSeller = action<OfLine & { seller?: string | null }>(
  'USER_UPDATED_RECEIPT_LINE_SELLER',
);
export const userUpdatedReceiptLineSellers = action<OfLine & { sellers?: readonly string[] | null }>(
  'USER_UPDATED_RECEIPT_LINE_SELLERS',
);
export const userUpdatedReceiptLineStepSeller = action<OfStep & { seller?: string | null }>(
  'USER_UPDATED_RECEIPT_LINE_STEP_SELLER',
);
export const userUpdatedReceiptLineStepSellers = action<OfStep & { sellers?: readonly string[] | null }>(
  'USER_UPDATED_RECEIPT_LINE_STEP_SELLERS',
);
export const userUpdatedReceiptLineStepPrice = action<OfStep & { price: number | null }>(
  'USER_UPDATED_RECEIPT_LINE_STEP_PRICE',
);
export const userRemovedReceiptLine = action<OfLine>('USER_REMOVED_RECEIPT_LINE');
export const userResolvedStockWarnings = action<
  OfReceipt & {
    receiptOps: readonly { readonly lineIndex: number; readonly quantity: number }[];
    paymentRouteProps?: Readonly<Record<string, unknown>>;
    /** What the sale cost before a scan while it is paid: its payments were chosen for that. */
    paidTotal?: number;
  }
>('USER_RESOLVED_STOCK_WARNINGS');

// Discounts

export const userAddedDiscountToReceipt = action<OfReceipt>('USER_ADDED_DISCOUNT_TO_RECEIPT');
export const userAddedDiscountsToReceipt = action<OfReceipt & { discounts: readonly ReceiptDiscount[] }>(
  'USER_ADDED_DISCOUNTS_TO_RECEIPT',
);
export const userAppliedDiscount = action<
  OfDiscount & { discountId: string; discount: Pick<LineDiscount, 'type' | 'value' | 'name'> }
>('USER_APPLIED_DISCOUNT');
export const userUpdatedReceiptDiscountType = action<OfDiscount & { type: DiscountType }>(
  'USER_UPDATED_RECEIPT_DISCOUNT_TYPE',
);
export const userUpdatedReceiptDiscountValue = action<OfDiscount & { value: number | null }>(
  'USER_UPDATED_RECEIPT_DISCOUNT_VALUE',
);
export const userRequestedByLineDiscount = action<OfReceipt & { discountIndex: number }>(
  'USER_REQUESTED_BY_LINE_DISCOUNT',
);
export const userRemovedReceiptDiscount = action<OfDiscount>('USER_REMOVED_RECEIPT_DISCOUNT');

// Payments

export const paymentMethodWasAddedToReceipt = action<
  OfReceipt & { paymentMethod: ReceiptPayment & { readonly cure?: ApplicableCure | null } }
>('PAYMENT_METHOD_WAS_ADDED_TO_RECEIPT');
export const paymentMethodWasRemovedFromReceipt = action<
  OfReceipt & {
    paymentMethodIndex?: number;
    paymentMethodIndexes?: readonly number[];
    paymentMethodWasManuallyRemoved?: boolean;
  }
>('PAYMENT_METHOD_WAS_REMOVED_FROM_RECEIPT');
export const paymentMethodWasUpdatedFromReceipt = action<{
  paymentMethodIndex: number;
  paymentMethod: Partial<ReceiptPayment>;
}>('PAYMENT_METHOD_WAS_UPDATED_FROM_RECEIPT');
/** The card that was left with a visit was charged for the sale at hand, or has its money back. */
export const onlineChargeHasChanged = action<{ veventId: string; onlineCharge: OnlineCharge | null }>(
  'ONLINE_CHARGE_HAS_CHANGED',
);
/** The payment form was left: the sale goes on, and may change. */
export const paymentWasInterrupted = action('PAYMENT_WAS_INTERRUPTED');
export const paymentWasResumed = action('PAYMENT_WAS_RESUMED');
/** What the payment platform says of a payment by card, by its intent: rows may have moved. Null takes it off. */
export const cardPaymentWasSettled = action<{
  paymentIntentId: string;
  payment: Pick<ReceiptPayment, 'amount' | 'tpeTip'> | null;
}>('CARD_PAYMENT_WAS_SETTLED');
export const removeDeferredPaymentFromReceipt = action('USER_REMOVED_DEFERRED_PAYMENT_FROM_RECEIPT');

// What tasks take

export interface Validation {
  readonly print?: boolean;
  readonly email?: boolean;
  readonly sms?: boolean;
  readonly userPaysFees?: boolean | null;
  readonly tipAmount?: number;
  readonly tipCalendars?: readonly string[];
  readonly tipPaymentMethod?: string | null;
  readonly skipOnlinePayment?: boolean;
  readonly fromFees?: boolean;
  /** Of a fee that is charged now: why the visit didn't take place. */
  readonly absent?: Absent;
}
export const userValidatedReceipt = action<Validation>('USER_VALIDATED_RECEIPT');
export const userHasSetGenderForPassingCustomer = action<{ gender: string }>(
  'USER_HAS_SET_GENDER_FOR_PASSING_BY_CUSTOMER',
);
/** The sale is stored. */
export const receiptWasValidated = action<ReceiptReference & { receipt: StoredReceipt }>('RECEIPT_WAS_VALIDATED');
/** A validation ended without a sale: the form can be used again. */
export const receiptValidationWasAborted = action<{ error?: string }>('RECEIPT_VALIDATION_WAS_ABORTED');

export interface Cancellation extends ReceiptReference {
  readonly chargeId?: string | null;
  readonly paymentMethods: readonly ReceiptPayment[];
  readonly paymentIntentIds?: readonly string[] | null;
  readonly print?: boolean;
  readonly email?: boolean;
  readonly cancellationMotive?: string;
  readonly purchasedGiftVouchers?: readonly {
    readonly id: string;
    readonly amount: number;
    readonly modelId?: string;
  }[];
  readonly purchasedCures?: readonly { readonly id: string; readonly amount: number; readonly modelId?: string }[];
  readonly amountDiff?: number;
  /** The sale is opened again after it was cancelled. */
  readonly edit?: boolean;
  readonly cancelAndDelete?: boolean;
  readonly clickAndCollectOrderId?: string | null;
  readonly clickAndShopOrderId?: string | null;
  readonly isClickAndCollect?: boolean | null;
  readonly isClickAndShop?: boolean | null;
  readonly shippingFees?: number;
  readonly userPaysFees?: boolean | null;
  readonly refundableDeferredPayment?: number;
  readonly total?: number;
  readonly isPrePayment?: boolean;
  readonly isDeposit?: boolean;
}
export const userCancelledReceipt = action<Cancellation>('USER_CANCELLED_RECEIPT');
/** A cancellation ended without having cancelled anything: the form can be used again. */
export const receiptCancellationWasAborted = action('RECEIPT_CANCELLATION_WAS_ABORTED');
export const receiptWasCancelled = action<ReceiptReference>('RECEIPT_WAS_CANCELLED');
export const userRequestedReceiptDuplicatePrint = action<ReceiptReference>('USER_REQUESTED_RECEIPT_DUPLICATE_PRINT');
export const userRequestedReceipt = action<ReceiptReference>('USER_REQUESTED_RECEIPT');

export interface PrintableGiftVoucher {
  /** The code that stands on it. */
  readonly id: number | string;
  /** What is left, in cents. */
  readonly amount?: number | null;
  readonly expires?: number | null;
  readonly restrict?: 'none' | 'products' | 'services' | null;
}
export const userRequestedPrintedGiftVoucher = action<{ giftVoucher: PrintableGiftVoucher }>(
  'USER_REQUESTED_PRINTED_GIFT_VOUCHER',
);

/** The sequence in which this window numbers the receipts of a period. */
export const receiptsSequenceWasSet = action<{ sequence: number; periodId: string }>('RECEIPTS_SEQUENCE_WAS_SET');

export const userRequestedQuotation = action<{ print?: boolean; sms?: boolean; email?: boolean }>(
  'USER_REQUESTED_QUOTATION',
);
