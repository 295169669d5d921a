import { TableCellComparison } from './TableCellComparison';
import { formatPreviousValueAsAnyType, formatValueAsFloat, formatValueAsPrice } from './valueFormats';

export interface ComparedFigure {
  value?: number | null;
  previousValue?: number | null;
  /** In percent. */
  evolution?: number | null;
  valueIsBold?: boolean;
  /** Around the previous value. */
  withParenthesis?: boolean;
}

interface PriceTableCellComparisonProps extends ComparedFigure {
  /** How many were sold. */
  amount?: number | null;
  previousAmount?: number | null;
}

/** Compares amounts of cents. */
export function PriceTableCellComparison({
  amount,
  previousAmount,
  withParenthesis,
  ...figure
}: PriceTableCellComparisonProps) {
  return (
    <TableCellComparison
      {...figure}
      secondaryValue={amount}
      previousSecondaryValue={previousAmount}
      formatValue={(value) => formatValueAsPrice(value)}
      formatPreviousValue={(value) => formatPreviousValueAsAnyType(value, formatValueAsPrice, withParenthesis)}
      formatSecondaryValue={formatValueAsFloat}
      formatPreviousSecondaryValue={formatValueAsFloat}
    />
  );
}
