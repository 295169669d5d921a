/*
 * Declares the register's menu as one constant tree, built when the module loads. Conditions are
 * kept as functions of the state, so what is offered can change with the business while the tree
 * stays the same object. The order of the sections in the final list, and of the children in each,
 * is the order in which they appear. The two statistics sections pass through a helper that
 * numbers their tabs by position, so there the order also decides which tab an entry opens.
 */
import {
  hideClickAndCollect,
  hideCure,
  hideDeferredPayment,
  hideGiftVoucher,
  hideOnlineGiftVouchers,
  hideTips,
} from '../../core/business/countryGates';
import { businessCustomStats } from '../../core/business/selectors';
import { env } from '../../core/environment';
import { ROUTES } from '../../core/routeNames';
import {
  canDeleteReceipts,
  clickAndCollectModule,
  every,
  not,
  onlinePaymentSetting,
  showsOnlinePayment,
} from './conditions';
import { gallerySection } from './galleryRoutes';
import { onlinePaymentSection } from './onlinePaymentRoutes';
import { type RouteEntry, route, statisticsTabs } from './routeEntry';
import { terminalSection } from './terminalRoutes';

/**
 * Without the const assertion the value would widen to string, and spreading it into an entry
 * would no longer fit the literal periods that an entry accepts.
 */
const byDay = { minimalPeriod: 'byDay' } as const;

const SALES = route(ROUTES.SALES, 'routes/sales/global', {
  children: [
    route(ROUTES.SALES_CURRENT_SALES, 'routes/sales/receipt', { screen: 'CurrentSale' }),
    route(ROUTES.SALES_QUEUE, 'routes/sales/queue', { screen: 'ReceiptsStack' }),
  ],
});

/**
 * Operations and the permission to delete receipts exclude each other, as they test the same
 * condition with opposite signs. Where receipts may be deleted, access codes list receipts,
 * payments and the deletion; elsewhere they list receipts, payments and operations. The deletion
 * is a permission only, so it never becomes a place in the menu.
 */
const PERIODS = route(ROUTES.PERIODS, 'routes/periods/global', {
  manager: 'POSPeriodManager',
  children: [
    route(ROUTES.PERIOD_RECEIPTS, 'routes/periods/receipts', { ...byDay, screen: 'POSReceipts' }),
    route(ROUTES.PERIODS_PAYMENTS, 'routes/periods/payments', { ...byDay, screen: 'POSPayments' }),
    route(ROUTES.PERIODS_OPERATIONS, 'routes/periods/operations', {
      ...byDay,
      screen: 'POSOperations',
      when: not(canDeleteReceipts),
    }),
    route(ROUTES.DELETE_RECEIPT, 'routes/pos/canDeleteReceipt', { when: canDeleteReceipts, isPermissionOnly: true }),
  ],
});

/**
 * The condition stands on the section alone; when it fails, the entry below goes with it.
 */
const DEFERRED_PAYMENTS = route(ROUTES.DEFERRED_PAYMENTS_GLOBAL, 'routes/deferredPayments/global', {
  when: not(hideDeferredPayment),
  children: [
    route(ROUTES.DEFERRED_PAYMENTS, 'routes/deferredPayments/management', {
      path: 'deferred_payments',
      screen: 'DeferredPaymentsTabs',
    }),
  ],
});

/**
 * Every accounting tab opens this same screen, so the tab number added later is what tells them
 * apart.
 */
const accounts = { screen: 'Overview' } as const;

/**
 * Position is meaning here: the first child becomes tab 0, the last tab 11, and the numbers are
 * given before any condition is applied. The periods tab is number 8; where receipts may be
 * deleted it disappears, yet gift cards keep 9. Inserting an entry in the middle shifts all those
 * after it, which must then still agree with the tabs of the screen. The value is not unique in
 * this section, since tabs 0 and 8 share one, so look a tab up by its number.
 */
const ACCOUNTING = route(ROUTES.ACCOUNTING_GLOBAL, 'routes/accountingPeriods/global', {
  children: statisticsTabs(
    route(ROUTES.ACCOUNTING_MENU, 'pos/period/dashboard/menuTabs/indicators', accounts),
    route(ROUTES.ACCOUNTING_OTHER, 'pos/period/dashboard/menuTabs/otherIndicators', accounts),
    route(ROUTES.ACCOUNTING_REVENUE, 'pos/period/dashboard/menuTabs/revenue', accounts),
    route(ROUTES.ACCOUNTING_CALENDARS, 'pos/period/dashboard/menuTabs/calendars', accounts),
    route(ROUTES.ACCOUNTING_SERVICES, 'pos/period/dashboard/menuTabs/services', accounts),
    route(ROUTES.ACCOUNTING_PRODUCTS, 'pos/period/dashboard/menuTabs/products', accounts),
    route(ROUTES.ACCOUNTING_TVA, 'pos/period/dashboard/menuTabs/vat', accounts),
    route(ROUTES.ACCOUNTING_PAYMENT, 'pos/period/dashboard/menuTabs/payments', accounts),
    // Shares the permission of the overview: access codes are stored with it.
    route(ROUTES.ACCOUNTING_MENU, 'pos/period/dashboard/menuTabs/pos_periods', {
      ...accounts,
      when: not(canDeleteReceipts),
    }),
    route(ROUTES.ACCOUNTING_GIFTVOUCHER, 'routes/accountingPeriods/giftCards', {
      ...accounts,
      when: not(hideGiftVoucher),
    }),
    route(ROUTES.ACCOUNTING_CURES, 'routes/accountingPeriods/cures', { ...accounts, when: not(hideCure) }),
    route(ROUTES.ACCOUNTING_TIPS, 'routes/accountingPeriods/tips', { ...accounts, when: not(hideTips) }),
  ),
});

