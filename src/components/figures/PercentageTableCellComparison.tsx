import type { ComparedFigure } from './PriceTableCellComparison';
import { TableCellComparison } from './TableCellComparison';
import { formatPreviousValueAsAnyType, formatValueAsPercentage } from './valueFormats';

interface PercentageTableCellComparisonProps extends ComparedFigure {
  precision?: number;
  evolutionPrecision?: number;
}

/** Compares fractions of 1. */
export function PercentageTableCellComparison({
  precision = 2,
  withParenthesis,
  ...figure
}: PercentageTableCellComparisonProps) {
  const format = (value?: number | null) => formatValueAsPercentage(value, precision);
  return (
    <TableCellComparison
      {...figure}
      formatValue={format}
      formatPreviousValue={(value) => formatPreviousValueAsAnyType(value, format, withParenthesis)}
    />
  );
}
