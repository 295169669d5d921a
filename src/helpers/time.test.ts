/*
 * Checks that minutes become times of day or durations, that typed times are read back, and where
 * the limit of 48 hours lies. Only the last test depends on the clock, which it freezes and then
 * gives back.
 */
import { describe, expect, it, vi } from 'vitest';
import {
  formatDuration,
  formatTime,
  isMoreThan48HFromAppointment,
  minutesFromTimeString,
  timeStringFromMinutes,
} from './time';

describe('times of day', () => {
  it.each([
    [0, '00:00'],
    [5, '00:05'],
    [545, '09:05'],
    [1439, '23:59'],
    [1440, '24:00'],
  ])('writes %d minutes as %s and reads them back', (minutes, text) => {
    expect(formatTime(minutes)).toBe(text);
    expect(timeStringFromMinutes(minutes)).toBe(text);
    expect(minutesFromTimeString(text)).toBe(minutes);
  });

  it('reads what people type', () => {
    // Without a separator all digits count as hours: "930" is 930 times 60.
    expect(['9h30', '9 : 30', '12', '', '930'].map(minutesFromTimeString)).toEqual([570, 570, 720, 0, 55_800]);
    expect([null, undefined, '', 'x'].map(timeStringFromMinutes)).toEqual(['', '', '', '']);
  });
});

describe('durations', () => {
  // The third column keeps the blank that joins an empty part, so whole hours end in one and zero
  // minutes leave nothing else.
  it.each([
    [0, '0min', ' '],
    [45, '45min', ' 45 min'],
    [60, '1h', '1 h '],
    [61, '1h 1', '1 h 1 min'],
    [90, '1h 30', '1 h 30 min'],
    [1440, '24h', '24 h '],
  ])('writes %d minutes', (minutes, short, inUnits) => {
    const translate = (path: string) => (path === 'durations/short/hours' ? 'h' : 'min');
    expect(formatDuration(minutes)).toBe(short);
    expect(formatDuration(minutes, true, false, translate)).toBe(inUnits);
    expect(formatDuration(minutes, false, true, translate)).toBe(inUnits.replace(/ /g, ''));
  });
});

it('counts exactly 48 hours before an appointment as too late', () => {
  vi.useFakeTimers({ now: 1_000_000 });
  // The comparison is strict; one millisecond more is needed, as the next line shows.
  expect(isMoreThan48HFromAppointment(1_000_000 + 48 * 3_600_000)).toBe(false);
  expect(isMoreThan48HFromAppointment(1_000_001 + 48 * 3_600_000)).toBe(true);
  vi.useRealTimers();
});
