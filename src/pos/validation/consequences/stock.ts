/*
 * Works out the stock writes that go with a sale or with its cancellation, and returns them by
 * path without writing anything itself. For a sale, the lines also come back with the batches they
 * drew from and what those units had cost. A cancellation reads that record to refill the same
 * batches. Both directions collect balance changes as increments, add the movements, and join
 * everything so that no path is named twice.
 */
import { businessProducts, type ProductOfSet } from '../../../catalogue/products/state';
import { batchesInOrder, unitsTaken } from '../../../catalogue/products/stock';
import { increment } from '../../../data/values';
import type { SoldLine } from '../preparation';
import { type CancellationAtHand, type Consequence, type SaleAtHand, summed } from './sale';
import { joinedValues, type Values } from './values';

const productPath = (businessId: string, productId: string, { category }: ProductOfSet): string =>
  `business_products/${businessId}/${category}/children/${productId}`;

interface Movement {
  readonly type: 'sale' | 'saleCancellation';
  readonly createdAt: number;
  readonly motive?: string;
}

/** One movement for each product, whatever the number of lines. */
const movements = (
  { businessId, newId }: Pick<SaleAtHand, 'businessId' | 'newId'>,
  quantities: ReadonlyMap<string, number>,
  movement: Movement,
): Values =>
  Object.fromEntries(
    [...quantities].map(([productId, quantity]) => [
      `business_stock_movements/${businessId}/${productId}/${newId()}`,
      { ...movement, quantity },
    ]),
  );

/** Products leave the oldest batch first. The last one also gives what isn't there. */
export function stockTaken(sale: SaleAtHand): Consequence {
  const { businessId, at, state, lines, receipt } = sale;
  // One such line is enough: the whole receipt then changes no balance, notes no movement and
  // hands back no lines.
  if (receipt.lines.some(({ isClickAndCollect, isClickAndShop }) => isClickAndCollect || isClickAndShop)) {
    return { values: {} };
  }
  const products = businessProducts(state);
  // Units drawn so far, by batch, across all lines. The state stays as it was while the lines are
  // worked through, so only this tally tells unitsTaken what earlier lines of the same product
  // have drawn.
  const taken = new Map<string, number>();
  const values: Values[] = [];
  const sold: [string, number][] = [];
  const takenLines = lines.map((line): SoldLine => {
    const { productId } = line;
    const product = products.get(productId ?? '');
    if (!productId || !product) return line;
    const quantity = line.quantity ?? 1;
    const path = productPath(businessId, productId, product);
    sold.push([productId, quantity]);
    // Without batches the product has a single balance, and the line gets no purchase prices. Its
    // movement is already noted above.
    if (batchesInOrder(product).length === 0) {
      values.push({ [`${path}/stock`]: increment(-quantity) });
      return line;
    }
    const purchasePrices: Record<string, { quantity: number; price?: number }> = {};
    for (const { batchId, taken: units, purchasePrice } of unitsTaken(product, quantity, taken)) {
      taken.set(batchId, (taken.get(batchId) ?? 0) + units);
      values.push({ [`${path}/stocks/${batchId}/quantity`]: increment(-units) });
      // A purchase price of 0 counts as known. Only a missing one leaves the price out.
      const hasPrice = purchasePrice !== undefined && purchasePrice !== null;
      // The price covers all units from the batch: 3 units bought at 250 each give 750.
      purchasePrices[batchId] = { quantity: units, ...(hasPrice && { price: units * purchasePrice }) };
    }
    return { ...line, purchasePrices };
  });
  return {
    values: joinedValues([...values, movements(sale, summed(sold), { type: 'sale', createdAt: at })]),
    lines: takenLines,
  };
}

/** Products come back into the batches that they were taken from, else into the oldest one. */
export function stockReturned(cancellation: CancellationAtHand): Values {
  const { businessId, at, state, sale } = cancellation;
  const products = businessProducts(state);
  const returned: [string, number][] = [];
  const values = sale.lines.flatMap((line): Values[] => {
    const { productId } = line;
    const product = products.get(productId ?? '');
    if (!productId || !product) return [];
    const quantity = line.quantity || 1;
    const path = productPath(businessId, productId, product);
    returned.push([productId, quantity]);
    const [oldest] = batchesInOrder(product);
    // Applies even when the line names batches, if the product has none left.
    if (!oldest) return [{ [`${path}/stock`]: increment(quantity) }];
    // Batches that are gone since the sale drop out here, and their units end up in the remainder
    // for the oldest batch.
    const batches = Object.entries(line.purchasePrices ?? {}).filter(([id]) => product.stocks?.[id]);
    const known = batches.reduce((sum, [, batch]) => sum + batch.quantity, 0);
    const parts = batches.map(([id, batch]): [string, number] => [id, batch.quantity]);
    // A line of 5 that took 3 from a batch still there and 2 from one that is gone gives 3 back to
    // the first and 5 - 3 = 2 to the oldest. If both are the same batch, joinedValues adds them up
    // to 5.
    return [...parts, [oldest[0], quantity - known] as const]
      .filter(([, part]) => part !== 0)
      .map(([id, part]) => ({ [`${path}/stocks/${id}/quantity`]: increment(part) }));
  });
  const motive = sale.isClickAndCollect
    ? 'clickAndCollect/orderRefund'
    : sale.isClickAndShop
      ? 'onlineShop/clickAndShop/orderRefund'
      : undefined;
  return joinedValues([
    ...values,
    movements(cancellation, summed(returned), { type: 'saleCancellation', createdAt: at, ...(motive && { motive }) }),
  ]);
}
