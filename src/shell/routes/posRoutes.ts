import { env } from '../../core/environment';
import { ROUTES } from '../../core/routeNames';
import { gallerySection } from './galleryRoutes';
import { type OnlinePaymentConditions, onlinePaymentSection } from './onlinePaymentRoutes';
import { present, type RouteEntry, route, statisticsTabs } from './routeEntry';
import { TPERoutes } from './terminalRoutes';

export interface POSRoutesOptions {
  readonly hideOnlinePayment: boolean;
  readonly hasCustomStats: boolean;
  readonly onlinePaymentConditions: OnlinePaymentConditions;
  readonly clickAndCollectConditions: {
    readonly clickAndCollectModule: boolean;
    readonly clickAndCollectSetting: boolean;
  };
  readonly isCureHidden: boolean;
  readonly isGiftVoucherHidden: boolean;
  readonly isOnlineGiftVouchersHidden: boolean;
  readonly isTipsHidden: boolean;
  readonly isDeferredPaymentHidden: boolean;
  readonly isClickAndCollectHidden: boolean;
  readonly isStripeTPEHidden: boolean;
  readonly tpeConditions: {
    readonly hasStripeTPEModuleEnabled: boolean;
    readonly readerUsedSaved: string | null;
    readonly stripeId: string | null;
    readonly hasAcceptedCGS: boolean;
  };
  readonly canDeleteReceipts: boolean;
  readonly forAccessCodePage: boolean;
}

const byDay = { minimalPeriod: 'byDay' } as const;

const SALES = route(ROUTES.SALES, 'routes/sales/global', 'Encaissement', {
  children: [
    route(ROUTES.SALES_CURRENT_SALES, 'routes/sales/receipt', 'Nouveau ticket'),
    route(ROUTES.SALES_QUEUE, 'routes/sales/queue', 'Tickets en attente'),
  ],
});

const periodsSection = ({ canDeleteReceipts, forAccessCodePage }: POSRoutesOptions) =>
  route(ROUTES.PERIODS, 'routes/periods/global', 'Transactions', {
    children: present(
      route(ROUTES.PERIOD_RECEIPTS, 'routes/periods/receipts', 'Tickets', byDay),
      route(ROUTES.PERIODS_PAYMENTS, 'routes/periods/payments', 'Règlements', byDay),
      !canDeleteReceipts && route(ROUTES.PERIODS_OPERATIONS, 'routes/periods/operations', 'Suivi espèces', byDay),
      canDeleteReceipts &&
        forAccessCodePage &&
        route(ROUTES.DELETE_RECEIPT, 'routes/pos/canDeleteReceipt', 'Suppression de ticket'),
    ),
  });

const DEFERRED_PAYMENTS = route(
  ROUTES.DEFERRED_PAYMENTS_GLOBAL,
  'routes/deferredPayments/global',
  'Paiements en plusieurs fois',
  {
    children: [
      route(ROUTES.DEFERRED_PAYMENTS, 'routes/deferredPayments/management', 'Gestion des échéances', {
        path: 'deferred_payments',
      }),
    ],
  },
);

const accountingSection = (options: POSRoutesOptions) =>
  route(ROUTES.ACCOUNTING_GLOBAL, 'routes/accountingPeriods/global', 'Données comptables', {
    children: statisticsTabs(
      route(ROUTES.ACCOUNTING_MENU, 'pos/period/dashboard/menuTabs/indicators', "Vue d'ensemble"),
      route(ROUTES.ACCOUNTING_OTHER, 'pos/period/dashboard/menuTabs/otherIndicators', 'Autres indicateurs'),
      route(ROUTES.ACCOUNTING_REVENUE, 'pos/period/dashboard/menuTabs/revenue', "Chiffre d'affaires"),
      route(ROUTES.ACCOUNTING_CALENDARS, 'pos/period/dashboard/menuTabs/calendars', 'Collaborateurs'),
      route(ROUTES.ACCOUNTING_SERVICES, 'pos/period/dashboard/menuTabs/services', 'Services'),
      route(ROUTES.ACCOUNTING_PRODUCTS, 'pos/period/dashboard/menuTabs/products', 'Produits'),
      route(ROUTES.ACCOUNTING_TVA, 'pos/period/dashboard/menuTabs/vat', 'TVA'),
      route(ROUTES.ACCOUNTING_PAYMENT, 'pos/period/dashboard/menuTabs/payments', 'Règlements'),
      // Shares the permission of the overview: access codes are stored with it.
      !options.canDeleteReceipts &&
        route(ROUTES.ACCOUNTING_MENU, 'pos/period/dashboard/menuTabs/pos_periods', "Suivi d'espèces"),
      !options.isGiftVoucherHidden &&
        route(ROUTES.ACCOUNTING_GIFTVOUCHER, 'routes/accountingPeriods/giftCards', 'Cartes Cadeaux'),
      !options.isCureHidden && route(ROUTES.ACCOUNTING_CURES, 'routes/accountingPeriods/cures', 'Cures'),
      !options.isTipsHidden && route(ROUTES.ACCOUNTING_TIPS, 'routes/accountingPeriods/tips', 'Pourboires'),
    ),
  });

