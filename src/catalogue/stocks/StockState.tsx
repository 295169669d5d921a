/*
 * Shows the batches of one product in a card, with purchase price, quantity and value, and a
 * closing row of totals. The batches are read from the store through the helper that also handles
 * the older stock format, then sorted newest first. Without batches a short note replaces the
 * table.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import type { DropdownContentProps } from '../../components/layers/DropdownWrapper';
import { Modal } from '../../components/layers/Modal';
import { Table } from '../../components/tables/Table';
import { colors } from '../../components/theme/colors';
import type { State } from '../../core/store/state';
import { formatPrice } from '../../helpers/prices';
import type { StockBatch } from '../products/records';
import { getProductSelector } from '../products/state';
import { formattedLegacyStock, productStock } from '../products/stock';

/**
 * Both ids are needed to find a product in the store; the history card takes the same pair.
 */
export interface ProductPlace {
  productId: string;
  productSetId: string;
}

/**
 * The order has to match the cells built in `rows`.
 */
const HEADER = ['purchasePrice', 'quantity', 'value'].map((title) => `products/product/stockState/${title}`);

/**
 * A missing price or quantity counts as 0, so the sum never turns into NaN: 3 units at 500 give
 * 1500, 3 without a price give 0.
 */
const valueOf = ({ purchasePrice, quantity }: StockBatch) => (purchasePrice ?? 0) * (quantity ?? 0);
/**
 * A price of 0 is printed; only a missing one leaves the cell blank.
 */
const priceOrNothing = (price: number | null | undefined) => (typeof price === 'number' ? formatPrice(price) : '');

/** What a product has in stock, by what was paid for it. */
export function StockState({ productId, productSetId, dismiss }: ProductPlace & DropdownContentProps) {
  // The empty object lets the name and the stock be read below even when the store has no such
  // product.
  const product = useSelector((state: State) => getProductSelector()(state, { productSetId, productId })) ?? {};
  // `Object.values` makes a new array, so sorting in place does not touch the store. Batches
  // without a date go last.
  const batches = Object.values(formattedLegacyStock(product) ?? {}).sort(
    (a, b) => (b.createdAt ?? 0) - (a.createdAt ?? 0),
  );
  const total = batches.reduce((sum, batch) => sum + valueOf(batch), 0);
  // The footer is an array of cells like the others, marked by an extra property. Its quantity
  // comes from `productStock` and not from adding up the rows, and a total of 0 stays blank.
  const rows = [
    ...batches.map((batch) => [
      { text: priceOrNothing(batch.purchasePrice) },
      { text: batch.quantity ?? 0 },
      { text: priceOrNothing(typeof batch.purchasePrice === 'number' ? valueOf(batch) : null) },
    ]),
    Object.assign([{ text: '' }, { text: productStock(product) }, { text: total ? formatPrice(total) : '' }], {
      isFooter: true,
    }),
  ];
  return (
    <Modal
      titlePath="products/product/stockState/title"
      titleArgs={{ productName: product.name?.toLocaleUpperCase() }}
      dismiss={dismiss}
      style={styles.card}
    >
      {batches.length > 0 ? (
        <Table header={HEADER} data={rows} formatRow={(row) => row} formatFooter={(row) => row} />
      ) : (
        <LocalizedText path="products/product/stockState/noData" style={styles.empty} />
      )}
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: { width: 640 },
  empty: { padding: 24, color: colors.grey900, lineHeight: 20 },
});
