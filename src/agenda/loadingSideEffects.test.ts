/*
 * Runs the agenda's loading sagas in a test store, with the functions that load from the server
 * mocked. The tests dispatch what the app would and then look at which calendars were followed or
 * shown and which days were asked for. The order of the dispatches matters, since the sagas ignore
 * much until the app counts as loaded.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { fetchDays, followCalendars } from '../calendar/loading';
import { businessHasLoaded, changeBusiness } from '../core/business/actions';
import { appLoadedStateChanged, currentBusinessChanged, presenceStatusChanged } from '../core/globalUI/state';
import { startStore } from '../shell/store.fake';
import { calendarLoadingRefHasBeenSet, calendarNavToDate, calendarsVisibilityChanged } from './actions';
import { calendarLoadingSideEffects } from './loadingSideEffects';
import { getVisibleCalendars } from './selectors';

vi.mock('../core/environment', () => ({ env: {} }));
vi.mock('../platform/storage', () => ({ storage: { set: async () => {} } }));
vi.mock('../calendar/loading', () => ({ followCalendars: vi.fn(async () => {}), fetchDays: vi.fn() }));

afterEach(() => {
  // The second test runs on real timers and mustn't inherit faked ones.
  vi.useRealTimers();
});

it.each([
  ['stays open', [], [['lea']]],
  ['is left at once', [changeBusiness()], []],
])('a new calendar of a salon that %s', async (_, actions, followed) => {
  vi.useFakeTimers();
  // Forgets the calls of the row before but keeps the mocked result.
  vi.mocked(followCalendars).mockClear();
  const { dispatch, stop } = startStore(calendarLoadingSideEffects);
  dispatch(currentBusinessChanged({ businessId: 'salon' }));
  dispatch(calendarLoadingRefHasBeenSet({ ref: '2026-03-02' }));
  // Has to come before the business: new calendars are passed over while the app hasn't loaded.
  dispatch(appLoadedStateChanged({ hasLoaded: true }));
  dispatch(businessHasLoaded({ id: 'salon', business: { calendars: { staff: { children: { lea: {} } } } } }));
  // Leaving falls into the pause of 2000 ms before following, and so ends the wait before anything
  // is asked for.
  for (const action of actions) dispatch(action);
  await vi.advanceTimersByTimeAsync(5000);
  expect(vi.mocked(followCalendars).mock.calls.map(([{ calendarIds }]) => calendarIds)).toEqual(followed);
  stop();
});

it('a colleague who is restored is shown again', () => {
  const { dispatch, getState, stop } = startStore(calendarLoadingSideEffects);
  const staffWith = (lea: { deletedAt?: number }) =>
    businessHasLoaded({ id: 'salon', business: { calendars: { staff: { children: { lea, max: {}, tom: {} } } } } });
  dispatch(currentBusinessChanged({ businessId: 'salon' }));
  dispatch(staffWith({}));
  dispatch(calendarsVisibilityChanged({ calendarIds: ['lea', 'max'], visible: true, exclusive: true }));
  dispatch(appLoadedStateChanged({ hasLoaded: true }));
  // Hides `lea` and leaves `max` visible; the saga remembers this state to compare the next one
  // with.
  dispatch(staffWith({ deletedAt: 1 }));
  expect(getVisibleCalendars(getState())).toEqual(['max']);
  dispatch(staffWith({}));
  // This is checked at once, without the pause that new calendars wait for, so it is the watch on
  // restored ones that shows `lea`. She is added at the end.
  expect(getVisibleCalendars(getState())).toEqual(['max', 'lea']);
  stop();
});

it('days of the past that were opened without a connection come once it is back, be it slowly', async () => {
  vi.useFakeTimers();
  // The first try fails and the second never settles, so the count stays at two.
  vi.mocked(fetchDays)
    .mockReset()
    .mockRejectedValueOnce(new Error('No connection to read.'))
    .mockReturnValue(new Promise(() => {}));
  const { dispatch, stop } = startStore(calendarLoadingSideEffects);
  dispatch(currentBusinessChanged({ businessId: 'salon' }));
  dispatch(calendarLoadingRefHasBeenSet({ ref: '2026-03-02' }));
  dispatch(appLoadedStateChanged({ hasLoaded: true }));
  dispatch(calendarNavToDate('2025-03-04'));
  // Without a connection the navigation asks for nothing.
  expect(fetchDays).not.toHaveBeenCalled();
  dispatch(presenceStatusChanged({ connected: true }));
  // The second try follows after 3000 ms, longer than `waitFor` waits by default.
  await vi.waitFor(() => expect(fetchDays).toHaveBeenCalledTimes(2), { timeout: 10_000 });
  expect(vi.mocked(fetchDays).mock.lastCall?.[1]).toMatchObject({ first: '2025-03-04' });
  stop();
});
