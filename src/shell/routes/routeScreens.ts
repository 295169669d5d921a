/*
 * Maps the names that menu entries use to the components behind them, in one table for screens and
 * one for headers of periods. Each import is wrapped in a function handed to lazyComponent, so
 * that it can run later than this module does. Several names may share one module, as EmittedCures
 * and ExpiredCures do, and then only the second argument tells them apart; it equals the key on
 * every line. Both tables use satisfies, which checks each value but keeps the exact keys, and the
 * types at the end are derived from those keys.
 */
import type { AnyComponent } from '../../core/globalUI/records';
import { lazyComponent } from '../../core/lazyComponent';

/** The screens that menu entries name, one line each. */
export const routeScreens = {
  AbsencesReporting: lazyComponent(() => import('../../staff/reports/AbsencesReporting'), 'AbsencesReporting'),
  AccessCodesAdmin: lazyComponent(() => import('../../auth/accessCodes/AccessCodesAdmin'), 'AccessCodesAdmin'),
  AppointmentPreviewManagement: lazyComponent(
    () => import('../../agenda/display/AppointmentPreviewManagement'),
    'AppointmentPreviewManagement',
  ),
  AppointmentStats: lazyComponent(() => import('../../statistics/AppointmentStats'), 'AppointmentStats'),
  BestCustomers: lazyComponent(() => import('../../statistics/customers/BestCustomers'), 'BestCustomers'),
  BrandContentAdmin: lazyComponent(() => import('../../catalogue/brandContent/BrandContentAdmin'), 'BrandContentAdmin'),
  BusinessDescription: lazyComponent(
    () => import('../../settings/presence/BusinessDescription'),
    'BusinessDescription',
  ),
  BusinessPictures: lazyComponent(() => import('../../settings/presence/ElsewherePages'), 'BusinessPictures'),
  CalendarsAdmin: lazyComponent(() => import('../../calendar/admin/CalendarsAdmin'), 'CalendarsAdmin'),
  CancelledVevents: lazyComponent(() => import('../../calendar/admin/CancelledVevents'), 'CancelledVevents'),
  ConnectReaderComponent: lazyComponent(
    () => import('../../pos/terminal/readers/ConnectReaderComponent'),
    'ConnectReaderComponent',
  ),
  CurrentSale: lazyComponent(() => import('../../pos/screens/CurrentSale'), 'CurrentSale'),
  ClientSettings: lazyComponent(() => import('../../customers/ClientSettings'), 'ClientSettings'),
  ClockInReporting: lazyComponent(() => import('../../staff/reports/ClockInReporting'), 'ClockInReporting'),
  ComponentGallery: lazyComponent(() => import('../../gallery/ComponentGallery'), 'ComponentGallery'),
  CustomerDuplicates: lazyComponent(
    () => import('../../customers/duplicates/CustomerDuplicates'),
    'CustomerDuplicates',
  ),
  CustomersList: lazyComponent(() => import('../../customers/list/CustomersList'), 'CustomersList'),
  CovidMessage: lazyComponent(() => import('../../settings/presence/CovidMessage'), 'CovidMessage'),
  CuresAdmin: lazyComponent(() => import('../../vouchers/admin/CuresAdmin'), 'CuresAdmin'),
  DiscountsAdmin: lazyComponent(() => import('../../vouchers/admin/DiscountsAdmin'), 'DiscountsAdmin'),
  GiftVouchersTransactions: lazyComponent(
    () => import('../../vouchers/sold/GiftVouchersTransactions'),
    'GiftVouchersTransactions',
  ),
  EmailsActivation: lazyComponent(() => import('../../settings/presence/EmailsActivation'), 'EmailsActivation'),
  EshopActivation: lazyComponent(() => import('../../settings/presence/EshopActivation'), 'EshopActivation'),
  GiftVouchersAdmin: lazyComponent(() => import('../../vouchers/admin/GiftVouchersAdmin'), 'GiftVouchersAdmin'),
  LoyaltyProgramsAdmin: lazyComponent(
    () => import('../../vouchers/admin/LoyaltyProgramsAdmin'),
    'LoyaltyProgramsAdmin',
  ),
  CustomStatsPeriodManager: lazyComponent(
    () => import('../../statistics/advanced/CustomStatsPeriodManager'),
    'CustomStatsPeriodManager',
  ),
  DatevSettings: lazyComponent(() => import('../../accounting/datev/DatevSettings'), 'DatevSettings'),
  NewCustomers: lazyComponent(() => import('../../statistics/customers/NewCustomers'), 'NewCustomers'),
  Overview: lazyComponent(() => import('../../accounting/Overview'), 'Overview'),
  OverallFrequencies: lazyComponent(
    () => import('../../statistics/customers/OverallFrequencies'),
    'OverallFrequencies',
  ),
  OpeningHours: lazyComponent(() => import('../../settings/openingHours/OpeningHours'), 'OpeningHours'),
  OccupationRate: lazyComponent(() => import('../../statistics/OccupationRate'), 'OccupationRate'),
  OnlinePaiement: lazyComponent(() => import('../../onlinePayment/OnlinePaiement'), 'OnlinePaiement'),
  OnlinePaymentPayouts: lazyComponent(
    () => import('../../onlinePayment/payouts/OnlinePaymentPayouts'),
    'OnlinePaymentPayouts',
  ),
  OnlinePaymentTransactions: lazyComponent(
    () => import('../../onlinePayment/payouts/OnlinePaymentTransactions'),
    'OnlinePaymentTransactions',
  ),
  PaymentMethodsAdmin: lazyComponent(
    () => import('../../catalogue/paymentMethods/PaymentMethodsAdmin'),
    'PaymentMethodsAdmin',
  ),
  SettingsComponent: lazyComponent(() => import('../../pos/terminal/settings/SettingsComponent'), 'SettingsComponent'),
  SmsUsage: lazyComponent(() => import('../../campaigns/SmsUsage'), 'SmsUsage'),
  SmsCampaigns: lazyComponent(() => import('../../campaigns/SmsCampaigns'), 'SmsCampaigns'),
  StockMovements: lazyComponent(() => import('../../catalogue/stockMovements/StockMovements'), 'StockMovements'),
  DeferredPaymentsTabs: lazyComponent(
    () => import('../../pos/deferredPayments/DeferredPaymentsTabs'),
    'DeferredPaymentsTabs',
  ),
  AllReviews: lazyComponent(() => import('../../reviews/ModeratedReviews'), 'AllReviews'),
  PendingReviews: lazyComponent(() => import('../../reviews/PendingReviews'), 'PendingReviews'),
  RejectedReviews: lazyComponent(() => import('../../reviews/ModeratedReviews'), 'RejectedReviews'),
  ReviewModerationRules: lazyComponent(() => import('../../reviews/ReviewModerationRules'), 'ReviewModerationRules'),
  ReviewsStats: lazyComponent(() => import('../../reviews/ReviewsStats'), 'ReviewsStats'),
  POSOperations: lazyComponent(() => import('../../pos/periods/POSOperations'), 'POSOperations'),
  POSPayments: lazyComponent(() => import('../../pos/periods/POSPayments'), 'POSPayments'),
  POSReceipts: lazyComponent(() => import('../../pos/periods/POSReceipts'), 'POSReceipts'),
  ProductsAdmin: lazyComponent(() => import('../../catalogue/products/ProductsAdmin'), 'ProductsAdmin'),
  ProductsStocks: lazyComponent(() => import('../../catalogue/stocks/ProductsStocks'), 'ProductsStocks'),
  TimeClockManagement: lazyComponent(() => import('../../staff/timeClocks/TimeClockManagement'), 'TimeClockManagement'),
  ServicesAdmin: lazyComponent(() => import('../../catalogue/services/admin/ServicesAdmin'), 'ServicesAdmin'),
  EmittedCures: lazyComponent(() => import('../../vouchers/sold/SoldCures'), 'EmittedCures'),
  EmittedGiftVouchers: lazyComponent(() => import('../../vouchers/sold/SoldGiftVouchers'), 'EmittedGiftVouchers'),
  ExpiredCures: lazyComponent(() => import('../../vouchers/sold/SoldCures'), 'ExpiredCures'),
  ExpiredGiftVouchers: lazyComponent(() => import('../../vouchers/sold/SoldGiftVouchers'), 'ExpiredGiftVouchers'),
  ClickAndCollect: lazyComponent(() => import('../../onlineShop/ClickAndCollect'), 'ClickAndCollect'),
  ClickAndCollectOrders: lazyComponent(() => import('../../onlineShop/ClickAndCollectOrders'), 'ClickAndCollectOrders'),
  ClickAndCollectProducts: lazyComponent(
    () => import('../../onlineShop/ClickAndCollectProducts'),
    'ClickAndCollectProducts',
  ),
  UpsellClickAndCollect: lazyComponent(() => import('../../onlinePayment/upsell/pages'), 'UpsellClickAndCollect'),
  UpsellOnlinePayment: lazyComponent(() => import('../../onlinePayment/upsell/pages'), 'UpsellOnlinePayment'),
  TpeUpsellComponent: lazyComponent(() => import('../../onlinePayment/upsell/pages'), 'TpeUpsellComponent'),
  UpsellWhiteLabelWebSite: lazyComponent(() => import('../../onlinePayment/upsell/pages'), 'UpsellWhiteLabelWebSite'),
  UpsellTimeClock: lazyComponent(() => import('../../onlinePayment/upsell/pages'), 'UpsellTimeClock'),
  BusinessInvoices: lazyComponent(() => import('../../onlinePayment/invoices/BusinessInvoices'), 'BusinessInvoices'),
  WaitingList: lazyComponent(() => import('../../settings/presence/WaitingList'), 'WaitingList'),
  WhiteLabelWebsite: lazyComponent(() => import('../../settings/presence/ElsewherePages'), 'WhiteLabelWebsite'),
  ReceiptsStack: lazyComponent(() => import('../../pos/screens/ReceiptsStack'), 'ReceiptsStack'),
} satisfies Readonly<Record<string, AnyComponent>>;

