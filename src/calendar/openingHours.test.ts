/*
 * Checks how opening hours are read from text, which of them apply on a date, and which errors the
 * editor reports. Times are minutes after midnight. The cases build on each other: weekly hours
 * come first, then former hours and exceptions that take their place on certain days.
 */
import { DateTime } from 'luxon';
import { describe, expect, it } from 'vitest';
import {
  type EditedHours,
  getColumnHours,
  getHoursEditorErrors,
  isOutsideOfOpeningHours,
  parseOpeningHours,
  weeklyHoursOf,
} from './openingHours';

const morning = [540, 720];

// The last column holds the ranges of the first day named. When a day is named twice the later
// segment wins, a day without times is kept with no ranges, and "9:00" isn't read because hours
// need two digits.
it.each([
  ['Mo-We 09:00-12:00 14:00-19:00; Sa 10:00-17:00', ['Mo', 'Tu', 'We', 'Sa'], [morning, [840, 1140]]],
  ['Sa-Mo 09:00-12:00;', ['Sa', 'Su', 'Mo'], [morning]],
  ['Mo,We 09:00-12:00', ['Mo', 'We'], [morning]],
  ['Mo 14:00-18:00;Mo 09:00-12:00', ['Mo'], [morning]],
  ['Su', ['Su'], []],
  ['Mo 9:00-12:00', ['Mo'], []],
])('opening hours: %s', (text, days, first) => {
  const hours = parseOpeningHours(text) ?? {};
  expect(Object.keys(hours)).toEqual(days);
  expect(Object.values(hours)[0]).toEqual(first);
});

// The former hours are given out of order on purpose of the test: 31 March still has the oldest
// ones, 1 April to 10 May have the empty text, and 11 May has the present ones.
it.each([
  ['2026-03-31', [480, 720]],
  ['2026-04-01', []],
  ['2026-05-10', []],
  ['2026-05-11', [540, 1080]],
])('weekly hours stay those of the days on which they applied: %s', (day, [from, to]) => {
  const hoursOn = weeklyHoursOf({
    openingHours: 'Mo 09:00-18:00',
    formerOpeningHours: { '2026-05-10': '', '2026-03-31': 'Mo 08:00-12:00' },
  });
  // Empty text is read as null, so a closed period ends up as an empty list here.
  expect(hoursOn(day)?.Mo ?? []).toEqual(from === undefined ? [] : [[from, to]]);
});

it('an exception replaces the hours of the weekdays that it names', () => {
  const weekly = parseOpeningHours('Mo-Fr 08:00-12:00');
  const monday = DateTime.fromISO('2024-05-06');
  const week = { from: '2024-05-06', to: '2024-05-12' };
  // Without `to` the exception covers its one day, and without `hours` it closes it.
  expect(getColumnHours(monday, weekly, [{ from: '2024-05-06' }])).toBeNull();
  // The exception names Saturday alone, so Monday keeps its weekly hours although it lies within
  // the dates.
  expect(getColumnHours(monday, weekly, [{ ...week, hours: 'Sa 09:00-12:00' }])).toEqual([[480, 720]]);
  expect(getColumnHours(monday.plus({ days: 5 }), weekly, [{ ...week, hours: 'Sa 09:00-12:00' }])).toEqual([morning]);
  // 13 May is past the last day of the exception.
  expect(getColumnHours(monday.plus({ days: 7 }), weekly, [week])).toEqual([[480, 720]]);
});

it('a bound counts as inside when it is included', () => {
  const openingHours = [[540, 720]] as const;
  expect(isOutsideOfOpeningHours({ time: 720, openingHours })).toBe(true);
  expect(isOutsideOfOpeningHours({ time: 720, openingHours, includeTo: true })).toBe(false);
  expect(isOutsideOfOpeningHours({ time: 540, openingHours, includeFrom: true })).toBe(false);
  // Without opening hours any time is outside.
  expect(isOutsideOfOpeningHours({ time: 600 })).toBe(true);
});

describe('edited hours', () => {
  // Errors have a rank that goes before the order of days: in the last case Monday overlaps, yet
  // the missing hour on Tuesday is reported. Ranges that touch at 720 pass, and unsorted ones fail
  // only with `checkOrder`.
  it.each<[EditedHours, Parameters<typeof getHoursEditorErrors>[1], ReturnType<typeof getHoursEditorErrors>]>([
    [{ Mo: [[0, 60]] }, {}, null],
    [
      {
        Mo: [
          [540, 720],
          [720, 800],
        ],
      },
      { checkOrder: true },
      null,
    ],
    [
      {
        Mo: [
          [540, 720],
          [700, 800],
        ],
      },
      {},
      'OVERLAPPING_RANGES_ERROR',
    ],
    [
      {
        Mo: [
          [600, 700],
          [540, 580],
        ],
      },
      {},
      null,
    ],
    [
      {
        Mo: [
          [600, 700],
          [540, 580],
        ],
      },
      { checkOrder: true },
      'ORDER_ERROR',
    ],
    [{ Mo: [[540]] }, {}, 'MISSING_HOUR_ERROR'],
    [{ Mo: [[540]] }, { lastMayLackEnd: true }, null],
    [{ Mo: [[540, 700], [600]] }, { lastMayLackEnd: true }, 'OVERLAPPING_RANGES_ERROR'],
    [{ Mo: [[720, 540]] }, {}, 'INVALID_RANGE_ERROR'],
    [
      {
        Mo: [
          [540, 720],
          [700, 800],
        ],
        Tu: [[540, '']],
      },
      {},
      'MISSING_HOUR_ERROR',
    ],
  ])('%j %j: %s', (hours, options, error) => {
    expect(getHoursEditorErrors(hours, options)).toBe(error);
  });
});
