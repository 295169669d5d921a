import type { ComparedFigure } from './PriceTableCellComparison';
import { TableCellComparison } from './TableCellComparison';
import { formatPreviousValueAsAnyType, formatValueAsFloat } from './valueFormats';

export function QuantityTableCellComparison({ withParenthesis, ...figure }: ComparedFigure) {
  return (
    <TableCellComparison
      {...figure}
      formatValue={formatValueAsFloat}
      formatPreviousValue={(value) => formatPreviousValueAsAnyType(value, formatValueAsFloat, withParenthesis)}
    />
  );
}
