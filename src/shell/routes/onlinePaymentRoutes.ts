import { ROUTES } from '../../core/routeNames';
import { present, type RouteEntry, route } from './routeEntry';

export interface OnlinePaymentConditions {
  readonly onlinePaymentModule: boolean;
  readonly onlinePaymentSetting: boolean;
}

/** Tabs of the screen of transactions. */
export const ONLINE_TAB = 1;
export const TPE_STRIPE_TAB = 2;

export const payoutsRoute: RouteEntry = route(
  ROUTES.ONLINE_PAYMENT_PAYOUT,
  'routes/onlinePayment/tempPayouts',
  'Virements hebdomadaires',
);

export const transactionsRoute = (activeTabIndex: number): RouteEntry =>
  route(ROUTES.ONLINE_PAYMENT_TRANSACTION, 'routes/onlinePayment/transactions', 'Transactions', { activeTabIndex });

/** The section stands in the register's menu when there is a register, else in that of the administration. */
export const onlinePaymentSection = ({ onlinePaymentModule, onlinePaymentSetting }: OnlinePaymentConditions) =>
  route(ROUTES.ONLINE_PAYMENT, 'routes/onlinePayment/global', 'Paiement avec Stripe', {
    children: present(
      onlinePaymentModule &&
        route(ROUTES.ONLINE_PAYMENT_SETTINGS, 'routes/onlinePayment/tempSettings', 'Réglages paiement en ligne'),
      !onlinePaymentModule &&
        route(ROUTES.ONLINE_PAYMENT_UPSELL, 'routes/onlinePayment/upsell', 'Découvrir le prépaiement', {
          skipCheckAccess: true,
        }),
      onlinePaymentModule && onlinePaymentSetting && payoutsRoute,
      onlinePaymentSetting && transactionsRoute(ONLINE_TAB),
    ),
  });
