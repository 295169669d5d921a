import { ADMIN_MENU, CUSTOMERS_ADMIN, POS_MODULE } from '../core/globalUI/records';
import { userNavigatedToModuleTab } from '../core/globalUI/state';
import { ROUTES } from '../core/routeNames';

/** Where notifications lead. */
export const placesOfNews = {
  reviews: userNavigatedToModuleTab({ tab: CUSTOMERS_ADMIN, tabIndex: 1 }),
  description: userNavigatedToModuleTab({
    tab: ADMIN_MENU,
    navigateProps: { setIndex: 0, goToMenu: ROUTES.BUSINESS_DESCRIPTION },
  }),
  instalments: userNavigatedToModuleTab({ tab: POS_MODULE, navigateProps: { goToMenu: ROUTES.DEFERRED_PAYMENTS } }),
} as const;
