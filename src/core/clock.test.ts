/*
 * Checks that the day changes once at the salon's midnight, and that it follows the time zone. The
 * first test runs the side effects on a fake clock; the second needs only the selector and ticks
 * with a given time.
 */
import { DateTime, Settings } from 'luxon';
import { afterEach, expect, it, vi } from 'vitest';
import { setTimeZone } from '../helpers/dates';
import { startStore } from '../shell/store.fake';
import { currentDaySelector, currentTimeSideEffects } from './clock';
import { currentDayHasChanged, currentTimeChanged } from './globalUI/state';

vi.mock('./environment', () => ({ env: {} }));

// The fake clock and Luxon's default zone are global, so they would leak into the next test.
afterEach(() => {
  vi.useRealTimers();
  Settings.defaultZone = 'system';
});

it('a new day begins once, at midnight of the salon', () => {
  setTimeZone('Europe/Paris');
  vi.useFakeTimers({ now: Date.parse('2026-03-02T22:58:00Z') });
  const { dispatch, getState, types, stop } = startStore(currentTimeSideEffects);
  const tick = (time: string) => {
    vi.setSystemTime(Date.parse(time));
    dispatch(currentTimeChanged());
    return currentDaySelector(getState());
  };
  const evening = tick('2026-03-02T22:59:00Z');
  const newDays = () => types().filter((type) => type === currentDayHasChanged.type).length;
  const before = newDays();
  tick('2026-03-02T22:59:59Z');
  expect(newDays()).toBe(before);
  // Paris is at UTC+1 in March, so 23:00Z is midnight there.
  const night = tick('2026-03-02T23:00:00Z');
  expect(night.toISO()).toBe('2026-03-03T00:00:00.000+01:00');
  expect(night).not.toBe(evening);
  expect(tick('2026-03-03T08:00:00Z')).toBe(night);
  expect(newDays()).toBe(before + 1);
  stop();
});

it('the day follows the time zone of the salon that is opened', () => {
  setTimeZone('UTC');
  const { dispatch, getState, stop } = startStore();
  // A function, because the text has no offset: each call reads it in the zone set at that moment.
  const noon = () => ({ ...currentTimeChanged(), payload: { currentTime: DateTime.fromISO('2026-03-02T12:00') } });
  dispatch(noon());
  expect(currentDaySelector(getState()).toISO()).toBe('2026-03-02T00:00:00.000Z');
  setTimeZone('Europe/Paris');
  dispatch(noon());
  expect(currentDaySelector(getState()).toISO()).toBe('2026-03-02T00:00:00.000+01:00');
  stop();
});
