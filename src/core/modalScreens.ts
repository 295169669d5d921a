import type { DateTime } from 'luxon';
import type { Absent } from '../calendar/agreement';
import type { RegularPeriodType } from '../helpers/periods';
import type { SentList } from '../onlinePayment/payouts/exporting';
import type { EnhancedDeferredPayment } from '../pos/deferredPayments/records';
import type { SubmittedExport } from '../reports/exportRequests';
import type { ClockDetails, ClockedRange } from '../staff/reports/workedDay';

/** What the agenda opens: an item that exists, or the cell that was pressed. */
export interface AgendaItem {
  /** Id of the first step, or of the recurring item. */
  readonly id?: string;
  readonly sequence?: readonly string[];
  readonly calendarId?: string;
  /** Start of the occurrence of a recurring item. */
  readonly occurence?: string;
  /** Of a new item: minutes after midnight, and its day. */
  readonly startTime?: number;
  readonly day?: string;
  readonly attendanceDuration?: number;
  readonly attendanceIsDayOff?: boolean;
  readonly [field: string]: unknown;
}

/** A screen to go back to. */
export interface Referer {
  readonly name: ScreenName;
  readonly props?: Readonly<Record<string, unknown>>;
}

interface SaleProps {
  readonly asRoute?: boolean;
  readonly intent?: 'product' | 'reward';
  readonly intentId?: string;
  readonly restoreReceiptOnCancel?: boolean;
  readonly leaveReceiptOnCancel?: boolean;
  readonly referer?: Referer;
}

type NoProps = Readonly<Record<string, never>>;

/** The screens that open above the main screen, by name, with the properties that their openers give them. */
export interface ModalScreens {
  LanguageSelector: NoProps;
  ComponentGallery: NoProps;
  AutocompleteHack: NoProps;

  VeventForm: { readonly initialVevent: AgendaItem; readonly readOnly?: boolean };
  AttendanceForm: { readonly initialVevent: AgendaItem };
  BindingForm: { readonly initialBinding: AgendaItem };
  AppointmentPreviewManagement: NoProps;
  Calendar: { readonly calendarSetId?: string; readonly calendarId?: string };
  CalendarSet: { readonly calendarSetId?: string };
  SortCalendars: { readonly calendarSetId?: string };
  /** Without an id a new one is made. */
  OpeningHourException: { readonly exceptionId?: string };
  AccessCodesForm: { readonly accessCodeId?: string; readonly isMaster?: boolean };

  CustomerForm: {
    readonly customerId?: string;
    readonly readOnly?: boolean;
    readonly selectedTab?: number;
    readonly [field: string]: unknown;
  };
  Service: { readonly serviceSetId?: string; readonly serviceId?: string };
  ServiceSet: { readonly serviceSetId?: string };
  SortServices: { readonly serviceSetId?: string };
  Product: { readonly productSetId?: string; readonly productId?: string; readonly eanCode?: string };
  ProductSet: { readonly productSetId?: string };
  SortProducts: { readonly productSetId?: string };
  AddPaymentMethod: NoProps;
  EditPaymentMethod: { readonly paymentMethodId: string };
  SortPaymentMethods: NoProps;
  Discount: { readonly discountId?: string };
  SortDiscounts: NoProps;
  LoyaltyProgram: { readonly loyaltyProgramId?: string };
  SortLoyaltyPrograms: NoProps;
  GiftCard: NoProps;
  GiftVoucher: { readonly giftVoucherId?: string };
  SortGiftVouchers: NoProps;
  Cure: { readonly cureId?: string };
  SortCures: NoProps;

  POSReceipt: {
    readonly periodId: string;
    readonly receiptId: string;
    readonly asRoute?: boolean;
    readonly customerId?: string;
    readonly customerPreview?: boolean;
  };
  AccountingPeriodExport: {
    /** The stock in place of the accounts: of a past day, given as 8 digits, or of now. */
    readonly exportStock?: boolean;
    readonly stocksStateAtDate?: string | null;
  };
  NF525Certificate: NoProps;
  ClickAndCollectDetails: { readonly orderId: string };
  ClickAndCollectNotificationsMails: NoProps;
  ExportStripe: { readonly list: SentList };

  POSCurrentSale: SaleProps;
  POSPayment: SaleProps & { readonly [field: string]: unknown };
  POSReceiptCancellation: {
    readonly periodId: string;
    readonly receiptId: string;
  };
  /** The money of a visit that doesn't take place: it was cancelled late, or nobody came. */
  Fee: { readonly type: Absent; readonly ids: readonly string[] };
  /** Both for salons without the register; the ids are the steps of the visit. */
  PaymentWithoutPOS: { readonly ids: readonly string[] };
  RefundWithoutPOS: { readonly ids: readonly string[] };
  /** With the properties that bring the payment back as it was opened. */
  GiftVoucherUsedAsPayment: { readonly paymentRouteProps: SaleProps };
  DeferredPaymentForm: { readonly paymentRouteProps: SaleProps };
  PayDeadline: { readonly deferredPayment: EnhancedDeferredPayment };
  /** The amount is a text. */
  Unpaid: { readonly id: string; readonly customer?: string | null; readonly amount: string };
  AccountingPeriodAppointmentsStatsExport: {
    readonly periodId: string;
    readonly periodType: RegularPeriodType;
    readonly periodStart?: DateTime;
    readonly periodEnd?: DateTime;
    /** Takes the request in place of the server. */
    readonly submitExport?: (request: SubmittedExport) => void;
  };
  ClockInReportingModal: {
    /** Its first instant, as text. */
    readonly day: string;
    readonly calendarId: string;
    readonly details: ClockDetails;
    readonly onSave: (ranges: readonly ClockedRange[]) => void;
  };
  ExportForm: {
    readonly submitAction: (request: {
      emails: readonly { readonly email: string; readonly selected: boolean }[];
      format: 'xls' | 'csv';
    }) => { type: string; payload: unknown };
  };
}

export type ScreenName = keyof ModalScreens;
