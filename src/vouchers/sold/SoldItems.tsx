import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { Checkbox } from '../../components/Checkbox';
import { WithRelooking } from '../../components/relooking';
import { useTranslate } from '../../i18n/translation';
import { Extension, type ExtensionProps } from './Extension';
import { type SoldColumn, SoldTable } from './SoldTable';
import type { SoldKind } from './soldKind';
import { soldSearch } from './soldSearch';

interface SoldItemsProps<Row> {
  kind: SoldKind<Row>;
  /** All of them, and those that still count. */
  all: readonly Row[];
  active: readonly Row[];
  hasExpired: boolean;
  /** Stays the same function, as `kind` stays the same: rows are drawn again with another one. */
  canBeExtended?: (row: Row) => boolean;
  extension: Omit<ExtensionProps, 'onExtend'>;
  onExtend: (ids: readonly string[], addMinutes: number) => void;
  onExport?: () => void;
}

const always = () => true;

/** What customers hold: found by name or code, chosen, and extended together. */
export function SoldItems<Row>({ kind, all, active, hasExpired, extension, ...props }: SoldItemsProps<Row>) {
  const { canBeExtended = always, onExtend, onExport } = props;
  const { texts, columns, idOf, textsOf } = kind;
  const translate = useTranslate();
  const [query, setQuery] = useState('');
  const [showsExpired, setShowsExpired] = useState(false);
  const [chosen, setChosen] = useState<readonly string[]>([]);
  const rows = showsExpired ? all : active;
  const search = useMemo(() => soldSearch(rows, textsOf), [rows, textsOf]);
  const found = useMemo(() => search(query), [search, query]);

  const withChoice = useMemo(() => {
    const toggle = (id: string) =>
      setChosen(chosen.includes(id) ? chosen.filter((each) => each !== id) : [...chosen, id]);
    const choice: SoldColumn<Row> = {
      title: 'select/label',
      width: '14%',
      cell: (row) => {
        const id = idOf(row);
        return {
          component: (
            <Checkbox
              checked={chosen.includes(id)}
              disabled={!canBeExtended(row)}
              aria-label={translate(`${texts}/listView/select/label`)}
              onPress={() => toggle(id)}
            />
          ),
        };
      },
    };
    return [choice, ...columns];
  }, [columns, chosen, canBeExtended, idOf, texts, translate]);
  const extend = (minutes: number) => {
    onExtend(chosen, minutes);
    setChosen([]);
  };

  return (
    <WithRelooking>
      <View style={styles.page}>
        <AdminIndexHeader
          searchQuery={query}
          onSearchQueryChange={setQuery}
          searchPlaceholderLabel={`${texts}/search/placeholder`}
          searchWidth={300}
          onToggleShowDeleted={hasExpired ? () => setShowsExpired(!showsExpired) : undefined}
          isDisplayingDeleted={showsExpired}
          displayDeletedLabel={`${texts}/buttons/showExpired`}
          hideDeletedLabel={`${texts}/buttons/hideExpired`}
          onExportPress={onExport}
          exportLabel="pos/accountingPeriod/export"
        />
        {chosen.length > 0 && <Extension {...extension} onExtend={extend} />}
        <SoldTable texts={texts} columns={withChoice} rows={found} />
      </View>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
