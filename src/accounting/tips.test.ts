/*
 * Runs tipsTable once on four calendars, present or deleted, with and without tips, and compares
 * the whole table as text.
 */
import { expect, it } from 'vitest';
import { tipsTable } from './tips';

it('lists the tips of everybody who works here, and of those who have left with some', () => {
  // The method "gone" is in no column, so its 100 counts only in Anna's total: 500 + 300 + 100 =
  // 900, from 2 + 1 + 1 = 4 tips.
  const found = {
    anna: { cash: { amount: 500, count: 2 }, terminal: { amount: 300, count: 1 }, gone: { amount: 100, count: 1 } },
    former: { creditCard: { amount: 200, count: 1 } },
  };
  const calendars = [
    { id: 'anna', name: 'Anna' },
    { id: 'ben', name: 'Ben' },
    { id: 'former', name: 'Carla', deletedAt: 1 },
    { id: 'forgotten', name: 'Dora', deletedAt: 1 },
  ];
  const { rows, footer } = tipsTable(found, calendars, [['cash'], ['creditCard', 'terminal']]);
  const amounts = ({ tips }: { tips: readonly { amount: number; count: number }[] }) =>
    tips.map(({ amount, count }) => `${amount} (${count})`);
  expect(rows.map((row) => [row.name, ...amounts(row)])).toEqual([
    ['Anna', '900 (4)', '500 (2)', '300 (1)'],
    ['Ben', '0 (0)', '0 (0)', '0 (0)'],
    ['Carla', '200 (1)', '0 (0)', '200 (1)'],
  ]);
  // The columns add up to 500 + 500 = 1000, which is 100 less than the total, again because of
  // "gone".
  expect(amounts(footer)).toEqual(['1100 (5)', '500 (2)', '500 (2)']);
});
