import { DateTime } from 'luxon';
import { SimpleTable } from '../../components/tables/SimpleTable';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import type { Goods } from './CustomerReceiptsPreview';
import type { BoughtProduct } from './history';

interface CustomerProductsPreviewProps {
  products: readonly BoughtProduct[];
  catalogue: Goods['products'];
}

export function CustomerProductsPreview({ products, catalogue }: CustomerProductsPreviewProps) {
  const translate = useTranslate();
  const title = (name: string) => translate(`customers/productPreview/${name}`);
  return (
    <SimpleTable
      header={[
        title('lastSale'),
        { value: title('totalSpent'), align: 'right' },
        { value: title('sales'), align: 'right' },
        title('product'),
      ]}
      body={products.map(({ productId, lastSale, spent, sales, title: name }) => {
        const at = DateTime.fromMillis(lastSale);
        return [
          {
            value: translate('customers/productPreview/lastSaleFormatDate', {
              day: formatDate(at, 'shortWeekdayDate'),
              time: formatDate(at, 'LT'),
            }),
          },
          { value: formatPrice(spent, false, true), align: 'right' },
          { value: sales, align: 'right' },
          { value: name ?? catalogue?.get(productId)?.name ?? productId },
        ];
      })}
    />
  );
}
