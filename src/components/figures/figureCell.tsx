import { calculateEvol, formatFloat, formatFloatString, formatPercentage } from '../../helpers/numbers';
import { formatPrice } from '../../helpers/prices';
import type { TableCell } from '../tables/cells';
import { PercentageTableCellComparison } from './PercentageTableCellComparison';
import { PriceTableCellComparison } from './PriceTableCellComparison';
import { QuantityTableCellComparison } from './QuantityTableCellComparison';
import { TableCellComparison } from './TableCellComparison';

/** Cents, a number, percent, percent whose change is told in points, or minutes. */
export type FigureKind = 'price' | 'count' | 'share' | 'rate' | 'duration';

/** A figure, and what it is compared with. */
export interface Figure {
  readonly value: number;
  readonly previous?: number;
  /** In percent. */
  readonly evolution?: number | null;
  /** Of the things that an amount was paid for. */
  readonly count?: number;
  readonly previousCount?: number;
}

/** Their sum, with the change of the sums. */
export function sumOfFigures(figures: readonly Figure[]): Figure {
  const sum = (valueOf: (figure: Figure) => number | undefined) =>
    figures.reduce((total, figure) => total + (valueOf(figure) ?? 0), 0);
  const [value, previous] = [sum((figure) => figure.value), sum((figure) => figure.previous)];
  return { value, previous, evolution: calculateEvol(value, previous) };
}

/** Written as 45m, 2h or 2h 05. */
export function formatWorkedTime(time: number): string {
  const minutes = Math.round(time);
  if (minutes < 60) return `${minutes}m`;
  const rest = minutes % 60;
  return `${Math.floor(minutes / 60)}h${rest === 0 ? '' : ` ${String(rest).padStart(2, '0')}`}`;
}

/** Written as 37.50% or 50%. */
const formatShare = (percent: number): string => `${percent.toFixed(2).replace(/\.00$/, '')}%`;

const written: Readonly<Record<FigureKind, (value: number) => string>> = {
  price: (value) => formatPrice(value),
  count: (value) => formatFloatString(value),
  share: formatShare,
  rate: (percent) => formatPercentage(formatFloat(percent)),
  duration: formatWorkedTime,
};

function Compared({ kind, figure, isBold }: { kind: FigureKind; figure: Figure; isBold: boolean }) {
  const { value, previous, evolution, count, previousCount } = figure;
  const cell = { value, previousValue: previous, evolution, valueIsBold: isBold };
  switch (kind) {
    case 'price':
      return (
        <PriceTableCellComparison
          {...cell}
          amount={count}
          previousAmount={previousCount}
          withParenthesis={count === undefined}
        />
      );
    case 'count':
      return <QuantityTableCellComparison {...cell} />;
    case 'share':
      return <PercentageTableCellComparison {...cell} value={value / 100} previousValue={(previous ?? 0) / 100} />;
    case 'rate':
      return (
        <PercentageTableCellComparison
          {...cell}
          value={value / 100}
          previousValue={(previous ?? 0) / 100}
          evolution={value - (previous ?? 0)}
          evolutionPrecision={2}
        />
      );
    case 'duration':
      return (
        <TableCellComparison
          {...cell}
          formatValue={(minutes) => formatWorkedTime(minutes ?? 0)}
          formatPreviousValue={(minutes) => (minutes ? `(${formatWorkedTime(minutes)})` : '(-)')}
        />
      );
  }
}

/** The cell of a figure in a table, with the one that it is compared with when the table compares. */
export function figureCell(kind: FigureKind, figure: Figure, isComparing: boolean, isBold = false): TableCell {
  if (isComparing) return { component: <Compared kind={kind} figure={figure} isBold={isBold} /> };
  const count = figure.count === undefined ? '' : ` (${formatFloatString(figure.count)})`;
  return { text: written[kind](figure.value) + count, isAmount: true };
}
