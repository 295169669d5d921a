import { hideStripeTPE } from '../../core/business/countryGates';
import { businessHasStripeTPEModuleEnabledSelector } from '../../core/business/selectors';
import { ROUTES } from '../../core/routeNames';
import { selectStripeId } from '../../onlinePayment/account/state';
import { TPE_STRIPE_TAB } from '../../onlinePayment/payouts/tabs';
import { selectReaderUsedSettings } from '../../pos/terminal/state';
import { type Condition, every, hasAcceptedTerms, not } from './conditions';
import { payoutsRoute, transactionsRoute } from './onlinePaymentRoutes';
import { type RouteEntry, route } from './routeEntry';

const hasTerminal = businessHasStripeTPEModuleEnabledSelector;
const usesOurReaders: Condition = (state) => selectReaderUsedSettings(state) !== 'other';
const hasPaymentAccount: Condition = (state) => selectStripeId(state) !== null;
const isReady = every(hasTerminal, hasAcceptedTerms);

/** The card terminal's section of the register's menu. Readers are connected once the salon has a payment account. */
export const terminalSection: RouteEntry = route(ROUTES.STRIPE_TPE, 'tpe/menu/main', {
  when: not(hideStripeTPE),
  children: [
    route(ROUTES.STRIPE_TPE_CONNECT_READER, 'tpe/menu/connect', {
      when: every(isReady, usesOurReaders, hasPaymentAccount),
      screen: 'ConnectReaderComponent',
      withRelooking: true,
    }),
    // One screen under two titles: it shows the terms until they are accepted.
    route(ROUTES.STRIPE_TPE_SETTINGS, 'tpe/menu/settings', {
      when: isReady,
      skipCheckAccess: false,
      screen: 'SettingsComponent',
      withRelooking: true,
    }),
    route(ROUTES.STRIPE_TPE_CGS, 'tpe/menu/cgs', {
      when: every(hasTerminal, not(hasAcceptedTerms)),
      skipCheckAccess: true,
      screen: 'SettingsComponent',
      withRelooking: true,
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
