/*
 * Expands stored rules into lists of local start texts and compares them exactly, order included.
 * A table pairs each rule and range of days with its expected starts; the tests after it cover
 * ranges with times, the zone of the device, rules that yield nothing, and counts. The zone and
 * the console are shared by all tests, so they are put back after each one.
 */
import { Settings } from 'luxon';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { occurrencesBefore, occurrencesBetween, type StoredRule } from './recurrence';

// Otherwise the New York zone and the silenced console would carry over into the tests that
// follow.
afterEach(() => {
  vi.restoreAllMocks();
  Settings.defaultZone = 'system';
});

const days = (starts: readonly string[]) => starts.map((start) => start.slice(0, 10));

/**
 * The three starts fall on a Wednesday, a Friday and a Wednesday. A rule that names no days
 * repeats that of its start: Fridays for the weekly one, the 31st for the monthly one.
 */
const daily: StoredRule = { freq: 'DAILY', dtStart: '2024-05-01 09:00' };
const weekly: StoredRule = { freq: 'WEEKLY', dtStart: '2024-03-01 09:00' };
const monthly: StoredRule = { freq: 'MONTHLY', dtStart: '2024-01-31 09:00' };

describe('occurrences', () => {
  // Both days of a range count. With interval 2, the week of Friday 1 March begins on Monday 26
  // February, so the next ones begin on 11 and 25 March.
  it.each<[string, StoredRule, [string, string], string[]]>([
    [
      'stay at their hour when the clocks change',
      { ...weekly, byDay: 'FR' },
      ['2024-03-28', '2024-04-05'],
      ['2024-03-29 09:00', '2024-04-05 09:00'],
    ],
    [
      'end before an end that is only a date',
      { ...daily, until: '2024-05-10' },
      ['2024-05-09', '2024-05-12'],
      ['2024-05-09 09:00'],
    ],
    [
      'end just before the one from which a series was cut',
      { ...daily, until: '2024-05-10 08:59' },
      ['2024-05-09', '2024-05-12'],
      ['2024-05-09 09:00'],
    ],
    [
      'are left out at exactly their start',
      { ...daily, exDate: { '2024-05-10 09:00': true, '2024-05-11': true } },
      ['2024-05-09', '2024-05-11'],
      ['2024-05-09 09:00', '2024-05-11 09:00'],
    ],
    [
      'are counted together with those that are left out',
      { ...daily, count: 3, exDate: { '2024-05-02 09:00': true } },
      ['2024-04-01', '2024-06-01'],
      ['2024-05-01 09:00', '2024-05-03 09:00'],
    ],
    [
      'come every second week, counted from Monday',
      { ...weekly, interval: 2, byDay: { 0: 'MO', 1: 'FR' } },
      ['2024-03-02', '2024-03-29'],
      ['2024-03-11 09:00', '2024-03-15 09:00', '2024-03-25 09:00', '2024-03-29 09:00'],
    ],
    [
      'come on the first Monday of each month',
      { ...monthly, bySetPos: '1', byDay: 'MO' },
      ['2024-02-01', '2024-03-31'],
      ['2024-02-05 09:00', '2024-03-04 09:00'],
    ],
    [
      'come on the last working day',
      { ...monthly, bySetPos: -1, byDay: 'MO,TU,WE,TH,FR' },
      ['2024-03-01', '2024-03-31'],
      ['2024-03-29 09:00'],
    ],
    ['skip months that lack the day', monthly, ['2024-02-01', '2024-04-30'], ['2024-03-31 09:00']],
    [
      'come in some months on the day of the start',
      { freq: 'YEARLY', dtStart: '2020-01-15 18:30', byMonth: '1,7' },
      ['2024-01-01', '2024-12-31'],
      ['2024-01-15 18:30', '2024-07-15 18:30'],
    ],
    [
      'come daily when the interval is none',
      { ...daily, interval: 0 },
      ['2024-05-05', '2024-05-05'],
      ['2024-05-05 09:00'],
    ],
  ])('%s', (_, rule, [from, to], expected) => {
    expect(occurrencesBetween(rule, from, to)).toEqual(expected);
  });

  it('between two times are those that overlap them', () => {
    // With 60 minutes, 09:00 ends exactly at 10:00 and is out, while 09:30 reaches into the range.
    // 10:58 still begins before the end; 10:59 does not.
    const found = (time: string) =>
      occurrencesBetween({ ...daily, dtStart: `2024-05-01 ${time}` }, '2024-05-10 10:00', '2024-05-10 10:59', 60)
        .length;
    expect(['09:00', '09:30', '10:58', '10:59'].map(found)).toEqual([0, 1, 1, 0]);
  });

  it('do not depend on the time zone of the tablet', () => {
    // New York skips from 02:00 to 03:00 on 10 March 2024, so 02:30 would shift if that zone were
    // used.
    Settings.defaultZone = 'America/New_York';
    expect(occurrencesBetween({ ...daily, dtStart: '2024-03-01 02:30' }, '2024-03-10', '2024-03-10')).toEqual([
      '2024-03-10 02:30',
    ]);
  });

  it('of rules that never come true, or cannot be read, are none', () => {
    const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
    // No February has 31 days, so the count is never used up; the search for its last date must
    // stop by itself.
    const never = { ...monthly, byMonthDay: '31', byMonth: '2', count: 4 };
    expect(occurrencesBetween(never, '2020-01-01', '2030-01-01')).toEqual([]);
    const broken = { freq: 'DAILY', dtStart: 'soon' } as const;
    // Both calls pass the same object, since a failed rule is remembered by identity; a fresh copy
    // would warn again.
    expect([1, 2].map(() => occurrencesBetween(broken, '2024-01-01', '2024-01-02'))).toEqual([[], []]);
    expect(warned).toHaveBeenCalledTimes(1);
  });
});

it('what took place before a day is what a count has used up', () => {
  // 1, 8 and 15 March make 3: the excluded 8th counts, the 22nd itself does not.
  expect(occurrencesBefore({ ...weekly, exDate: { '2024-03-08 09:00': true } }, '2024-03-22')).toBe(3);
  expect(days(occurrencesBetween({ ...weekly, count: 3 }, '2024-01-01', '2025-01-01'))).toEqual([
    '2024-03-01',
    '2024-03-08',
    '2024-03-15',
  ]);
});
