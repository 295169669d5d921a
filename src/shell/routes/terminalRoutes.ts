import { ROUTES } from '../../core/routeNames';
import { payoutsRoute, TPE_STRIPE_TAB, transactionsRoute } from './onlinePaymentRoutes';
import { present, type RouteEntry, route } from './routeEntry';

const terminalEntries = (readerUsedSaved: string | null, stripeId: string | null, hasAcceptedCGS: boolean) =>
  present(
    readerUsedSaved !== 'other' &&
      Boolean(stripeId) &&
      hasAcceptedCGS &&
      route(ROUTES.STRIPE_TPE_CONNECT_READER, 'tpe/menu/connect', 'Connecter un TPE'),
    // One screen under two titles: it shows the terms until they are accepted.
    hasAcceptedCGS
      ? route(ROUTES.STRIPE_TPE_SETTINGS, 'tpe/menu/settings', 'Réglages', { skipCheckAccess: false })
      : route(ROUTES.STRIPE_TPE_CGS, 'tpe/menu/cgs', 'CGS', { skipCheckAccess: true }),
    hasAcceptedCGS && payoutsRoute,
    hasAcceptedCGS && transactionsRoute(TPE_STRIPE_TAB),
  );

/** The card terminal's section of the register's menu. */
export const TPERoutes = (
  hasStripeTPEModuleEnabled = false,
  readerUsedSaved: string | null,
  stripeId: string | null,
  hasAcceptedCGS: boolean,
  skipCheckAccess: boolean,
): RouteEntry =>
  route(ROUTES.STRIPE_TPE, 'tpe/menu/main', 'Terminal de paiement', {
    children: hasStripeTPEModuleEnabled
      ? terminalEntries(readerUsedSaved, stripeId, hasAcceptedCGS)
      : [
          route(ROUTES.STRIPE_TPE_CONNECT_READER, 'tpe/menu/promote', 'Découvrez le terminal de paiement', {
            skipCheckAccess,
          }),
        ],
  });
