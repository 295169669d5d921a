import type { Map } from 'immutable';
import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { RowsInView } from '../../components/lists/RowsInView';
import { colors } from '../../components/theme';
import { isConnected } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { GreyNote } from '../../data/ServerAnswer';
import type { Customer } from '../records';
import { customersSelector } from '../state';
import { DuplicatesExplanation } from './DuplicatesExplanation';
import { type Duplicates, findDuplicates } from './findDuplicates';
import { MergeDuplicates } from './MergeDuplicates';

const PAIRS_AT_ONCE = 10;

/** Who stands twice in the file of customers. */
export function CustomerDuplicates() {
  const isOnline = useSelector(isConnected);
  const hasFile = useSelector((state: State) => customersSelector(state) !== undefined);
  const store = useStore<State>();
  if (!isOnline) return <GreyNote text="customers/isOfflline" style={styles.note} />;
  // The file as it is now: what is merged here would otherwise begin the search anew each time.
  const customers = hasFile && customersSelector(store.getState());
  return customers ? <DuplicatesList customers={customers} /> : <ActivityIndicator />;
}

/** The pairs found so far; more are looked for when the end of the list comes near. */
function useDuplicates(customers: Map<string, Customer>) {
  const [search] = useState(() => findDuplicates(customers));
  const [pairs, setPairs] = useState<readonly Duplicates[]>([]);
  const [isLoading, setIsLoading] = useState(true);
  const [hasMore, setHasMore] = useState(true);
  const wanted = useRef(0);

  const load = useCallback(
    async (count: number) => {
      const isRunning = wanted.current > 0;
      wanted.current += count;
      if (isRunning) return;
      setIsLoading(true);
      while (wanted.current > 0) {
        const { done, value } = await search.next();
        if (done || !value) {
          setHasMore(false);
          break;
        }
        wanted.current -= 1;
        setPairs((shown) => [...shown, value]);
      }
      setIsLoading(false);
    },
    [search],
  );
  useEffect(() => {
    load(PAIRS_AT_ONCE).catch(console.warn);
    return () => {
      wanted.current = 0;
    };
  }, [load]);

  return {
    pairs,
    isLoading,
    loadMore: () => {
      if (hasMore && !isLoading) load(PAIRS_AT_ONCE).catch(console.warn);
    },
    resolve: (resolved: Duplicates) => {
      setPairs((shown) => shown.filter((pair) => pair !== resolved));
      if (hasMore) load(1).catch(console.warn);
    },
  };
}

function DuplicatesList({ customers }: { customers: Map<string, Customer> }) {
  const { pairs, isLoading, loadMore, resolve } = useDuplicates(customers);
  if (pairs.length === 0 && !isLoading)
    return <GreyNote text="customers/duplicate/noMoreDuplicate" style={styles.note} />;
  return (
    <ScrollView contentContainerStyle={styles.list}>
      {pairs.length > 0 && <DuplicatesExplanation />}
      <RowsInView
        count={pairs.length}
        keyOf={(index) => pairs[index]?.map(({ id }) => id).join() ?? index}
        renderRow={(index) => {
          const pair = pairs[index];
          return pair && <MergeDuplicates pair={pair} onResolved={() => resolve(pair)} />;
        }}
        estimatedHeight={240}
        onEndReached={loadMore}
        endReachedThreshold={0.1}
      />
      {isLoading && <ActivityIndicator inline color={colors.grey} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  note: { margin: 20 },
  list: { padding: 20 },
});
