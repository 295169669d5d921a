import { expect, test } from 'vitest';
import { exportRecipients } from '../reports/exportRecipients';
import { cashMovementsTable } from './cashMovements';
import { offeredFormats } from './exportFormats';

test.each([
  ['FR', 'byMonth', {}, ['xls', 'csv', 'archive']],
  ['FR', 'byYear', {}, ['xls', 'csv']],
  ['BE', 'byMonth', { canDeleteReceipts: true }, ['xls', 'csv']],
  ['DE', 'byMonth', {}, ['datev', 'archive']],
  ['DE', 'byWeek', {}, []],
  ['DE', 'byDay', { exportStock: true }, ['xls', 'csv']],
] as const)('%s offers for %s (%o): %j', (countryCode, periodType, others, expected) => {
  expect(offeredFormats({ countryCode, periodType, canDeleteReceipts: false, ...others })).toEqual(expected);
});

test('the own address comes first, and each other once', () => {
  expect(exportRecipients('lea@salon.example', 'a@b.example,lea@salon.example,,a@b.example')).toEqual([
    { email: 'lea@salon.example', selected: true, undeletable: true },
    { email: 'a@b.example', selected: true },
  ]);
});

test('cash that leaves the drawer or was missing counts as negative, in rows and in the sums', () => {
  const { rows, footer } = cashMovementsTable([
    { createdAt: 2, initialAmount: 9500 },
    {
      createdAt: 1,
      closedAt: 2,
      initialAmount: 10000,
      cashIn: 5000,
      withdrawal: 5000,
      adjustment: 500,
      finalAmount: 9500,
    },
  ]);
  expect(rows.map(({ createdAt }) => createdAt)).toEqual([1, 2]);
  expect(rows[0]).toMatchObject({ cashIn: 5000, withdrawal: -5000, adjustment: -500, finalAmount: 9500 });
  expect(rows[1]?.finalAmount).toBeUndefined();
  expect(footer).toMatchObject({ deposit: 0, withdrawal: -5000, cashIn: 5000, adjustment: -500 });
});