/** The headers of periods that entries or sections name, one line each. */
export const routeManagers = {
  AccountingPeriodManager: lazyComponent(
    () => import('../../accounting/AccountingPeriodManager'),
    'AccountingPeriodManager',
  ),
  CustomerStatsPeriodManager: lazyComponent(
    () => import('../../reports/MonthYearPeriodManager'),
    'CustomerStatsPeriodManager',
  ),
  GiftVouchersTransactionsPeriodManager: lazyComponent(
    () => import('../../vouchers/sold/GiftVouchersTransactionsPeriodManager'),
    'GiftVouchersTransactionsPeriodManager',
  ),
  MonthYearPeriodManager: lazyComponent(() => import('../../reports/MonthYearPeriodManager'), 'MonthYearPeriodManager'),
  POSPeriodManager: lazyComponent(() => import('../../pos/periods/POSPeriodManager'), 'POSPeriodManager'),
} satisfies Readonly<Record<string, AnyComponent>>;

/**
 * The union of the keys above, so adding a line to the table is all it takes to make a new name
 * acceptable in an entry. Removing or renaming a key makes each entry that still uses the old name
 * fail to compile. Had the table been annotated as a Record with string keys instead of checked
 * with satisfies, this would be plain string and a misspelt screen would pass. A constant that is
 * spread into entries must keep its literal type to fit this union, which is why such constants
 * are declared as const.
 */
export type RouteScreen = keyof typeof routeScreens;
/**
 * Kept apart from the screens so that the two fields of an entry cannot be mixed up:
 * POSPeriodManager is accepted as a manager but not as a screen. Go by the table and not by the
 * ending of the name, since CustomStatsPeriodManager is listed among the screens and is therefore
 * rejected as a manager. Entries need this type only at compile time, and a type import leaves no
 * trace at run time, so declaring an entry does not pull in these tables.
 */
export type RouteManager = keyof typeof routeManagers;
