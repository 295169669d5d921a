import { overlay, type Part } from '../../helpers/overlay';
import { type AdminRoutesOptions, adminRoutes } from './adminRoutes';
import { calendarRoutes } from './calendarRoutes';
import { type POSRoutesOptions, posRoutes } from './posRoutes';
import type { RouteEntry } from './routeEntry';

type RoutesOptions = AdminRoutesOptions & POSRoutesOptions;

const DEFAULTS: RoutesOptions = {
  hasPOS: false,
  hideOnlinePayment: false,
  hasBusinessWebsite: false,
  hasCustomStats: false,
  onlinePaymentConditions: { onlinePaymentModule: false, onlinePaymentSetting: false },
  clickAndCollectConditions: { clickAndCollectModule: false, clickAndCollectSetting: false },
  businessId: '',
  hideBrandContent: false,
  hideLoyalty: false,
  isCureHidden: false,
  isPaymentMethodsHidden: false,
  isGiftVoucherHidden: false,
  isOnlineGiftVouchersHidden: false,
  isTipsHidden: false,
  isDeferredPaymentHidden: false,
  isClickAndCollectHidden: false,
  isStripeTPEHidden: false,
  isWhiteLabelHidden: false,
  isTimeClockHidden: false,
  hasTimeClockEnabled: false,
  tpeConditions: { hasStripeTPEModuleEnabled: false, readerUsedSaved: 'multi', stripeId: null, hasAcceptedCGS: false },
  canDeleteReceipts: false,
  forAccessCodePage: false,
};

/** The navigation tree of a module tab: what its menu shows, and what an access code can permit. */
export function getRoutes({ tab, ...given }: Part<RoutesOptions> & { tab: string }): readonly RouteEntry[] | undefined {
  const options = overlay<RoutesOptions>(DEFAULTS, given);
  if (tab === 'CALENDAR') return calendarRoutes(options);
  if (tab === 'ADMIN') return adminRoutes(options);
  if (tab === 'POS') return posRoutes(options);
  console.error(`No tab found for tab ${tab}`);
  return undefined;
}
