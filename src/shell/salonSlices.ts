import { displayingAttendancesMenu } from '../agenda/attendance/menuState';
import { clipboard } from '../agenda/form/clipboard';
import { calendarUI } from '../agenda/state';
import { accessCodes } from '../auth/accessCodes/state';
import {
  attendances,
  bindings,
  lastCreatedBindings,
  lastCreatedVevents,
  loadingVevents,
  vevents,
} from '../calendar/state';
import { smsCampaignQuotationReducer } from '../campaigns/state';
import { brandContent } from '../catalogue/brandContent/state';
import { goodsTags } from '../catalogue/goodsTags/state';
import { services } from '../catalogue/services/state';
import { blacklistedNumbers } from '../customers/blacklist/state';
import { nacrelleLoyalty } from '../customers/kitty/state';
import { customers, searchReducer } from '../customers/state';
import { businessNotifications } from '../notifications/state';
import { stripeId } from '../onlinePayment/account/state';
import { clickAndCollectReducer } from '../onlineShop/state';
import { tpeReducer } from '../pos/terminal/state';
import { pendingReviews, rejectedReviews, reviews } from '../reviews/state';
import { businessWebsites } from '../settings/presence/websites';
import { absenceReasons } from '../staff/absences/state';
import { absenceReporting } from '../staff/reports/state';
import { timeClocks } from '../staff/timeClocks/state';
import { pos } from './registerSlices';

/** The slices of the open salon, one line each. They begin anew when the salon is left. */
export const salonSlices = {
  absenceReasons,
  absenceReporting,
  attendances,
  bindings,
  brandContent,
  businessWebsites,
  businessNotifications,
  calendarUI,
  accessCodes,
  displayingAttendancesMenu,
  pos,
  blacklistedNumbers,
  clickAndCollectReducer,
  clipboard,
  customers,
  goodsTags,
  lastCreatedBindings,
  lastCreatedVevents,
  loadingVevents,
  nacrelleLoyalty,
  pendingReviews,
  rejectedReviews,
  reviews,
  searchReducer,
  services,
  stripeId,
  timeClocks,
  tpe: tpeReducer,
  smsCampaignQuotationReducer,
  vevents,
};
