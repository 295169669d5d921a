import { useMemo } from 'react';
import { Sideways } from '../../components/layout/Sideways';
import { FootedTable } from '../../components/tables/FootedTable';
import { useTranslate } from '../../i18n/translation';
import { type Column, textOf, totalsOf } from './columns';

export const BLUE = '#45b4e3';
export const RED = '#C81C34';

interface ListTableProps<Row> {
  columns: readonly Column<Row>[];
  rows: readonly Row[];
  /** Behind the text of a status. */
  colorOf: (row: Row) => string;
  /** A last column that leads to more. */
  link?: { readonly title: string; readonly text: string; readonly open: (row: Row) => void };
}

/** A list of the payment platform with its sums. */
export function ListTable<Row extends object>({ columns, rows, colorOf, link }: ListTableProps<Row>) {
  const translate = useTranslate();
  const footer = useMemo(
    () => ({ isFooter: true as const, texts: totalsOf(columns, rows, { translate }) }),
    [columns, rows, translate],
  );
  return (
    <Sideways leastWidth={100 * columns.length}>
      <FootedTable
        header={[...columns.map(({ title }) => title), ...(link ? [link.title] : [])]}
        rows={rows}
        footer={footer}
        looks={columns.map(({ title }) => translate(title)).join()}
        formatRow={(row) => [
          ...columns.map((column) => {
            const text = textOf(column, row, { translate });
            return column.title === 'paiement/statusLabel'
              ? { label: text, isRaw: true, backgroundColor: colorOf(row) }
              : { text, isAmount: column.amount !== undefined };
          }),
          ...(link ? [{ text: link.text, onPress: () => link.open(row) }] : []),
        ]}
        formatFooter={({ texts }) => [
          ...texts.map((text, index) => ({ text, isAmount: columns[index]?.amount !== undefined })),
          ...(link ? [{}] : []),
        ]}
      />
    </Sideways>
  );
}
