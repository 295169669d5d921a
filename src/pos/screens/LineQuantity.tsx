import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { businessProducts } from '../../catalogue/products/state';
import { productStock } from '../../catalogue/products/stock';
import { PriceInput } from '../../components/inputs/PriceInput';
import { LocalizedText } from '../../components/LocalizedText';
import { Quantity } from '../../components/tables/Quantity';
import type { State } from '../../core/store/state';
import { userRequestedUpdateReceiptLineQuantity } from '../sale/actions';
import type { CurrentReceiptLine } from '../sale/records';
import { currentReceiptLinesWithStockWarnings } from '../sale/selectors';

/** How many pieces. The colour tells when a product runs low or isn't there. */
export function LineQuantity({ line, lineIndex }: { line: CurrentReceiptLine; lineIndex: number }) {
  const dispatch = useDispatch();
  const { productId, quantity } = line;
  const runsLow = useSelector((state: State) => currentReceiptLinesWithStockWarnings(state).has(productId ?? ''));
  const isMissing = useSelector((state: State) => {
    const product = businessProducts(state).get(productId ?? '');
    return product !== undefined && (quantity ?? 1) > productStock(product);
  });
  return (
    <Quantity
      quantity={quantity}
      setQuantity={(chosen) => dispatch(userRequestedUpdateReceiptLineQuantity({ lineIndex, quantity: chosen }))}
      hasWarning={runsLow}
      hasError={isMissing}
    />
  );
}

interface LinePriceProps {
  price?: number | null;
  setPrice: (price: number | null) => void;
  /** Without a price the field is empty, and an emptied one gives none. */
  canBeEmpty?: boolean;
  disabled?: boolean;
}

export const LinePrice = ({ price, setPrice, canBeEmpty, disabled }: LinePriceProps) => (
  <View style={styles.price}>
    <PriceInput
      value={price}
      setValue={setPrice}
      skipInitialZero={canBeEmpty}
      nullify={canBeEmpty}
      disabled={disabled}
    />
    <LocalizedText path="punctuation/euroSign" />
  </View>
);

const styles = StyleSheet.create({ price: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
