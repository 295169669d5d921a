import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import {
  userSetUnavailabilitiesColor,
  userSubmittedCalendarSettings,
  userToggledSortedAttributionSetting,
} from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { updateMap } from '../../data/database';
import { COLORS_BY_NAME } from '../../helpers/palette';
import { startStore } from '../../shell/store.fake';
import { displaySettingsSideEffects } from './sideEffects';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../../data/database', () => ({ updateMap: vi.fn(async () => {}) }));

let store: ReturnType<typeof startStore>;
beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  store = startStore(displaySettingsSideEffects);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
});
afterEach(() => {
  store.stop();
  vi.useRealTimers();
});

it.each([
  [userSetUnavailabilitiesColor({ color: '#ABCDEF' }), 'unavColor', '#ABCDEF'],
  [userSetUnavailabilitiesColor({ color: COLORS_BY_NAME.noColor }), 'unavColor', null],
  [userToggledSortedAttributionSetting({ hasSortedAttribution: true }), 'hasSortedAttribution', true],
  [userToggledSortedAttributionSetting({ hasSortedAttribution: false }), 'hasSortedAttribution', null],
])('keeps a setting only while it says something: %o', async (action, name, value) => {
  store.dispatch(action);
  await vi.advanceTimersByTimeAsync(0);
  expect(updateMap).toHaveBeenCalledExactlyOnceWith('businesses/salon', { [`settings/${name}`]: value });
});

const hours = { enabled: false, order: 1 };
const submit = () =>
  store.dispatch(
    userSubmittedCalendarSettings({ useColoredCalendar: { enabled: true, order: 0 }, showHoursCalendar: hours }),
  );
const told = () => store.getState().toasts.map(({ type }) => type);

it('stores the colour beside the other settings of visits, and tells how it went', async () => {
  submit();
  await vi.advanceTimersByTimeAsync(500);
  const settings = { useColoredCalendar: true, calendar: { showHoursCalendar: hours } };
  expect(updateMap).toHaveBeenCalledExactlyOnceWith('businesses/salon/settings', settings);
  expect(told()).toEqual(['success']);
  vi.mocked(updateMap).mockRejectedValueOnce(new Error('full'));
  submit();
  await vi.advanceTimersByTimeAsync(500);
  expect(told()).toEqual(['success', 'error']);
});
