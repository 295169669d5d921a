/*
 * Renders the products stock page in a scroll view, over the sample salon's products. Besides the
 * table of calls, SamplePage gets a map that gives a short name to each card component.
 */
import { ScrollView } from 'react-native';
import { businessProductsHaveChanged } from '../../catalogue/products/state';
import { ProductsStocks } from '../../catalogue/stocks/ProductsStocks';
import { StockForm } from '../../catalogue/stocks/StockForm';
import { StockHistory } from '../../catalogue/stocks/StockHistory';
import { StockState } from '../../catalogue/stocks/StockState';
import type { AnyComponent } from '../../core/globalUI/records';
import { SamplePage } from '../SamplePage';
import { products } from '../sampleSalon';
import type { StoryGroup } from '../story';

/**
 * A Map is needed because the keys are the components themselves, which a plain object would turn
 * into strings. The names reappear at the start of keys in the table below, as in 'stock add', so
 * the two must change together.
 */
const cards = new Map<AnyComponent, string>([
  [StockForm, 'stock'],
  [StockHistory, 'history'],
  [StockState, 'state'],
]);

const calls = {
  'stock add': 'onStockIncrement',
  'stock remove': 'onStockDecrement',
  history: 'onStockHistoryPress',
  state: 'onStockStatePress',
  'AccountingPeriodExport exportStock stocksStateAtDate': 'onExportPress',
  camera: 'onScan',
};

export default {
  title: 'StocksAdminIndex',
  stories: [
    {
      name: 'Default',
      render: ({ action }) => (
        <ScrollView>
          <SamplePage action={action} records={[businessProductsHaveChanged({ products })]} calls={calls} cards={cards}>
            <ProductsStocks />
          </SamplePage>
        </ScrollView>
      ),
    },
  ],
} satisfies StoryGroup;
