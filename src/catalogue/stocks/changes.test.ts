/*
 * Checks the helpers that turn an addition or a removal into batch changes, and those that write
 * the changes out or apply them to a draft. Small builders keep the cases short: one makes a
 * product from quantities and prices, two make the expected changes. Tables cover each direction,
 * and the last test chains the helpers on a draft.
 */
import { expect, it } from 'vitest';
import type { Product } from '../products/records';
import {
  addedStock,
  type BatchChange,
  canTake,
  changedDraft,
  type PriceChoice,
  shareOfBatches,
  stockValues,
  takenStock,
} from './changes';

/**
 * Ids and dates follow the position, so b0 is the oldest batch.
 */
const batches = (...held: readonly [quantity: number, price?: number][]): Product => ({
  stocks: Object.fromEntries(
    held.map(([quantity, purchasePrice], index) => [`b${index}`, { quantity, purchasePrice, createdAt: index }]),
  ),
});
const fresh = (quantity: number, purchasePrice: number | null, discount: number | null = null) => ({
  isNew: true,
  quantity,
  purchasePrice,
  discount,
});
/**
 * A change to an existing batch, or to the plain `stock` count under that name; a negative
 * difference takes units away.
 */
const by = (stockId: string, difference: number) => ({ stockId, difference });

// In the last case a plain count of 10 becomes a batch: 10 + 4 gives a new one of 14, and the
// count drops by 10 so no unit is counted twice.
it.each<[string, Product, [number, number | null], readonly object[]]>([
  ['to the batch of its price', batches([3, 500], [2, 700]), [4, 700], [by('b1', 4)]],
  ['as a batch of its own', batches([3, 500]), [4, 700], [fresh(4, 700)]],
  ['to the batch without a price', batches([3]), [4, null], [by('b0', 4)]],
  ['to what had no batches', { stock: 10 }, [4, 500], [fresh(14, 500), by('stock', -10)]],
])('stock comes %s', (_, product, [quantity, purchasePrice], changes) => {
  expect(addedStock(product, { quantity, purchasePrice, discount: null })).toEqual(changes);
});

// Counts below zero are filled up first. With -2 and 5, taking 2 gives b0 its 2 back and draws 4
// from b1, which leaves 0 and 1, the expected total of 1.
it.each<[string, Product, number, PriceChoice, readonly object[] | null]>([
  ['the oldest batches first', batches([2], [5]), 4, 'any', [by('b0', -2), by('b1', -2)]],
  ['no more than there is', batches([2], [3]), 6, 'any', null],
  ['the chosen batch', batches([4, 500], [2, 700]), 3, 500, [by('b0', -3)]],
  ['two batches of the chosen price', batches([4, 500], [2, 700], [3, 500]), 6, 500, [by('b0', -4), by('b2', -2)]],
  ['no more than both have', batches([4, 500], [2, 700], [3, 500]), 8, 500, null],
  ['no more than the chosen batch has', batches([4, 500], [2, 700]), 3, 700, null],
  ['what fills up a batch below zero', batches([-2], [5]), 2, 'any', [by('b0', 2), by('b1', -4)]],
  [
    'what a late sale left beside the batches',
    { ...batches([5]), stock: -1 },
    2,
    'any',
    [by('stock', 1), by('b0', -3)],
  ],
  ['a stock without batches', { stock: 10 }, 3, 'any', [fresh(7, null), by('stock', -10)]],
  ['nothing from nothing', {}, 1, 'any', null],
])('%s: a removal', (_, product, quantity, choice, changes) => {
  // Asks `canTake` before taking, as the form does; a null in the table means the removal is
  // refused.
  expect(canTake(product, quantity, choice) ? takenStock(product, quantity, choice) : null).toEqual(changes);
});

it('a removal from all batches says what each gave', () => {
  // The shares add up to what was taken: 1 - 2 - 3 = -4.
  expect(shareOfBatches(takenStock({ ...batches([2], [5]), stock: -1 }, 4, 'any'))).toEqual({
    stock: 1,
    b0: -2,
    b1: -3,
  });
  // A plain count gives no shares, as its removal creates a new batch of 7 and empties the count.
  expect(shareOfBatches(takenStock({ stock: 10 }, 3, 'any'))).toBeNull();
});

it('changes are written as differences', () => {
  const changes = [fresh(14, 500, 10), by('stock', -10), by('b0', 2)] as BatchChange[];
  // Existing quantities are written as server increments, so changes made elsewhere at the same
  // time add up and are not overwritten. Only the new batch gets full values, with a `createdAt`
  // one above the given time.
  expect(stockValues(changes, { at: 5, newId: () => 'new' })).toEqual({
    'stocks/new': { quantity: 14, purchasePrice: 500, discount: 10, createdAt: 6 },
    stock: { '.sv': { increment: -10 } },
    'stocks/b0/quantity': { '.sv': { increment: 2 } },
  });
});

it('a product that is not stored yet keeps its stock with it', () => {
  const add = (stocks: NonNullable<Product['stocks']>, purchasePrice: number, at: number) =>
    changedDraft(stocks, addedStock({ stocks }, { quantity: 2, purchasePrice, discount: null }), at);
  // Two units at 800, then two at 900, each step starting from the result of the one before.
  const filled = add(add({}, 800, 1), 900, 2);
  // Taking 3 uses up the older batch and one unit of the newer. The emptied batch stays in the
  // draft with a quantity of 0.
  const rest = changedDraft(filled, takenStock({ stocks: filled }, 3, 'any'), 3);
  expect(Object.values(rest).map(({ quantity, purchasePrice }) => [quantity, purchasePrice])).toEqual([
    [0, 800],
    [1, 900],
  ]);
});
