/*
 * Renders the products admin inside a SamplePage whose records are built from the sample salon's
 * products. The table of calls maps what the page triggers to the names shown in the action log.
 */
import {
  userDeletedProduct,
  userDeletedProductSet,
  userRestoredProduct,
  userRestoredProductSet,
} from '../../catalogue/products/actions';
import { ProductsAdmin } from '../../catalogue/products/ProductsAdmin';
import { businessProductsHaveChanged } from '../../catalogue/products/state';
import { SamplePage } from '../SamplePage';
import { products } from '../sampleSalon';
import type { StoryGroup } from '../story';

/**
 * The words after the first tell similar calls apart: 'Product productSetId' is logged as
 * onProductCreate, while the same key with productId added becomes onProductEdit. The keys must be
 * unique, since a repeated one would replace the earlier entry.
 */
const calls = {
  'Product productSetId': 'onProductCreate',
  'Product productSetId productId': 'onProductEdit',
  [userDeletedProduct.type]: 'onProductDelete',
  [userRestoredProduct.type]: 'onProductRestore',
  ProductSet: 'onSetCreate',
  'ProductSet productSetId': 'onProductSetEdit',
  [userDeletedProductSet.type]: 'onProductSetDelete',
  [userRestoredProductSet.type]: 'onRestoreSet',
  SortProducts: 'onSortPress',
  'SortProducts productSetId': 'onSetSort',
  'AccountingPeriodExport exportStock': 'onExportPress',
  camera: 'onScan',
};

export default {
  title: 'ProductsAdminIndex',
  stories: [
    {
      name: 'Default',
      render: ({ action }) => (
        <SamplePage action={action} records={[businessProductsHaveChanged({ products })]} calls={calls}>
          <ProductsAdmin />
        </SamplePage>
      ),
    },
  ],
} satisfies StoryGroup;
