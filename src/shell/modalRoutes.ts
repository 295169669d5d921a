import type { AnyComponent } from '../core/globalUI/records';
import { lazyComponent } from '../core/lazyComponent';
import type { ScreenName } from '../core/modalScreens';
import type { OfferedScreen } from '../core/modals';
import { POSPayment } from '../pos/screens/paymentScreen';

/** The screens that open above the main screen, one line each; what they are given stands in `core/modalScreens.ts`. */
export const modalRoutes: Readonly<Partial<Record<ScreenName, AnyComponent & OfferedScreen>>> = {
  AccountingPeriodExport: lazyComponent(() => import('../accounting/AccountingPeriodExport'), 'AccountingPeriodExport'),
  VeventForm: lazyComponent(() => import('../agenda/form/VeventForm'), 'VeventForm'),
  AppointmentPreviewManagement: lazyComponent(
    () => import('../agenda/display/AppointmentPreviewManagement'),
    'AppointmentPreviewManagement',
  ),
  AttendanceForm: lazyComponent(() => import('../agenda/attendance/AttendanceForm'), 'AttendanceForm'),
  AccessCodesForm: lazyComponent(() => import('./AccessCodesRoute'), 'AccessCodesRoute'),
  BindingForm: lazyComponent(() => import('../agenda/binding/BindingForm'), 'BindingForm'),
  Calendar: lazyComponent(() => import('../calendar/admin/Calendar'), 'Calendar'),
  CalendarSet: lazyComponent(() => import('../calendar/admin/CalendarSet'), 'CalendarSet'),
  ClockInReportingModal: lazyComponent(() => import('../staff/reports/ClockInReportingModal'), 'ClockInReportingModal'),
  CustomerForm: lazyComponent(() => import('../customers/file/CustomerForm'), 'CustomerForm'),
  ClickAndCollectDetails: lazyComponent(() => import('../onlineShop/ClickAndCollectDetails'), 'ClickAndCollectDetails'),
  ClickAndCollectNotificationsMails: lazyComponent(
    () => import('../onlineShop/ClickAndCollectNotificationsMails'),
    'ClickAndCollectNotificationsMails',
  ),
  LanguageSelector: lazyComponent(() => import('../auth/LanguageSelector'), 'LanguageSelector'),
  OpeningHourException: lazyComponent(
    () => import('../settings/openingHours/OpeningHourException'),
    'OpeningHourException',
  ),
  AddPaymentMethod: lazyComponent(() => import('../catalogue/paymentMethods/PaymentMethodForm'), 'PaymentMethodForm'),
  EditPaymentMethod: lazyComponent(() => import('../catalogue/paymentMethods/PaymentMethodForm'), 'PaymentMethodForm'),
  SortPaymentMethods: lazyComponent(
    () => import('../catalogue/paymentMethods/SortPaymentMethods'),
    'SortPaymentMethods',
  ),
  Discount: lazyComponent(() => import('../vouchers/admin/Discount'), 'Discount'),
  SortDiscounts: lazyComponent(() => import('../vouchers/admin/SortScreens'), 'SortDiscounts'),
  LoyaltyProgram: lazyComponent(() => import('../vouchers/admin/LoyaltyProgram'), 'LoyaltyProgram'),
  SortLoyaltyPrograms: lazyComponent(() => import('../vouchers/admin/SortScreens'), 'SortLoyaltyPrograms'),
  GiftCard: lazyComponent(() => import('../onlinePayment/GiftCard'), 'GiftCard'),
  GiftVoucher: lazyComponent(() => import('../vouchers/admin/GiftVoucher'), 'GiftVoucher'),
  SortGiftVouchers: lazyComponent(() => import('../vouchers/admin/SortScreens'), 'SortGiftVouchers'),
  Cure: lazyComponent(() => import('../vouchers/admin/Cure'), 'Cure'),
  SortCures: lazyComponent(() => import('../vouchers/admin/SortScreens'), 'SortCures'),
  NF525Certificate: lazyComponent(() => import('../pos/certificate/NF525Certificate'), 'NF525Certificate'),
  POSCurrentSale: lazyComponent(() => import('../pos/screens/CurrentSale'), 'CurrentSale'),
  POSPayment,
  SortCalendars: lazyComponent(() => import('../calendar/admin/SortCalendars'), 'SortCalendars'),
  Product: lazyComponent(() => import('../catalogue/products/Product'), 'Product'),
  ProductSet: lazyComponent(() => import('../catalogue/products/ProductSet'), 'ProductSet'),
  SortProducts: lazyComponent(() => import('../catalogue/products/SortProducts'), 'SortProducts'),
  SortServices: lazyComponent(() => import('../catalogue/services/admin/SortServices'), 'SortServices'),
  Service: lazyComponent(() => import('../catalogue/services/form/Service'), 'Service'),
  ServiceSet: lazyComponent(() => import('../catalogue/services/form/ServiceSet'), 'ServiceSet'),
  GiftVoucherUsedAsPayment: lazyComponent(
    () => import('../pos/screens/payment/GiftVoucherUsedAsPayment'),
    'GiftVoucherUsedAsPayment',
  ),
  POSReceipt: lazyComponent(() => import('../pos/receipts/POSReceipt'), 'POSReceipt'),
  POSReceiptCancellation: lazyComponent(
    () => import('../pos/receipts/POSReceiptCancellation'),
    'POSReceiptCancellation',
  ),
  Fee: lazyComponent(() => import('../onlinePayment/fee/Fee'), 'Fee'),
  PaymentWithoutPOS: lazyComponent(() => import('../onlinePayment/fee/PaymentWithoutPOS'), 'PaymentWithoutPOS'),
  RefundWithoutPOS: lazyComponent(() => import('../onlinePayment/fee/RefundWithoutPOS'), 'RefundWithoutPOS'),
  DeferredPaymentForm: lazyComponent(
    () => import('../pos/deferredPayments/DeferredPaymentForm'),
    'DeferredPaymentForm',
  ),
  PayDeadline: lazyComponent(() => import('../pos/deferredPayments/PayDeadline'), 'PayDeadline'),
  Unpaid: lazyComponent(() => import('../pos/deferredPayments/Unpaid'), 'Unpaid'),
  AccountingPeriodAppointmentsStatsExport: lazyComponent(
    () => import('../reports/AccountingPeriodAppointmentsStatsExport'),
    'AccountingPeriodAppointmentsStatsExport',
  ),
  ExportForm: lazyComponent(() => import('../reports/ExportForm'), 'ExportForm'),
  ExportStripe: lazyComponent(() => import('../onlinePayment/payouts/ExportStripe'), 'ExportStripe'),
  ComponentGallery: lazyComponent(() => import('../gallery/ComponentGallery'), 'ComponentGallery'),
};
