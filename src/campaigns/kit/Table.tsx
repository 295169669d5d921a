import type { StyleProp, ViewStyle } from 'react-native';
import { WithRelooking } from '../../components/relooking';
import { Table as StripedTable } from '../../components/tables/Table';

interface TableProps {
  data?: {
    readonly columnKeys: readonly string[];
    readonly theadRow: Readonly<Record<string, string>>;
    readonly rows: readonly (Readonly<Record<string, string | number>> & { readonly keyCampaign: string })[];
  };
  style?: StyleProp<ViewStyle>;
}

/** A table of plain values, by the keys of its columns. */
export function Table({ data, style }: TableProps) {
  if (!data || data.rows.length === 0) return null;
  const { columnKeys, theadRow, rows } = data;
  return (
    <WithRelooking>
      <StripedTable
        header={columnKeys.map((key) => ({ raw: theadRow[key] }))}
        data={rows}
        formatRow={(row) => columnKeys.map((key) => ({ text: row[key] }))}
        style={style}
      />
    </WithRelooking>
  );
}
