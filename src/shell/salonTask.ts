import { all, fork } from 'typed-redux-saga';
import { attendancesMenuSideEffects } from '../agenda/attendance/menuSideEffects';
import { displaySettingsSideEffects } from '../agenda/display/sideEffects';
import { calendarLoadingSideEffects } from '../agenda/loadingSideEffects';
import { accessCodesSideEffects } from '../auth/accessCodes/sideEffects';
import { calendarsSideEffects } from '../calendar/admin/sideEffects';
import { calendarSideEffects } from '../calendar/sideEffects';
import { smsCampaignSideEffects } from '../campaigns/sideEffects';
import { brandContentSideEffects } from '../catalogue/brandContent/sideEffects';
import { servicesSideEffects } from '../catalogue/services/sideEffects';
import { guarded } from '../core/guarded';
import { offerScreens } from '../core/modals';
import { nacrelleLoyaltySideEffects } from '../customers/kitty/sideEffects';
import { customersObjectIdsSideEffects } from '../customers/objectIds';
import { customersSideEffects } from '../customers/sideEffects';
import { timeLogsSideEffects } from '../data/timeLogs';
import { notificationsSideEffects } from '../notifications/sideEffects';
import { giftCardsSideEffects } from '../onlinePayment/giftCards';
import { onlinePaymentSettingsSideEffects } from '../onlinePayment/settings/sideEffects';
import { attemptConnection } from '../pos/printer/bridge';
import { technicalFormPrintSideEffects } from '../pos/printer/sideEffects';
import { reviewsSideEffects } from '../reviews/sideEffects';
import { openingHoursSideEffects } from '../settings/openingHours/sideEffects';
import { descriptionsSideEffects } from '../settings/presence/descriptions';
import { presenceSideEffects } from '../settings/presence/sideEffects';
import { businessSideEffects, posModuleSideEffects } from './businessTasks';
import { modalRoutes } from './modalRoutes';
import { preloadingSideEffects } from './preloading';
import { toastsSideEffects } from './toasts';

/** The long-running tasks of the domains that need an open salon, one line each, in the order in which they start. */
const DOMAIN_TASKS: readonly (() => Generator)[] = [
  businessSideEffects,
  posModuleSideEffects,
  calendarLoadingSideEffects,
  calendarSideEffects,
  calendarsSideEffects,
  displaySettingsSideEffects,
  openingHoursSideEffects,
  presenceSideEffects,
  descriptionsSideEffects,
  timeLogsSideEffects,
  toastsSideEffects,
  customersObjectIdsSideEffects,
  customersSideEffects,
  nacrelleLoyaltySideEffects,
  servicesSideEffects,
  giftCardsSideEffects,
  onlinePaymentSettingsSideEffects,
  brandContentSideEffects,
  attendancesMenuSideEffects,
  accessCodesSideEffects,
  smsCampaignSideEffects,
  reviewsSideEffects,
  notificationsSideEffects,
  technicalFormPrintSideEffects,
  preloadingSideEffects,
];

export function* salonTask(): Generator {
  offerScreens(modalRoutes);
  yield* fork(attemptConnection);
  yield* all(DOMAIN_TASKS.map((task) => fork(guarded, task)));
}
