/*
 * Checks which earlier period a period is compared with, for each type of period. Results are
 * written as local times, so start and end can be read as dates.
 */
import { DateTime } from 'luxon';
import { beforeAll, expect, test } from 'vitest';
import { computePreviousYearISODate } from './comparedPeriod';
import { setTimeZone } from './dates';
import type { PeriodType } from './periods';

// The zone is a global default, and both the tested code and the helper below turn milliseconds
// into dates with it.
beforeAll(() => setTimeZone('Europe/Paris'));

const written = (milliseconds: number | null) =>
  milliseconds === null ? null : DateTime.fromMillis(milliseconds).toISO({ includeOffset: false });

// The Wednesday of week 10 in 2027 meets the Wednesday of week 10 in 2026. As 2019 has no week 53,
// that row runs on into the first week of 2020. Months keep their dates, so February 2025 ends on
// the 28th in 2024 too.
test.each<[string, PeriodType, number, string, string]>([
  ['2027-03-10', 'byDay', 1, '2026-03-04T00:00:00.000', '2026-03-04T23:59:59.999'],
  ['2025-01', 'byWeek', 1, '2024-01-01T00:00:00.000', '2024-01-07T23:59:59.999'],
  ['2020-53', 'byWeek', 1, '2019-12-30T00:00:00.000', '2020-01-05T23:59:59.999'],
  ['2025-02', 'byMonth', 1, '2024-02-01T00:00:00.000', '2024-02-28T23:59:59.999'],
  ['2025', 'byYear', 2, '2023-01-01T00:00:00.000', '2023-12-31T23:59:59.999'],
])('%s %s is compared, %i years back, with %s to %s', (id, type, years, start, end) => {
  const compared = computePreviousYearISODate(id, type, null, years);
  expect([written(compared.start), written(compared.end)]).toEqual([start, end]);
});

test('a custom range keeps its dates, and nothing is compared with no year', () => {
  // 29 February doesn't exist in 2023, so the range ends on the 28th there.
  const custom = { startDate: DateTime.local(2024, 2, 20), endDate: DateTime.local(2024, 2, 29) };
  const compared = computePreviousYearISODate(null, 'byCustomDate', custom, 1);
  expect([written(compared.start), written(compared.end)]).toEqual([
    '2023-02-20T00:00:00.000',
    '2023-02-28T23:59:59.999',
  ]);
  expect(computePreviousYearISODate('2025', 'byYear', null, 0)).toEqual({ start: null, end: null });
});
