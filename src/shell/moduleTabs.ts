import { createSelector } from '@reduxjs/toolkit';
import { hasPOS, hidePOSTab } from '../core/business/countryGates';
import { currentModuleTab } from '../core/business/selectors';
import type { ModuleTab } from '../core/globalUI/records';
import { adminMenu, posMenu } from './routes/moduleTrees';

/** The tabs of the toolbar, in order: those that have something to show. */
export const moduleTabs = createSelector(
  [hasPOS, hidePOSTab, currentModuleTab, posMenu, adminMenu],
  (hasRegister, registerIsHidden, current, registerMenu, administrationMenu) => {
    const isOffered: Readonly<Record<ModuleTab, boolean>> = {
      CALENDAR: true,
      POS: hasRegister && !registerIsHidden && registerMenu.length > 0,
      POS_UPSELL: !hasRegister && !registerIsHidden,
      // Stands in the place of the customer search while it is open.
      CUSTOMERS_ADMIN: current === 'CUSTOMERS_ADMIN',
      ADMIN_MENU: administrationMenu.length > 0,
    };
    const order: readonly ModuleTab[] = ['CALENDAR', 'POS', 'POS_UPSELL', 'CUSTOMERS_ADMIN', 'ADMIN_MENU'];
    return order.filter((tab) => isOffered[tab]);
  },
);
