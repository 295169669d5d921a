import { DateTime } from 'luxon';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { isAllowedToEditStock } from '../../auth/accessCodes/selectors';
import { AdminIndex } from '../../components/adminIndex/AdminIndex';
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { AdminIndexItem } from '../../components/adminIndex/AdminIndexItem';
import {
  AdminIndexItemsList,
  type AdminItemProps,
  type AdminItemsSetProps,
} from '../../components/adminIndex/AdminIndexItemsList';
import { AdminIndexItemsSet } from '../../components/adminIndex/AdminIndexItemsSet';
import { Link } from '../../components/buttons/Link';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { Message } from '../../components/messages/Message';
import { PeriodManager, usePeriodManager } from '../../components/pickers/PeriodManager';
import { Text } from '../../components/Text';
import { Quantity } from '../../components/tables/Quantity';
import { colors } from '../../components/theme/colors';
import { useCameraReader } from '../../core/business/countryGates';
import { currentDaySelector } from '../../core/clock';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { canOpen, openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import type { Product, ProductTreeSet } from '../products/records';
import { businessProducts, businessProductsTree } from '../products/state';
import { productSetStockValue, productStock, productStockValue } from '../products/stock';
import { useCameraScan } from '../scanning/useCameraScan';
import { useScans } from '../scanning/useScans';
import { useSearch } from '../search';
import { openStockForm, openStockHistory, openStockState } from './cards';
import { StockValues } from './StockValues';
import { showsToday, stocksStateDate, stocksStateStatus, stocksTree, userGetStocksStateAtDate } from './state';

const KEYS = [({ name }: Product) => name];

/** The stock of the salon and what it is worth, today or at the end of a past day. */
export function ProductsStocks() {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const { date, ...period } = usePeriodManager();
  const day = formatDate(date, 'digitsDay');
  const today = useSelector(currentDaySelector);
  // biome-ignore lint/correctness/useExhaustiveDependencies: at midnight today becomes a past day, which the server knows
  useEffect(() => {
    dispatch(userGetStocksStateAtDate({ date: day }));
  }, [dispatch, day, today]);

  const isToday = useSelector(showsToday);
  const shownDay = useSelector(stocksStateDate);
  const tree = useSelector(isToday ? businessProductsTree : stocksTree);
  const status = useSelector(stocksStateStatus);
  const hasCamera = useSelector(useCameraReader);
  const { query, setQuery, found } = useSearch<Product, ProductTreeSet>(tree, KEYS);

  const takeScan = (_: string, productId?: string): { displayError?: boolean } => {
    const product = businessProducts(store.getState()).get(productId ?? '');
    if (!productId || !product || product.deletedAt) return { displayError: true };
    if (!isAllowedToEditStock(store.getState())) return {};
    dispatch(openStockForm({ type: 'add', productId, productSetId: product.category, onScan: takeScan }));
    return {};
  };
  useScans(takeScan);
  const scan = useCameraScan((code, productId) => {
    if (takeScan(code, productId).displayError) {
      dispatch(currentPromptHasChanged({ localizedText: 'pos/eanCode/unknownAlert' }));
    }
  });

  const hasProducts = tree.size > 0;
  const canExport = hasProducts && canOpen('AccountingPeriodExport');
  const exportStock = () =>
    dispatch(openModal('AccountingPeriodExport', { exportStock: true, stocksStateAtDate: isToday ? null : shownDay }));
  const isCurrentDay = date >= DateTime.now().startOf('day');
  return (
    <>
      <PeriodManager {...period} date={date} navToFuture={isCurrentDay ? undefined : period.navToFuture} />
      <AdminIndex
        headerComponent={
          <>
            <AdminIndexHeader
              onExportPress={canExport ? exportStock : undefined}
              onScan={hasProducts && hasCamera ? scan : undefined}
              searchQuery={query}
              onSearchQueryChange={hasProducts ? setQuery : undefined}
            />
            <StockValues />
            {status === 'LOADING' && <ActivityIndicator />}
            {status === 'ERROR' && (
              <Message localizedText="products/product/stockHistory/error/message" style={styles.message} />
            )}
          </>
        }
        itemsListComponent={
          <AdminIndexItemsList<Product, ProductTreeSet>
            tree={found}
            assumeHasChildren
            itemsSetComponent={StockSetRow}
            itemComponent={StockRow}
          />
        }
      />
    </>
  );
}

function StockSetRow({ data, isCollapsed, onToggleCollapsed }: AdminItemsSetProps<ProductTreeSet>) {
  const translate = useTranslate();
  const value = productSetStockValue(data);
  return (
    <AdminIndexItemsSet
      title={data.name ?? ''}
      isCollapsable
      isCollapsed={isCollapsed}
      onToggleCollapsed={onToggleCollapsed}
      additionnalContentsLeftSide={[
        <Text key="value" style={styles.details}>
          {translate('stocks/productValue', { value: value === null ? '–' : formatPrice(value) })}
        </Text>,
      ]}
    />
  );
}

function StockRow({ id: productId, data: product, parentsIds: [productSetId = ''] }: AdminItemProps<Product>) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const canChange = useSelector((state: State) => showsToday(state) && isAllowedToEditStock(state));
  // A past day can show what is no longer in the catalogue.
  const isKnown = useSelector((state: State) => businessProductsTree(state).get(productSetId)?.children.has(productId));
  const place = { productId, productSetId };
  const quantity = productStock(product);
  const value = productStockValue(product);
  return (
    <AdminIndexItem
      title={product.name ?? ''}
      color={product.color}
      hideEditLabel
      onEdit={isKnown ? () => dispatch(openStockState(place)) : undefined}
      additionnalContentsLeftSide={[
        Boolean(value) && (
          <Text key="value" style={styles.details}>
            {`${formatPrice(value)} - ${translate('stocks/productStock', { quantity })}`}
          </Text>
        ),
      ]}
      additionnalContentsRightSide={[
        isKnown && (
          <Link
            key="history"
            text="products/product/buttons/showStockHistory"
            onPress={() => dispatch(openStockHistory(place))}
          />
        ),
        <View key="quantity" style={styles.quantity}>
          <Quantity
            quantity={quantity}
            hideQuantityButtons={!canChange}
            onIncrement={() => dispatch(openStockForm({ ...place, type: 'add' }))}
            onDecrement={() => dispatch(openStockForm({ ...place, type: 'remove' }))}
          />
        </View>,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  message: { margin: 16, marginBottom: 0 },
  details: { color: colors.grey800, fontSize: 13 },
  quantity: { paddingVertical: 4, paddingRight: 6 },
});
