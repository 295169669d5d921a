/*
 * Shows the sold items whose end falls within the chosen period, in a table that can have a search
 * field above it. The kind supplies the texts, the columns and the words to search in, so the same
 * component serves cures and gift vouchers.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { WithRelooking } from '../../components/relooking';
import { formatPeriodId } from '../../helpers/periods';
import type { StatisticsPeriod } from '../../reports/period';
import { SoldTable } from './SoldTable';
import type { SoldKind } from './soldKind';
import { soldSearch } from './soldSearch';

interface ExpiredItemsProps<Row> extends StatisticsPeriod {
  kind: SoldKind<Row>;
  all: readonly Row[];
  canBeSearched?: boolean;
}

/** What ends in the month or year on screen. */
export function ExpiredItems<Row extends { readonly expires?: number | null }>({
  kind: { texts, columns, textsOf },
  all,
  canBeSearched = false,
  periodId,
  periodType,
}: ExpiredItemsProps<Row>) {
  const [query, setQuery] = useState('');
  // Filtering is repeated only when the items or the period change; typing just calls the function
  // that this returns.
  const search = useMemo(() => {
    const { start, end } = formatPeriodId(periodId, periodType);
    // Both limits belong to the period, and items without an end are left out. Deleted items are
    // not filtered here.
    const ended = all.filter(({ expires }) => expires && expires >= start && expires <= end);
    return soldSearch(ended, textsOf);
  }, [all, textsOf, periodId, periodType]);
  return (
    <WithRelooking>
      <View style={styles.page}>
        {canBeSearched && (
          <AdminIndexHeader
            searchQuery={query}
            onSearchQueryChange={setQuery}
            searchPlaceholderLabel={`${texts}/search/placeholder`}
            searchWidth={300}
          />
        )}
        <SoldTable texts={texts} columns={columns} rows={search(query)} />
      </View>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
