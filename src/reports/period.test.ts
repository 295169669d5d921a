import { DateTime } from 'luxon';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { formatDate, parseDate, setTimeZone } from '../helpers/dates';
import { times } from '../helpers/lists';
import { computeColWidth, computeInitialAndComparedDates, computeWarningISODateText } from './labels';
import { rangesOf, type StatisticsPeriod } from './period';
import { comparedPoints, joinedDays } from './steps';

setTimeZone('Europe/Paris');
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-20T12:00:00Z') });
});
afterEach(() => {
  vi.useRealTimers();
});

const days = (from: string, to: string) => ({ startDate: parseDate(from, 'isoDay'), endDate: parseDate(to, 'isoDay') });
const month = { periodId: '2026-03', periodType: 'byMonth' } as const;
const chosen = { ...month, days: days('2026-03-02', '2026-03-10') };
const written = (instant = 0) => formatDate(DateTime.fromMillis(instant), 'isoMinute');

test.each<[string, StatisticsPeriod, string | undefined, string | undefined]>([
  ['a month, with another year', { ...month, comparedWith: 2024 }, '2024-03-01 00:00', '2024-03-31 23:59'],
  [
    'a year, never with itself',
    { periodId: '2025', periodType: 'byYear', comparedWith: 2025 },
    '2024-01-01 00:00',
    '2024-12-31 23:59',
  ],
  [
    'a year before the chosen one',
    { periodId: '2022', periodType: 'byYear', comparedWith: 2024 },
    '2021-01-01 00:00',
    '2021-12-31 23:59',
  ],
  [
    'the first week, which begins in the year before',
    { periodId: '2025-01', periodType: 'byWeek', comparedWith: 2024 },
    '2024-01-01 00:00',
    '2024-01-07 23:59',
  ],
  ['chosen days, with those a week earlier', { ...chosen, comparedWith: 2025 }, '2026-02-23 00:00', '2026-03-03 23:59'],
  [
    'chosen days, with others',
    { ...chosen, comparedWith: days('2025-03-01', '2025-03-04') },
    '2025-03-01 00:00',
    '2025-03-04 23:59',
  ],
  ['nothing, unless it is wished', chosen, undefined, undefined],
])('compares %s', (_, period, start, end) => {
  const { compared } = rangesOf(period);
  expect([compared && written(compared.start), compared && written(compared.end)]).toEqual([start, end]);
});

test('names rows by their places in both ranges, and says which days are compared', () => {
  const week: StatisticsPeriod = { periodId: '2026-10', periodType: 'byWeek', comparedWith: 2025 };
  expect(computeInitialAndComparedDates(week, 6)).toEqual({ initialDate: '08/03', comparedDate: '09/03' });
  const longer = { ...chosen, comparedWith: days('2025-03-01', '2025-03-04') };
  expect(computeInitialAndComparedDates(longer, 4)).toEqual({ initialDate: '06/03', comparedDate: '--' });
  expect(computeInitialAndComparedDates({ ...month, comparedWith: 2025 }, 0)).toEqual({ initialDate: '01/03' });
  const translate = vi.fn(() => '');
  computeWarningISODateText(week, translate);
  expect(translate.mock.lastCall).toEqual([
    expect.stringContaining('byWeek'),
    { date1: '03/03/2025', date2: '09/03/2025', year: 2026 },
  ]);
  expect(computeWarningISODateText({ ...month, comparedWith: 2025 }, translate)).toBeUndefined();
});

test('draws compared figures at their own times, and none beyond them', () => {
  const week: StatisticsPeriod = { periodId: '2026-10', periodType: 'byWeek', comparedWith: 2025 };
  const points = comparedPoints(
    times(8, (place) => place),
    week,
  );
  expect(points.map(({ date, value }) => [written(date), value])).toEqual(
    times(7, (place) => [`2025-03-0${place + 3} 00:00`, place]),
  );
  expect(comparedPoints([1], month)).toEqual([]);
});

test('joins the days of long ranges in sevens, or in months in their order', () => {
  const joined = (from: string, count: number) => {
    const startDate = parseDate(from, 'isoDay');
    const points = times(count, (index) => ({ date: startDate.plus({ days: index }).toMillis(), value: 1 }));
    const endDate = startDate.plus({ days: count - 1 });
    return joinedDays(points, { ...month, days: { startDate, endDate } }).map(({ date, value }) => [
      written(date).slice(0, 10),
      value,
    ]);
  };
  expect(joined('2025-11-15', 93)).toEqual([
    ['2025-11-15', 16],
    ['2025-12-01', 31],
    ['2026-01-01', 31],
    ['2026-02-01', 15],
  ]);
  expect(joined('2026-01-01', 33).map(([, value]) => value)).toEqual([7, 7, 7, 7, 5]);
  expect(joined('2026-01-01', 32)).toHaveLength(32);
});

test.each([
  [0, 270],
  ['', 270],
  ['Total', 220],
  [123456, 248],
  [1234567, 248],
  [1234567890, 320],
])('%s asks for %i points', (value, width) => {
  expect(computeColWidth(value)).toBe(width);
});
