import { DateTime } from 'luxon';
import { expect, it } from 'vitest';
import { parseOpeningHours } from '../calendar/openingHours';
import { computeAttendancesHours, getColumnHeight, getOpenNonAttendanceHours } from './attendances';

const day = DateTime.fromISO('2024-05-07T10:00');
const morning = { id: 'a', startTime: 540, duration: 180, calendars: 'lea', calendar: 'lea' };
const afternoon = { id: 'b', startTime: 840, duration: 240, calendars: 'lea', calendar: 'lea' };

it('who has attendances works these, who has none the opening hours', () => {
  const hours = parseOpeningHours('Mo-Tu 09:00-19:00');
  const worked = (attendances: (typeof morning)[], date = day) =>
    computeAttendancesHours({ day: date, hours, exceptions: [], attendances });
  expect(worked([afternoon, morning])).toEqual([
    [540, 720],
    [840, 1080],
  ]);
  expect(worked([])).toEqual([[540, 1140]]);
  expect(worked([], day.plus({ days: 1 }))).toEqual([]);
});

it.each([
  [
    'between and around the ranges',
    [
      [540, 720],
      [840, 1080],
    ],
    [
      [480, 540],
      [720, 840],
      [1080, 1200],
    ],
  ],
  ['none without ranges', [], []],
  ['none after a range that goes on', [[480, 1300]], []],
  [
    'none within a longer range',
    [
      [480, 1100],
      [540, 600],
    ],
    [[1100, 1200]],
  ],
] as const)('gaps: %s', (_, ranges, gaps) => {
  expect(getOpenNonAttendanceHours(ranges, 480, 1200)).toEqual(gaps);
});

it('the header has room for the busiest cell, or for one line in narrow columns', () => {
  const cells = [
    [],
    [
      [540, 720],
      [840, 1080],
    ],
  ] as const;
  expect([getColumnHeight(cells, 100), getColumnHeight(cells, 101), getColumnHeight([[]], 101)]).toEqual([
    186, 202, 186,
  ]);
});
