import { call, delay, put, select, takeEvery } from 'typed-redux-saga';
import {
  userPendingCalendarSettings,
  userSetUnavailabilitiesColor,
  userSubmittedCalendarSettings,
  userToggledColoredCalendarSetting,
  userToggledSortedAttributionSetting,
} from '../../core/business/actions';
import { saveBusinessFields } from '../../core/business/saving';
import { currentBusinessId } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import { updateMap } from '../../data/database';
import { handleError } from '../../helpers/errors';
import { COLORS_BY_NAME } from '../../helpers/palette';

const saveSetting = (name: string, value: unknown) => saveBusinessFields({ [`settings/${name}`]: value });

/** For so long at least the button says that it saves. */
const SEEN = 500;

function* saveBlockSettings({ payload }: ReturnType<typeof userSubmittedCalendarSettings>) {
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const { useColoredCalendar, ...calendar } = payload;
  yield* put(userPendingCalendarSettings({ businessId, pending: true }));
  try {
    yield* delay(SEEN);
    const settings = { useColoredCalendar: useColoredCalendar?.enabled ?? false, calendar };
    yield* call(updateMap, `businesses/${businessId}/settings`, settings);
    yield* put(PushToastAction({ type: 'success', title: 'admin/appointmentPreviewManagement/toast/success' }));
  } catch (error) {
    handleError(error);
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
