/*
 * Lists the stock movements of one product in a card, newest first. A hook fetches them page by
 * page into local state, and its status decides what stands below the table: a spinner, an error,
 * a link for more or a note that there is no history. Rows already loaded stay visible while the
 * next page loads or after it fails. The store is read only for the product's name and the current
 * business.
 */
import { DateTime } from 'luxon';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { LocalizedText } from '../../components/LocalizedText';
import type { DropdownContentProps } from '../../components/layers/DropdownWrapper';
import { Modal } from '../../components/layers/Modal';
import type { TableCells } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { colors } from '../../components/theme/colors';
import { currentBusinessId } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { fetchStockMovements } from '../../data/database';
import { useLatest } from '../../data/useLatest';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import { getProductSelector } from '../products/state';
import type { ProductPlace } from './StockState';

/**
 * The sign of the quantity depends on the type: a sale holds its units as a positive number,
 * though they left the stock. The price is 'any' when a removal was not tied to one lot.
 */
interface Movement {
  readonly type: 'creation' | 'sale' | 'saleCancellation' | 'update';
  readonly quantity?: number;
  readonly purchasePrice?: number | 'any';
  readonly motive?: string;
  readonly createdAt?: number;
}

const HEADER = ['date', 'type', 'diff', 'purchasePrice', 'motive'].map((title) => `products/product/history/${title}`);
/**
 * Rows shown for each load; one more is requested, to learn whether anything follows.
 */
const PAGE = 20;

/**
 * Writes 3 as "+ 3" and -3 as "- 3"; zero gets no sign.
 */
const signed = (quantity: number): string =>
  quantity === 0 ? '0' : `${quantity > 0 ? '+' : '-'} ${Math.abs(quantity)}`;

/**
 * The cells follow the order of HEADER. A sale of 2 is negated and reads "- 2", while the other
 * types keep their own sign. Only a numeric price is printed, so 'any' leaves its cell empty.
 */
const cellsOf = ({ type, quantity, purchasePrice, motive, createdAt }: Movement): TableCells => [
  createdAt
    ? { text: formatDate(DateTime.fromMillis(createdAt), 'dateTime') }
    : { localizedText: 'products/product/history/noDate' },
  { localizedText: `products/product/history/movement/${type}` },
  { text: quantity === undefined ? '' : signed(type === 'sale' ? -quantity : quantity) },
  { text: typeof purchasePrice === 'number' ? formatPrice(purchasePrice) : '' },
  { text: motive },
];

/** What came into the stock of a product and what left it, newest first, a page at a time. */
function useMovements(productId: string) {
  const businessId = useSelector(currentBusinessId) ?? '';
  const latest = useLatest();
  const [movements, setMovements] = useState<readonly Movement[]>([]);
  // Starts as loading, so the first render shows the spinner and not the note about an empty
  // history.
  const [status, setStatus] = useState<'loading' | 'failed' | 'more' | 'all'>('loading');
  // Keeps its identity until the business, the product or `latest` changes; the effect below
  // depends on that, or it would fetch again after every render.
  const load = useCallback(
    (cursor?: number) => {
      setStatus('loading');
      latest(
        fetchStockMovements(businessId, productId, cursor, PAGE + 1),
        (answer) => {
          const page: Movement[] = Object.values(answer);
          // The answer is an object, so its order is not relied upon. Movements without a date
          // count as 0 and go last.
          page.sort((a, b) => (b.createdAt ?? 0) - (a.createdAt ?? 0));
          // Without a cursor the list starts over, with one the page is appended. The extra row is
          // cut off here.
          setMovements((shown) => [...(cursor ? shown : []), ...page.slice(0, PAGE)]);
          // 21 rows back mean that more follow; 20 or fewer mean the end is reached.
          setStatus(page.length > PAGE ? 'more' : 'all');
        },
        () => setStatus('failed'),
      );
    },
    [businessId, productId, latest],
  );
  useEffect(() => load(), [load]);
  // The date of the last row shown is the cursor for the next page. While the list is empty it is
  // undefined, so the same link retries the first page after a failure.
  return { movements, status, loadMore: () => load(movements.at(-1)?.createdAt) };
}

export function StockHistory({ productId, productSetId, dismiss }: ProductPlace & DropdownContentProps) {
  const product = useSelector((state: State) => getProductSelector()(state, { productSetId, productId }));
  const { movements, status, loadMore } = useMovements(productId);
  return (
    <Modal
      titlePath="products/product/history/title"
      titleArgs={{ productName: product?.name?.toLocaleUpperCase() }}
      dismiss={dismiss}
      style={styles.card}
    >
      {movements.length > 0 && <Table header={HEADER} data={movements} formatRow={cellsOf} />}
      <View style={styles.end}>
        {status === 'loading' && <ActivityIndicator />}
        {status === 'failed' && (
          <LocalizedText role="alert" path="products/product/stockHistory/error/message" style={styles.text} />
        )}
        {(status === 'more' || status === 'failed') && <Link text="actions/loadMore" onPress={loadMore} />}
        {status === 'all' && movements.length === 0 && (
          <LocalizedText path="products/product/history/noHistory" style={styles.text} />
        )}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: { width: 860 },
  end: { alignItems: 'center', padding: 8 },
  text: { padding: 16, color: colors.grey900, lineHeight: 20 },
});