const CUSTOM_STATISTICS = route(ROUTES.CUSTOM_STATS, 'routes/customStats/global', 'Statistiques Avancées', {
  children: [
    route(ROUTES.CUSTOM_STATS_BUSINESS_DASHBOARD, 'routes/customStats/dashboard', 'Tableau de bord', byDay),
    route(ROUTES.CUSTOM_STATS_CALENDARS_DASHBOARD, 'routes/customStats/calendars', 'Collaborateurs', byDay),
    route(ROUTES.CUSTOM_STATS_CUSTOMERS_ANALYSIS, 'routes/customStats/customersAnalysis', 'Analyse clientèle', byDay),
    route(
      ROUTES.CUSTOM_STATS_RYTHME_AND_PENETRATION,
      'routes/customStats/rhythmAndPenetrations',
      'Rythme & pénétration',
      byDay,
    ),
  ],
});

const vouchersAndCuresSection = ({ isOnlineGiftVouchersHidden }: POSRoutesOptions) =>
  route(
    ROUTES.EMITTED_GIFT_VOUCHERS_AND_EMITTED_CURES,
    'routes/giftVouchersAndCures/global',
    'Cartes cadeaux & cures',
    {
      children: present(
        route(
          ROUTES.EMITTED_GIFT_VOUCHERS,
          'routes/giftVouchersAndCures/emittedGiftVouchers',
          'Liste des cartes cadeaux émises',
        ),
        route(
          ROUTES.EXPIRED_GIFT_VOUCHERS,
          'routes/giftVouchersAndCures/expiredGiftVouchers',
          'Liste des cartes cadeaux expirées',
          { minimalPeriod: 'byMonth' },
        ),
        route(ROUTES.EMITTED_CURES, 'routes/giftVouchersAndCures/emittedCures', 'Liste des cures émises'),
        route(ROUTES.EXPIRED_CURES, 'routes/giftVouchersAndCures/expiredCures', 'Liste des cures expirées'),
        !isOnlineGiftVouchersHidden &&
          route(
            ROUTES.GIFTVOUCHERS_TRANSACTION,
            'routes/giftVouchersAndCures/giftVouchersTransactions',
            'Liste des transactions',
            byDay,
          ),
      ),
    },
  );

const STOCKS = route(ROUTES.STOCKS_GLOBAL, 'routes/stocks/global', 'Gestion des stocks', {
  children: [
    route(ROUTES.STOCKS_STATE, 'routes/stocks/state', 'État des stocks', {
      withRelooking: true,
      children: [
        { path: ':productSetId/:productId/history', skipCheckAccess: true },
        { path: ':productSetId/:productId/state', skipCheckAccess: true },
        route(ROUTES.STOCKS_EDIT, 'routes/stocks/editState', "Modifier l'état du stock", { skipCheckAccess: true }),
      ],
    }),
  ],
});

/** What is offered follows the setting of online payment and the module of the shop, not the shop's own setting. */
const onlineShopSection = ({ onlinePaymentConditions, clickAndCollectConditions }: POSRoutesOptions) => {
  const { onlinePaymentSetting } = onlinePaymentConditions;
  const { clickAndCollectModule } = clickAndCollectConditions;
  return route(ROUTES.CLICK_AND_COLLECT, 'routes/clickAndCollect/global', 'Boutique en ligne', {
    children: present(
      clickAndCollectModule
        ? route(ROUTES.CLICK_AND_COLLECT_SETTINGS, 'routes/clickAndCollect/settings', 'Réglages')
        : route(ROUTES.CLICK_AND_COLLECT_UPSELL, 'routes/clickAndCollect/upsell', 'Découvrir la boutique en ligne', {
            skipCheckAccess: true,
          }),
      onlinePaymentSetting &&
        route(ROUTES.CLICK_AND_COLLECT_ORDERS, 'routes/clickAndCollect/orders', 'Commandes Click & Collect', {
          isClickAndCollect: true,
        }),
      onlinePaymentSetting &&
        env.enable_click_and_shop === true &&
        route(ROUTES.CLICK_AND_SHOP_ORDERS, 'routes/clickAndCollect/ordersToShip', 'Commandes à expédier', {
          isClickAndShop: true,
        }),
      onlinePaymentSetting &&
        clickAndCollectModule &&
        route(ROUTES.CLICK_AND_COLLECT_PRODUCTS, 'routes/clickAndCollect/products', 'Produits'),
    ),
  });
};

export const posRoutes = (options: POSRoutesOptions): RouteEntry[] => {
  const { hasStripeTPEModuleEnabled, readerUsedSaved, stripeId, hasAcceptedCGS } = options.tpeConditions;
  return present(
    SALES,
    periodsSection(options),
    !options.isDeferredPaymentHidden && DEFERRED_PAYMENTS,
    accountingSection(options),
    options.hasCustomStats && CUSTOM_STATISTICS,
    !options.isGiftVoucherHidden && vouchersAndCuresSection(options),
    !options.hideOnlinePayment && onlinePaymentSection(options.onlinePaymentConditions),
    !options.isStripeTPEHidden && TPERoutes(hasStripeTPEModuleEnabled, readerUsedSaved, stripeId, hasAcceptedCGS, true),
    STOCKS,
    env.display_click_and_collect === true && !options.isClickAndCollectHidden && onlineShopSection(options),
    env.display_component_gallery === true && gallerySection,
  );
};
