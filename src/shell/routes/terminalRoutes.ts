import { hideStripeTPE } from '../../core/business/countryGates';
import { businessHasStripeTPEModuleEnabledSelector } from '../../core/business/selectors';
import { ROUTES } from '../../core/routeNames';
import { TPE_STRIPE_TAB } from '../../onlinePayment/payouts/tabs';
import { every, hasAcceptedTerms, not } from './conditions';
import { payoutsRoute, transactionsRoute } from './onlinePaymentRoutes';
import { type RouteEntry, route } from './routeEntry';

const hasTerminal = businessHasStripeTPEModuleEnabledSelector;
const isReady = every(hasTerminal, hasAcceptedTerms);

/** The card terminal's section of the register's menu. Readers are connected once the salon has a payment account. */
export const terminalSection: RouteEntry = route(ROUTES.STRIPE_TPE, 'tpe/menu/main', {
  when: not(hideStripeTPE),
  children: [
    // One screen under two titles: it shows the terms until they are accepted.
    route(ROUTES.STRIPE_TPE_SETTINGS, 'tpe/menu/settings', { when: isReady, skipCheckAccess: false }),
    route(ROUTES.STRIPE_TPE_CGS, 'tpe/menu/cgs', {
      when: every(hasTerminal, not(hasAcceptedTerms)),
      skipCheckAccess: true,
    }),
    payoutsRoute(isReady),
    transactionsRoute(TPE_STRIPE_TAB, isReady),
    route(ROUTES.STRIPE_TPE_CONNECT_READER, 'tpe/menu/promote', {
      when: not(hasTerminal),
      skipCheckAccess: true,
      screen: 'TpeUpsellComponent',
    }),
  ],
});
