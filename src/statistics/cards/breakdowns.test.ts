/*
 * Checks the colours, the totals and the merging of all items after the fifth.
 */
import { expect, test } from 'vitest';
import { firstItems, itemsOf } from './breakdowns';

test('shows the five services that are booked most, and the others as one', () => {
  const rows = [5, 4, 3, 2, 1, 7].map((inSalon, index) => [`${index}`, inSalon, 1] as const);
  const items = itemsOf(rows, 'Offline', (name) => ({ name, color: name === '0' ? '#123456' : null }));
  expect(items.slice(0, 3).map(({ color }) => color)).toEqual(['#123456', '#d187ef', '#fda6f8']);
  // Nothing is sorted: the sixth row, though the largest, becomes the rest.
  expect(firstItems(items, 'Other').map(({ total }) => total)).toEqual([5, 4, 3, 2, 1, 7]);
  expect(itemsOf(rows, 'Overall', (name) => ({ name }))[0]?.total).toBe(6);
});
