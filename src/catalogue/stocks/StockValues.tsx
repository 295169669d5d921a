/*
 * Shows the value of the whole stock and its split by product type, for today or for the chosen
 * date. One selector tells which of two product trees to read, and every figure is computed from
 * that tree. Nothing is rendered while the tree is missing or empty.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { StockValue } from '../../components/figures/StockValue';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { businessAllProductsTreeWithDefaultTypes, businessProducts } from '../products/state';
import { allStockValue } from '../products/stock';
import { businessProductsAtDateTreeWithDefaultTypes, showsToday } from './state';

/** What the whole stock is worth, and its parts: used in the salon, sold, or both. Deleted products count. */
export function StockValues() {
  const isToday = useSelector(showsToday);
  // The condition picks the selector and not whether the hook runs, so the order of hooks stays
  // the same.
  const tree = useSelector(
    isToday ? businessAllProductsTreeWithDefaultTypes : businessProductsAtDateTreeWithDefaultTypes,
  );
  const products = useSelector(businessProducts);
  if (!tree || tree.size === 0) return null;
  const total = allStockValue(tree) ?? 0;
  const technical = allStockValue(tree, 'technical') ?? 0;
  const resale = allStockValue(tree, 'resale') ?? 0;
  // Mixed is what remains: a total of 1000 with 300 technical and 500 resale leaves 200.
  const parts = [
    { type: 'mixed', title: 'allMixedValue', value: total - technical - resale },
    { type: 'technical', title: 'allTechnicalValue', value: technical },
    { type: 'resale', title: 'allResaleValue', value: resale },
  ];
  // A part worth 0 is still shown if some product has its type. One with a value is shown even if
  // no listed product does.
  return (
    <View style={styles.row}>
      <StockValue title="allStockValueRelooked" value={total} />
      {parts
        .filter(({ type, value }) => value !== 0 || products.some((product) => product.type === type))
        .map(({ title, value }) => (
          <StockValue key={title} title={title} value={value} />
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    paddingHorizontal: 8,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
});
