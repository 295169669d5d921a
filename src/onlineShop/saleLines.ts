import type { Translate } from '../i18n/translation';
import type { CurrentReceiptLine } from '../pos/sale/records';
import type { ClickAndCollectOrder } from './orders/records';

/** Under this name the shop stands among the sellers. */
const SELLER = 'ClickAndCollect';

/** The lines of a sale that hands an order over, with the fees on a line of their own. */
export function linesOfOrder(
  { orders, chargeId, shippingFees = 0 }: Pick<ClickAndCollectOrder, 'orders' | 'chargeId' | 'shippingFees'>,
  isClickAndShop: boolean,
  translate: Translate,
  salonVatRate: number,
): readonly CurrentReceiptLine[] {
  const products = orders.map(({ id, name, price = 0, vatRate, quantity = 0 }) => ({
    ...{ productId: id, title: name, price: quantity * price, vatRate, quantity, seller: SELLER, chargeId },
    ...{ isClickAndCollect: !isClickAndShop, isClickAndShop },
  }));
  if (!isClickAndShop) return products;
  const title = translate('onlineShop/clickAndShop/delivery_fees_receipt_label');
  return [...products, { title, price: shippingFees, vatRate: salonVatRate, seller: SELLER, isDeliveryFees: true }];
}
