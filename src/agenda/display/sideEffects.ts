import { call, delay, put, select, takeEvery } from 'typed-redux-saga';
import {
  userPendingCalendarSettings,
  userSetUnavailabilitiesColor,
  userSubmittedCalendarSettings,
  userToggledColoredCalendarSetting,
  userToggledSortedAttributionSetting,
} from '../../core/business/actions';
import type { CalendarSettings } from '../../core/business/records';
import { saveBusinessFields } from '../../core/business/saving';
import { currentBusiness } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import { updateMap } from '../../data/database';
import { changedFields } from '../../helpers/changedFields';
import { COLORS_BY_NAME } from '../../helpers/palette';
import { below } from '../../helpers/records';
import { getSettingsCalendar } from './selectors';

const saveSetting = (name: string, value: unknown) => saveBusinessFields({ [`settings/${name}`]: value });

/** For so long at least the button says that it saves. */
const SEEN = 500;

function* saveBlockSettings({ payload }: ReturnType<typeof userSubmittedCalendarSettings>) {
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const { calendar: stored = {}, useColoredCalendar: wasColored = false } =
    (yield* select(currentBusiness))?.settings.initialCalendarSettings ?? {};
  const former = getSettingsCalendar.resultFunc(stored, wasColored).toObject();
  // Colleagues may have changed the others.
  const { useColoredCalendar, ...calendar } = changedFields<CalendarSettings>(former, payload);
  yield* put(userPendingCalendarSettings({ businessId, pending: true }));
  try {
    yield* delay(SEEN);
    yield* call(updateMap, `businesses/${businessId}/settings`, {
      ...(useColoredCalendar && { useColoredCalendar: useColoredCalendar.enabled }),
      ...below('calendar', calendar),
    });
    yield* put(PushToastAction({ type: 'success', title: 'admin/appointmentPreviewManagement/toast/success' }));
  } catch (error) {
    console.warn('The look of visits could not be saved.', error);
    yield* put(PushToastAction({ type: 'error', title: 'admin/appointmentPreviewManagement/toast/error' }));
  }
  yield* put(userPendingCalendarSettings({ businessId, pending: false }));
}

/** How the agenda shows visits, and to whom online bookings without a wish go. */
export function* displaySettingsSideEffects(): Generator {
  yield* takeEvery(userSubmittedCalendarSettings, saveBlockSettings);
  yield* takeEvery(userToggledColoredCalendarSetting, ({ payload }) =>
    saveSetting('useColoredCalendar', payload.useColoredCalendar),
  );
  yield* takeEvery(userToggledSortedAttributionSetting, ({ payload }) =>
    saveSetting('hasSortedAttribution', payload.hasSortedAttribution || null),
  );
  yield* takeEvery(userSetUnavailabilitiesColor, ({ payload: { color } }) =>
    saveSetting('unavColor', color === COLORS_BY_NAME.noColor ? null : color),
  );
}
