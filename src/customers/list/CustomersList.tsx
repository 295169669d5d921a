import { useCallback, useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { DelaySpinner } from '../../components/indicators/DelaySpinner';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { RowsInView } from '../../components/lists/RowsInView';
import { colors, UI } from '../../components/theme';
import { businessAlgoliaApiKey } from '../../core/business/selectors';
import { isConnected } from '../../core/globalUI/state';
import { openModal, preloadScreen } from '../../core/modals';
import { AlgoliaSearch } from '../../data/AlgoliaSearch';
import { GreyNote } from '../../data/ServerAnswer';
import { useSettled } from '../../helpers/useSettled';
import type { Customer } from '../records';
import { onSearchIndexChanged, searchIndexVersion } from '../searchIndex';
import { customersSelector } from '../state';
import { CustomerRow } from './CustomerRow';

const ROWS_PER_PAGE = 30;
const ATTRIBUTES = ['id', 'name', 'phone', 'email', 'deletedAt'];
/** The index learns of a change a moment after the page. */
const PAUSE_BEFORE_REFRESH = 500;

/** The salon's file of customers, as the search index finds them. */
export function CustomersList() {
  const isOnline = useSelector(isConnected);
  const apiKey = useSelector(businessAlgoliaApiKey);
  if (!isOnline) return <GreyNote text="customers/isOfflline" style={styles.offline} />;
  return apiKey ? <SearchedCustomers apiKey={apiKey} /> : <ActivityIndicator discrete color={colors.grey} />;
}

function SearchedCustomers({ apiKey }: { apiKey: string }) {
  const dispatch = useDispatch();
  const [search, setSearch] = useState('');
  const [page, setPage] = useState(1);
  const [showsDeleted, setShowsDeleted] = useState(false);
  const version = useChangesOfFile();
  const filters = showsDeleted ? undefined : 'deletedAt=0';
  useEffect(() => preloadScreen('CustomerForm'), []);

  const searchFor = (text: string) => {
    setSearch(text);
    setPage(1);
  };
  const create = () => {
    dispatch(openModal('CustomerForm', { customerName: search }));
    searchFor('');
  };
  const toggleDeleted = () => {
    setShowsDeleted(!showsDeleted);
    setPage(1);
  };

  return (
    <AlgoliaSearch
      index="business_customers"
      attributesToHighlight={[]}
      attributesToRetrieve={ATTRIBUTES}
      hitsPerPage={ROWS_PER_PAGE}
      initialInfiniteScrollMode
      {...{ apiKey, search, page, filters, version }}
    >
      {({ data, nbHits, nbPages, loading }) => (
        <View style={styles.page}>
          <View style={styles.header}>
            <TextInput
              width={450}
              value={search}
              onChangeText={searchFor}
              localizedPlaceholder="customers/search/placeholder"
              autoFocus
              autoCorrect={false}
              inputWrapperStyle={styles.search}
            />
            <Button text="actions/create" onPress={create} />
            <Link text={`customers/buttons/${showsDeleted ? 'hideDeleted' : 'showDeleted'}`} onPress={toggleDeleted} />
            {nbHits !== null && (
              <LocalizedText path="customers/admin/numberCustomers" args={{ count: nbHits }} style={styles.count} />
            )}
          </View>
          <ScrollView keyboardShouldPersistTaps="handled" onScrollBeginDrag={Keyboard.dismiss} style={styles.list}>
            <Rows hits={data} onEndReached={() => setPage((shown) => (shown < nbPages ? shown + 1 : shown))} />
            <DelaySpinner delay={500} checksum={(loading || page < nbPages) && [search, filters, page].join()} />
          </ScrollView>
        </View>
      )}
    </AlgoliaSearch>
  );
}

interface RowsProps {
  hits: readonly Customer[];
  onEndReached: () => void;
}

function Rows({ hits, onEndReached }: RowsProps) {
  const renderRow = useCallback(
    (index: number) => {
      const hit = hits[index];
      return hit?.id ? <CustomerRow customerId={hit.id} found={hit} /> : null;
    },
    [hits],
  );
  return (
    <RowsInView
      count={hits.length}
      keyOf={(index) => hits[index]?.id ?? index}
      renderRow={renderRow}
      estimatedHeight={61}
      onEndReached={onEndReached}
      endReachedThreshold={1}
    />
  );
}

/** Another value when customers have changed, here or on another tablet, and the index has had time to hear of it. */
function useChangesOfFile() {
  const customers = useSelector(customersSelector);
  const heard = useSyncExternalStore(onSearchIndexChanged, searchIndexVersion);
  return useSettled(
    useMemo(() => ({ customers, heard }), [customers, heard]),
    PAUSE_BEFORE_REFRESH,
  );
}

const styles = StyleSheet.create({
  offline: { margin: 20 },
  page: { flex: 1 },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    padding: 20,
  },
  search: { flexShrink: 1 },
  count: { marginLeft: 'auto', color: colors.grey800, fontWeight: UI.fontWeights.semiBold },
  list: { flex: 1 },
});
