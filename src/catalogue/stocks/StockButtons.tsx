/*
 * Shows how much of one product is in stock, with buttons that open the stock form in either
 * direction and links to its batches and its history. The quantity comes from the stored product
 * when the store has one, otherwise from the batches in the props. Nothing here changes the stock:
 * a press only dispatches an action that opens a card.
 */
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { isAllowedToEditStock } from '../../auth/accessCodes/selectors';
import { Link } from '../../components/buttons/Link';
import { WithRelooking } from '../../components/relooking';
import { Quantity } from '../../components/tables/Quantity';
import type { State } from '../../core/store/state';
import { getProductSelector } from '../products/state';
import { productStock } from '../products/stock';
import { openStockForm, openStockHistory, openStockState } from './cards';
import type { StockDirection, StockFormProps } from './StockForm';

/** The stock of a product within its form, with the ways to change it. */
export function StockButtons(props: Omit<StockFormProps, 'type'>) {
  const { productId, productSetId, stocks } = props;
  const dispatch = useDispatch();
  // Without an id the product is still a draft, so the right to edit stock is not required.
  const canChange = useSelector(isAllowedToEditStock) || !productId;
  const stored = useSelector((state: State) => getProductSelector()(state, { productSetId, productId }));
  // Returns the press handler; `type` comes after the spread props, so the button pressed sets the
  // direction.
  const open = (type: StockDirection) => () => dispatch(openStockForm({ ...props, type }));
  return (
    <View style={styles.row}>
      <WithRelooking>
        <Quantity
          quantity={productStock(stored ?? { stocks })}
          hideQuantityButtons={!canChange}
          onIncrement={open('add')}
          onDecrement={open('remove')}
        />
      </WithRelooking>
      {productId && productSetId && (
        <>
          <Link
            text="products/product/buttons/showStockState"
            onPress={() => dispatch(openStockState({ productId, productSetId }))}
          />
          <Link
            text="products/product/buttons/showStockHistory"
            onPress={() => dispatch(openStockHistory({ productId, productSetId }))}
          />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' } });
