// @vitest-environment happy-dom
import { cleanup, render } from '@testing-library/react';
import { DateTime } from 'luxon';
import { afterEach, describe, expect, it } from 'vitest';
import { Chart } from './Chart';
import { evolutionBadge } from './EvolutionTag';
import { KeyIndicator } from './KeyIndicator';
import { PercentageTableCellComparison } from './PercentageTableCellComparison';
import { PriceTableCellComparison } from './PriceTableCellComparison';
import { type Pair, plot } from './plot';
import { getDaysOfDate, getDaysOfWeek, getHoursOfDay } from './timeLabels';

afterEach(cleanup);

it.each([
  [12.345, 112, 100, 'green', '+12.3%'],
  [-5, 95, 100, 'red', '-5.0%'],
  [0, 100, 100, 'light_grey', '--'],
  [Number.POSITIVE_INFINITY, 50, 0, 'light_grey', '--'],
  [Number.NaN, 50, 0, 'light_grey', '--'],
  [30, 0, 80, 'red', '-100.0%'],
])('tells an evolution of %s from %s to %s', (percentageEvolution, value, previousValue, type, text) => {
  expect(evolutionBadge({ percentageEvolution, value, previousValue })).toEqual({ type, text });
});

it.each([
  ['falling', { previousValue: '100 €', percentageEvolution: -3.2 }, 'Revenue97 €-3.2%100 €'],
  ['unchanged', { previousValue: false as const }, 'Revenue97 €--'],
  ['without comparison', { percentageEvolution: null }, 'Revenue97 €'],
])('shows a key figure that is %s', (_, props, text) => {
  const { container } = render(<KeyIndicator title="Revenue" currentValue="97 €" {...props} />);
  expect(container.textContent).toBe(text);
});

it.each([
  [
    <PriceTableCellComparison key="a" value={1250} previousValue={1000} evolution={25} />,
    '12,50\u00a0€ (10\u00a0€)+25.0%',
  ],
  [
    <PriceTableCellComparison
      key="b"
      value={1250}
      amount={3}
      previousValue={1000}
      previousAmount={2}
      withParenthesis={false}
    />,
    '12,50\u00a0€ (3) 10\u00a0€ (2)--',
  ],
  [<PriceTableCellComparison key="c" value={0} previousValue={0} withParenthesis={false} />, '0\u00a0€ (-)--'],
  [<PercentageTableCellComparison key="d" value={0.5} previousValue={0.4} evolution={25} />, '50.00 % (40.00 %)+25.0%'],
])('compares figures in a cell', (cell, text) => {
  const { container } = render(cell);
  expect(container.textContent).toBe(text);
});

describe('plot', () => {
  const drawing = {
    width: 110,
    height: 100,
    paddingHorizontal: 5,
    paddingVertical: 0,
    numberOfLeftAxis: 6,
    isEvenlySpread: false,
  };
  const days = (...values: number[]) => values.map((value, index): Pair => [value, (index + 1) * 1000]);

  it.each([
    [
      [0, 3],
      [0, 1, 2, 3, 4, 5],
    ],
    [
      [-200, 1000],
      [-200, 40, 280, 520, 760, 1000],
    ],
    [
      [0, 123_456],
      [0, 24_691, 49_382, 74_074, 98_765, 123_456],
    ],
    [
      [7, 7],
      [7, 8, 9, 10, 11, 12],
    ],
  ])('writes beside %j the values %j', (values, written) => {
    expect(plot([days(...values)], drawing)?.axisValues).toEqual(written);
  });

  it('draws each value at the height at which the axis writes it', () => {
    expect(plot([days(0, 3, 5)], drawing)?.series[0]?.dots).toEqual([
      { x: 5, y: 100 },
      { x: 55, y: 40 },
      { x: 105, y: 0 },
    ]);
  });

  it('draws a compared period over the current dates, without the points that have none there', () => {
    const earlier = days(5, 0, 5, 0).map(([value, date]): Pair => [value, date - 900]);
    const places = plot([days(0, 5, 0), earlier, days(1)], drawing)?.series.map(({ dots }) => dots.map(({ x }) => x));
    expect(places).toEqual([[5, 55, 105], [5, 55, 105], [5]]);
  });

  it('spreads sums over cut months evenly, and draws nothing without a date', () => {
    const months: Pair[] = [
      [1, 15],
      [2, 16],
      [3, 47],
    ];
    const [series] = plot([months], { ...drawing, isEvenlySpread: true })?.series ?? [];
    expect(series?.dots.map(({ x }) => x)).toEqual([5, 55, 105]);
    expect(plot([[]], drawing)).toBeUndefined();
  });
});

it.each([
  ['nothing', { value: 0 }, '0\u00a0€'],
  ['money', { value: 500 }, '5\u00a0€4\u00a0€3\u00a0€2\u00a0€1\u00a0€0\u00a0€'],
  ['no visits', { value: 0, leftAxisIsCurrency: false }, '543210'],
])('writes beside a day with %s its values', (_, { value, ...props }, written) => {
  const series = [0, value].map((value, index) => ({ value, date: Date.UTC(2026, 0, 5, 9 + index) }));
  const { container } = render(<Chart title="" data={[series]} customBottomAxis={[{ date: '' }]} {...props} />);
  expect(container.textContent).toBe(written);
});

describe('labels of the time axis', () => {
  const at = (date: string) => DateTime.fromISO(date).toMillis();

  it('names each day of a week and of the compared one, also where the clocks change', () => {
    const labels = getDaysOfWeek(at('2026-03-23'), at('2026-03-29'), at('2025-03-24'), at('2025-03-26'));
    expect(labels).toHaveLength(7);
    expect(labels[0]).toEqual({ date: 'lun. 23/03', previousDate: 'lun. 24/03' });
    expect(labels[6]).toEqual({ date: 'dim. 29/03' });
  });

  it('keeps a place for every hour, and writes as many as find room', () => {
    const texts = getHoursOfDay(at('2026-03-02T00:00'), at('2026-03-02T23:00')).map(({ date }) => date);
    expect(texts).toHaveLength(24);
    expect(texts.filter(Boolean).slice(0, 3)).toEqual(['00:00', '02:00', '04:00']);
  });

  it('counts a cut month of a custom range as one', () => {
    const texts = getDaysOfDate(at('2025-11-15'), at('2026-02-01'), undefined, undefined, 'months').map(
      ({ date }) => date,
    );
    expect(texts).toEqual(['nov. 2025', 'déc. 2025', 'janv. 2026', 'févr. 2026']);
  });
});
