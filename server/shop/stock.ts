import { businessProductsIn, type ProductOfSet } from '../../src/catalogue/products/state';
import { batchesInOrder, unitsTaken } from '../../src/catalogue/products/stock';
import { increment } from '../../src/data/values';
import { pushId } from '../database/pushIds';
import { databaseOfSalon } from '../salons';
import type { Shop, ShopOrder } from './orders';

export const productsOf = ({ database, businessId }: Shop) =>
  businessProductsIn(Object(database.read(databaseOfSalon(database, businessId), `business_products/${businessId}`)));

/** How much each place of a product's stock changes. */
type Changes = (product: ProductOfSet, quantity: number) => Readonly<Record<string, number>>;

const taken: Changes = (product, quantity) =>
  batchesInOrder(product).length === 0
    ? { stock: -quantity }
    : Object.fromEntries(
        unitsTaken(product, quantity).map(({ batchId, taken: units }) => [`stocks/${batchId}/quantity`, -units]),
      );

/** As the register does with products that it hasn't sold itself. */
const returned: Changes = (product, quantity) => {
  const [oldest] = batchesInOrder(product);
  return { [oldest ? `stocks/${oldest[0]}/quantity` : 'stock']: quantity };
};

async function changeStock(shop: Shop, { orders }: ShopOrder, changes: Changes, movement: object): Promise<void> {
  const { database, businessId } = shop;
  const createdAt = Date.now();
  const products = productsOf(shop);
  // A product can stand on two lines.
  const quantities = new Map<string, number>();
  for (const { id, quantity = 0 } of orders) quantities.set(id, (quantities.get(id) ?? 0) + quantity);
  const values = [...quantities].flatMap(([id, quantity]): [string, unknown][] => {
    const product = products.get(id);
    if (!product || quantity <= 0) return [];
    const path = `business_products/${businessId}/${product.category}/children/${id}`;
    return [
      ...Object.entries(changes(product, quantity)).map(([place, by]): [string, unknown] => [
        `${path}/${place}`,
        increment(by),
      ]),
      [`business_stock_movements/${businessId}/${id}/${pushId()}`, { ...movement, quantity, createdAt }],
    ];
  });
  await database.update(databaseOfSalon(database, businessId), '', Object.fromEntries(values));
}

/** Ordered products leave the stock at once. */
export const takeStock = (shop: Shop, order: ShopOrder) => changeStock(shop, order, taken, { type: 'sale' });

export const returnStock = (shop: Shop, order: ShopOrder) => {
  const motive = order.kind === 'collect' ? 'clickAndCollect/orderRefund' : 'onlineShop/clickAndShop/orderRefund';
  return changeStock(shop, order, returned, { type: 'saleCancellation', motive });
};
