/*
 * Checks `keepEqual` both ways: the result has the content of the incoming value, and its
 * unchanged parts are the former objects themselves, which `toBe` tells from mere copies.
 */
import { expect, it } from 'vitest';
import { keepEqual } from './keepEqual';

const former = { a: { price: 1, tags: ['x', 'y'] }, b: { price: 2, deletedAt: 5 }, list: [{ id: 1 }, { id: 2 }] };

it('what came in holds, and parts that are equal stay the same objects', () => {
  const incoming = { a: { price: 1, tags: ['x', 'y'] }, b: { price: 2 }, list: [{ id: 1 }, { id: 3 }, { id: 2 }] };
  const kept = keepEqual(former, incoming);
  expect(kept).toEqual(incoming);
  expect(kept.a).toBe(former.a);
  expect(kept.list[0]).toBe(former.list[0]);
  expect(keepEqual(former, structuredClone(former))).toBe(former);
});

it.each([
  [{ a: undefined }, {}],
  [{}, { a: undefined }],
  [[1, 2], [1]],
  [null, {}],
  [{ 0: 'a' }, ['a']],
])('%o gives way to %o', (before, incoming) => {
  // `toEqual` would take `{ a: undefined }` for `{}`, and the first two rows would prove nothing.
  expect(keepEqual(before, incoming)).toStrictEqual(incoming);
});
