import { expect, it } from 'vitest';
import { businessLines } from './businessLines';

const NOTHING = { service: 0, product: 0 };
const bySegment = { all: NOTHING, male: NOTHING, female: NOTHING, child: NOTHING };

it('tells each figure in all and for each of the people who worked, and leaves out what is divided by nothing', () => {
  const revenue = { service: 60_000, product: 2000 };
  const visits = { service: 12, productOnly: 1, product: 4, cut: 9, hair: 9 };
  const counts = { workingDaysCount: 3, calendarsCount: 2 };
  const tags = [['hair', { name: 'Cheveux', goods: ['cut'] }]] as const;
  const written = (figures: Parameters<typeof businessLines>[0], people: number) =>
    businessLines(figures, tags, (key) => key).map((lines) =>
      lines.map(({ total, per, last = [] }) => [total, per(people), ...last.map(({ content }) => content)]),
    );
  const spaced = (amount: string) => `${amount}\u00a0€`;
  expect(written({ ...counts, revenue, bySegment, visits }, 2)).toEqual([
    [
      [spaced('600'), spaced('300'), spaced('50'), '96.77%'],
      [spaced('20'), spaced('10'), spaced('5'), '3.23%'],
      [spaced('620'), spaced('310'), spaced('47,69'), ''],
    ],
    [
      [12, '6.0', 'pos/customStats/servicesByPercentage'],
      [1, '0.5'],
      [13, '6.5'],
    ],
    [[9, '4.5', '75.00%']],
    [[4, '2.0', '30.77%']],
  ]);
  const empty = written({ workingDaysCount: 0, calendarsCount: 0, bySegment, revenue: NOTHING, visits: {} }, 0);
  expect(empty[0]?.[0]).toEqual([spaced('0'), '', '', '']);
  expect(empty[3]).toEqual([[0, '', '']]);
});
