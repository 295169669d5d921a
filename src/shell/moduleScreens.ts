import type { AnyComponent, ModuleTab } from '../core/globalUI/records';
import { lazyComponent } from '../core/lazyComponent';
import type { OfferedScreen } from '../core/modals';

/** A salon opens on it. */
export const landingScreen = lazyComponent(() => import('./CalendarModule'), 'CalendarModule');

/** The screen of each module, one line each. */
export const moduleScreens: Readonly<Partial<Record<ModuleTab, AnyComponent & OfferedScreen>>> = {
  CALENDAR: landingScreen,
  POS: lazyComponent(() => import('./POSModuleShell'), 'POSModuleShell'),
  POS_UPSELL: lazyComponent(() => import('./POSUpsell'), 'POSUpsell'),
  CUSTOMERS_ADMIN: lazyComponent(() => import('./CustomersScreen'), 'CustomersScreen'),
  ADMIN_MENU: lazyComponent(() => import('./AdminScreen'), 'AdminScreen'),
};
