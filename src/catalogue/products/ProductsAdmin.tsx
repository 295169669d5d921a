import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { AdminIndex } from '../../components/adminIndex/AdminIndex';
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { AdminIndexItem } from '../../components/adminIndex/AdminIndexItem';
import {
  AdminIndexItemsList,
  type AdminItemProps,
  type AdminItemsSetProps,
} from '../../components/adminIndex/AdminIndexItemsList';
import { AdminIndexItemsSet } from '../../components/adminIndex/AdminIndexItemsSet';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme/colors';
import { useCameraReader } from '../../core/business/countryGates';
import { canOpen, openModal } from '../../core/modals';
import { ROUTES } from '../../core/routeNames';
import type { State } from '../../core/store/state';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { useCameraScan } from '../scanning/useCameraScan';
import { useScans } from '../scanning/useScans';
import { useSearch } from '../search';
import { sortButtonIsVisible } from '../sets';
import {
  userCreatedProductSet,
  userDeletedProduct,
  userDeletedProductSet,
  userRestoredProduct,
  userRestoredProductSet,
} from './actions';
import type { Product, ProductTreeSet } from './records';
import { businessAllProductsTree, businessHasDeletedProducts, businessProductsTree } from './state';
import { productStock } from './stock';

const KEYS = [
  ({ name }: Product) => name,
  ({ eanCode }: Product) => eanCode,
  (_: Product, { name }: ProductTreeSet) => name,
];

/** The products of the salon. */
export function ProductsAdmin() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const store = useStore<State>();
  const [showsDeleted, setShowsDeleted] = useState(false);
  const hasSets = useSelector(businessAllProductsTree).size > 0;
  const hasDeleted = useSelector(businessHasDeletedProducts);
  const hasCamera = useSelector(useCameraReader);
  const tree = useSelector(showsDeleted ? businessAllProductsTree : businessProductsTree);
  const { query, setQuery, found } = useSearch<Product, ProductTreeSet>(tree, KEYS);

  const takeScan = (eanCode: string, productId = '') => {
    const sets = businessProductsTree(store.getState());
    const productSetId = sets.findKey(({ children }) => children.has(productId));
    if (productSetId) {
      dispatch(openModal('Product', { productSetId, productId }, ROUTES.PRODUCTS_EDIT));
      return;
    }
    // Whoever scans a product before there is any category gets one.
    if (sets.size === 0) {
      const productSet = { name: translate('products/firstSet'), color: '#f0121e' };
      dispatch(userCreatedProductSet({ productSet }));
    }
    dispatch(openModal('Product', { eanCode }, ROUTES.PRODUCTS_NEW));
  };
  useScans(takeScan);
  const scan = useCameraScan(takeScan);
  const exportStock = () =>
    dispatch(openModal('AccountingPeriodExport', { exportStock: true }, ROUTES.PRODUCTS_EXPORT));

  return (
    <AdminIndex
      headerComponent={
        <AdminIndexHeader
          onCreatePress={() => dispatch(openModal('ProductSet', {}, ROUTES.PRODUCTS_NEW_SET))}
          createLabel="products/set/buttons/add"
          onExportPress={hasSets && canOpen('AccountingPeriodExport') ? exportStock : undefined}
          onSortPress={hasSets ? () => dispatch(openModal('SortProducts', {})) : undefined}
          sortLabel="products/set/buttons/sortSets"
          onToggleShowDeleted={hasDeleted ? () => setShowsDeleted(!showsDeleted) : undefined}
          isDisplayingDeleted={showsDeleted}
          displayDeletedLabel="products/set/buttons/showDeleted"
          hideDeletedLabel="products/set/buttons/hideDeleted"
          onScan={hasCamera ? scan : undefined}
          searchQuery={query}
          onSearchQueryChange={hasSets ? setQuery : undefined}
        />
      }
      itemsListComponent={
        <AdminIndexItemsList<Product, ProductTreeSet>
          tree={found}
          assumeHasChildren
          isDisplayingDeleted={showsDeleted}
          itemsSetComponent={ProductSetRow}
          itemComponent={ProductRow}
        />
      }
    />
  );
}

function ProductSetRow({ id: productSetId, data, isCollapsed, onToggleCollapsed }: AdminItemsSetProps<ProductTreeSet>) {
  const dispatch = useDispatch();
  return (
    <AdminIndexItemsSet
      title={data.name ?? ''}
      isDeleted={Boolean(data.deletedAt)}
      isCollapsable
      isCollapsed={isCollapsed}
      onToggleCollapsed={onToggleCollapsed}
      onAdd={() => dispatch(openModal('Product', { productSetId }, ROUTES.PRODUCTS_NEW))}
      addLabel="products/set/buttons/addProduct"
      onSort={sortButtonIsVisible(data) ? () => dispatch(openModal('SortProducts', { productSetId })) : undefined}
      sortLabel="products/set/buttons/sort"
      onEdit={() => dispatch(openModal('ProductSet', { productSetId }, ROUTES.PRODUCTS_EDIT_SET))}
      onDelete={() => dispatch(userDeletedProductSet({ productSetId }))}
      onRestore={() => dispatch(userRestoredProductSet({ productSetId }))}
    />
  );
}

function ProductRow({ id: productId, data: product, parentsIds: [productSetId = ''] }: AdminItemProps<Product>) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const place = { productSetId, productId };
  const stock = translate('stocks/productStock', { quantity: productStock(product) });
  return (
    <AdminIndexItem
      title={product.name ?? ''}
      color={product.color}
      isDeleted={Boolean(product.deletedAt)}
      onEdit={() => dispatch(openModal('Product', place, ROUTES.PRODUCTS_EDIT))}
      onDelete={() => dispatch(userDeletedProduct(place))}
      onRestore={() => dispatch(userRestoredProduct(place))}
      additionnalContentsLeftSide={[
        <Text key="price" style={styles.details}>
          {`${formatPrice(product.price)} - ${stock}`}
        </Text>,
      ]}
    />
  );
}

const styles = StyleSheet.create({ details: { color: colors.grey800, fontSize: 13 } });
