import { ROUTES } from '../../core/routeNames';
import { type Condition, every, not, onlinePaymentModule, onlinePaymentSetting } from './conditions';
import { type RouteEntry, route } from './routeEntry';

/** Tabs of the screen of transactions. */
const ONLINE_TAB = 1;
export const TPE_STRIPE_TAB = 2;

export const payoutsRoute = (when: Condition): RouteEntry =>
  route(ROUTES.ONLINE_PAYMENT_PAYOUT, 'routes/onlinePayment/tempPayouts', { when });

export const transactionsRoute = (activeTabIndex: number, when: Condition): RouteEntry =>
  route(ROUTES.ONLINE_PAYMENT_TRANSACTION, 'routes/onlinePayment/transactions', { activeTabIndex, when });

/** The section stands in the register's menu when there is a register, else in that of the administration. */
export const onlinePaymentSection = (when: Condition): RouteEntry =>
  route(ROUTES.ONLINE_PAYMENT, 'routes/onlinePayment/global', {
    when,
    children: [
      route(ROUTES.ONLINE_PAYMENT_SETTINGS, 'routes/onlinePayment/tempSettings', { when: onlinePaymentModule }),
      route(ROUTES.ONLINE_PAYMENT_UPSELL, 'routes/onlinePayment/upsell', {
        when: not(onlinePaymentModule),
        skipCheckAccess: true,
      }),
      payoutsRoute(every(onlinePaymentModule, onlinePaymentSetting)),
      transactionsRoute(ONLINE_TAB, onlinePaymentSetting),
    ],
  });