const advanced = { screen: 'CustomStatsPeriodManager', withRelooking: true } as const;

/**
 * Numbered like the accounts, here from 0 to 3, with one screen for all four tabs.
 */
const CUSTOM_STATISTICS = route(ROUTES.CUSTOM_STATS, 'routes/customStats/global', {
  // A condition has to return a boolean, while the selector may find no setting at all; a missing
  // one hides the section.
  when: (state) => Boolean(businessCustomStats(state)),
  children: statisticsTabs(
    route(ROUTES.CUSTOM_STATS_BUSINESS_DASHBOARD, 'routes/customStats/dashboard', advanced),
    route(ROUTES.CUSTOM_STATS_CALENDARS_DASHBOARD, 'routes/customStats/calendars', advanced),
    route(ROUTES.CUSTOM_STATS_CUSTOMERS_ANALYSIS, 'routes/customStats/customersAnalysis', advanced),
    route(ROUTES.CUSTOM_STATS_RYTHME_AND_PENETRATION, 'routes/customStats/rhythmAndPenetrations', advanced),
  ),
});

/**
 * The condition on gift vouchers governs the whole section, including the entries for cures. No
 * manager is set on the section because the entries differ: some name a header of periods of their
 * own and others have none.
 */
const VOUCHERS_AND_CURES = route(ROUTES.EMITTED_GIFT_VOUCHERS_AND_EMITTED_CURES, 'routes/giftVouchersAndCures/global', {
  when: not(hideGiftVoucher),
  children: [
    route(ROUTES.EMITTED_GIFT_VOUCHERS, 'routes/giftVouchersAndCures/emittedGiftVouchers', {
      screen: 'EmittedGiftVouchers',
    }),
    route(ROUTES.EXPIRED_GIFT_VOUCHERS, 'routes/giftVouchersAndCures/expiredGiftVouchers', {
      minimalPeriod: 'byMonth',
      manager: 'MonthYearPeriodManager',
      screen: 'ExpiredGiftVouchers',
    }),
    route(ROUTES.EMITTED_CURES, 'routes/giftVouchersAndCures/emittedCures', { screen: 'EmittedCures' }),
    route(ROUTES.EXPIRED_CURES, 'routes/giftVouchersAndCures/expiredCures', {
      manager: 'MonthYearPeriodManager',
      screen: 'ExpiredCures',
    }),
    route(ROUTES.GIFTVOUCHERS_TRANSACTION, 'routes/giftVouchersAndCures/giftVouchersTransactions', {
      ...byDay,
      manager: 'GiftVouchersTransactionsPeriodManager',
      screen: 'GiftVouchersTransactions',
      when: not(hideOnlineGiftVouchers),
    }),
  ],
});

/**
 * The children of the stock state are of two kinds. The history and state paths carry no value,
 * hence no permission of their own, and skip the access check. The other two have a value but no
 * screen: they are permissions, and the first repeats its parent's value so that plain access can
 * be listed beside editing.
 */
const STOCKS = route(ROUTES.STOCKS_GLOBAL, 'routes/stocks/global', {
  children: [
    route(ROUTES.STOCKS_STATE, 'routes/stocks/state', {
      withRelooking: true,
      screen: 'ProductsStocks',
      children: [
        { path: ':productSetId/:productId/history', skipCheckAccess: true },
        { path: ':productSetId/:productId/state', skipCheckAccess: true },
        route(ROUTES.STOCKS_STATE, 'routes/stocks/access'),
        route(ROUTES.STOCKS_EDIT, 'routes/stocks/editState'),
      ],
    }),
    route(ROUTES.STOCKS_MOVEMENTS, 'routes/stocks/stockMovements', { withRelooking: true, screen: 'StockMovements' }),
  ],
});

/** What is offered follows the setting of online payment and the module of the shop, not the shop's own setting. */
const ONLINE_SHOP = route(ROUTES.CLICK_AND_COLLECT, 'routes/clickAndCollect/global', {
  when: every(() => env.display_click_and_collect === true, not(hideClickAndCollect)),
  children: [
    route(ROUTES.CLICK_AND_COLLECT_SETTINGS, 'routes/clickAndCollect/settings', {
      when: clickAndCollectModule,
      screen: 'ClickAndCollect',
    }),
    route(ROUTES.CLICK_AND_COLLECT_UPSELL, 'routes/clickAndCollect/upsell', {
      when: not(clickAndCollectModule),
      skipCheckAccess: true,
      screen: 'UpsellClickAndCollect',
    }),
    route(ROUTES.CLICK_AND_COLLECT_ORDERS, 'routes/clickAndCollect/orders', {
      when: onlinePaymentSetting,
      isClickAndCollect: true,
      screen: 'ClickAndCollectOrders',
    }),
    route(ROUTES.CLICK_AND_SHOP_ORDERS, 'routes/clickAndCollect/ordersToShip', {
      when: every(() => env.enable_click_and_shop === true, onlinePaymentSetting),
      isClickAndShop: true,
      screen: 'ClickAndCollectOrders',
    }),
    route(ROUTES.CLICK_AND_COLLECT_PRODUCTS, 'routes/clickAndCollect/products', {
      when: every(onlinePaymentSetting, clickAndCollectModule),
      screen: 'ClickAndCollectProducts',
    }),
  ],
});

/** The register and what belongs to it. */
export const POS_TREE: readonly RouteEntry[] = [
  SALES,
  PERIODS,
  DEFERRED_PAYMENTS,
  ACCOUNTING,
  CUSTOM_STATISTICS,
  VOUCHERS_AND_CURES,
  onlinePaymentSection(showsOnlinePayment),
  terminalSection,
  STOCKS,
  ONLINE_SHOP,
  gallerySection,
];
