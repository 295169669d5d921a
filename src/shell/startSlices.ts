import { auth } from '../auth/state';
import { settingsReducer } from '../catalogue/services/displayMode';
import { businesses } from '../core/business/state';
import { globalUI } from '../core/globalUI/state';
import { technicalEvents } from '../core/pendingEvents';
import { toasts } from '../core/toasts/state';
import { currentDatabase } from '../data/currentDatabase';
import { localeReducer } from '../i18n/locale';
import { clockInReporting } from '../staff/reports/state';
import { maintenanceMode, remoteControl } from './remoteControl/state';

/** The slices that outlast the salon that is open, one line each. */
export const lastingSlices = {
  auth,
  clockInReporting,
  globalUI,
  localeReducer,
  maintenanceMode,
  remoteControl,
  settingsReducer,
  technicalEvents,
  toasts,
};

/** Of the open salon, and there before its code: the few that signing in reads. */
export const earlySalonSlices = {
  businesses,
  currentDatabase,
};
