import { expect, it } from 'vitest';
import { totalUsage, usageRows } from './usage';

const stored = {
  '2026-02-28': { receipts: 2 },
  '2026-03-01': { campaigns: 40 },
  '2026-03-31': { reminders: 1, campaigns: 2 },
};

it('counts SMS by the day in a month and by the month in a year', () => {
  const month = usageRows(stored, { periodId: '2026-03', periodType: 'byMonth' });
  expect(month).toHaveLength(31);
  expect(month[0]?.counts).toEqual([0, 0, 40, 0, 40]);
  expect(totalUsage(month)).toEqual([1, 0, 42, 0, 43]);
  const year = usageRows(stored, { periodId: '2026', periodType: 'byYear' });
  expect(year.map(({ counts }) => counts.at(-1))).toEqual([0, 2, 43, 0, 0, 0, 0, 0, 0, 0, 0, 0]);
});
