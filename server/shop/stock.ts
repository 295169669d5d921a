import { businessProductsIn, type ProductOfSet } from '../../src/catalogue/products/state';
import { batchesInOrder, unitsTaken } from '../../src/catalogue/products/stock';
import { type BatchDifference, LOOSE, shareOfBatches, stockValues } from '../../src/catalogue/stocks/changes';
import { pushId } from '../database/pushIds';
import { databaseOfSalon } from '../salons';
import type { Shop, ShopOrder } from './orders';

export const productsOf = ({ database, businessId }: Shop) =>
  businessProductsIn(Object(database.read(databaseOfSalon(database, businessId), `business_products/${businessId}`)));

type Changes = (product: ProductOfSet, quantity: number) => readonly BatchDifference[];

const taken: Changes = (product, quantity) => {
  const given = unitsTaken(product, quantity).map(({ batchId, taken: units }) => ({
    stockId: batchId,
    difference: -units,
  }));
  return given.length > 0 ? given : [{ stockId: LOOSE, difference: -quantity }];
};

/** As the register does with products that it hasn't sold itself. */
const returned: Changes = (product, quantity) => {
  const [oldest] = batchesInOrder(product);
  return [{ stockId: oldest?.[0] ?? LOOSE, difference: quantity }];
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
    const differences = changes(product, quantity);
    const values = stockValues(differences, { at: createdAt, newId: pushId });
    // No receipt tells which batches they were, as it does of what the register sells.
    const moved = { ...movement, quantity, createdAt, batches: shareOfBatches(differences) };
    return [
      ...Object.entries(values).map(([place, value]): [string, unknown] => [`${path}/${place}`, value]),
      [`business_stock_movements/${businessId}/${id}/${pushId()}`, moved],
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
