import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import {
  businessHasLoaded,
  userSetUnavailabilitiesColor,
  userSubmittedCalendarSettings,
  userToggledCalendarSetting,
  userToggledSortedAttributionSetting,
} from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { updateMap } from '../../data/database';
import { COLORS_BY_NAME } from '../../helpers/palette';
import { startStore } from '../../shell/store.fake';
import { getSettingsCalendar } from './selectors';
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

const submit = () => store.dispatch(userSubmittedCalendarSettings(getSettingsCalendar(store.getState()).toObject()));
const told = () => store.getState().toasts.map(({ type }) => type);

it('stores what was changed of visits, the colour beside the rest, and tells how it went', async () => {
  const calendar = { showHoursCalendar: { enabled: false, order: 1 } };
  store.dispatch(businessHasLoaded({ id: 'salon', business: { settings: { calendar } } }));
  const toggle = (key: string, enabled: boolean, order: number) =>
    store.dispatch(userToggledCalendarSetting({ businessId: 'salon', setting: { key, enabled, order } }));
  toggle('showServicesCalendar', false, 3);
  submit();
  await vi.advanceTimersByTimeAsync(500);
  toggle('useColoredCalendar', true, 0);
  toggle('showServicesCalendar', true, 3);
  submit();
  await vi.advanceTimersByTimeAsync(500);
  expect(vi.mocked(updateMap).mock.calls).toEqual([
    ['businesses/salon/settings', { 'calendar/showServicesCalendar': { enabled: false, order: 3 } }],
    ['businesses/salon/settings', { useColoredCalendar: true }],
  ]);
  expect(told()).toEqual(['success']);
  vi.mocked(updateMap).mockRejectedValueOnce(new Error('full'));
  submit();
  await vi.advanceTimersByTimeAsync(500);
  expect(told()).toEqual(['success', 'error']);
});
