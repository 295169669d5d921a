/*
 * Builds the entries of online payment around conditions that are functions of the state. The
 * section shows its settings while the module is on and an upsell while it is off, never both.
 * Payouts need both module and setting, but transactions need the setting alone, so they stay
 * reachable after the module is given up.
 */
import { ROUTES } from '../../core/routeNames';
import { ONLINE_TAB } from '../../onlinePayment/payouts/tabs';
import { type Condition, every, not, onlinePaymentModule, onlinePaymentSetting } from './conditions';
import { type RouteEntry, route } from './routeEntry';

/**
 * Only the condition varies: value and screen are fixed, so entries built here for different
 * sections share one permission.
 */
export const payoutsRoute = (when: Condition): RouteEntry =>
  route(ROUTES.ONLINE_PAYMENT_PAYOUT, 'routes/onlinePayment/tempPayouts', { when, screen: 'OnlinePaymentPayouts' });

/**
 * The tab index travels on the entry itself, so callers can open the same screen on different
 * tabs.
 */
export const transactionsRoute = (activeTabIndex: number, when: Condition): RouteEntry =>
  route(ROUTES.ONLINE_PAYMENT_TRANSACTION, 'routes/onlinePayment/transactions', {
    activeTabIndex,
    when,
    screen: 'OnlinePaymentTransactions',
  });

/** The section stands in the register's menu when there is a register, else in that of the administration. */
export const onlinePaymentSection = (when: Condition): RouteEntry =>
  route(ROUTES.ONLINE_PAYMENT, 'routes/onlinePayment/global', {
    when,
    children: [
      route(ROUTES.ONLINE_PAYMENT_SETTINGS, 'routes/onlinePayment/tempSettings', {
        when: onlinePaymentModule,
        screen: 'OnlinePaiement',
      }),
      route(ROUTES.ONLINE_PAYMENT_UPSELL, 'routes/onlinePayment/upsell', {
        when: not(onlinePaymentModule),
        screen: 'UpsellOnlinePayment',
        skipCheckAccess: true,
      }),
      payoutsRoute(every(onlinePaymentModule, onlinePaymentSetting)),
      transactionsRoute(ONLINE_TAB, onlinePaymentSetting),
    ],
  });
