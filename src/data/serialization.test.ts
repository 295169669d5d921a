/*
 * Sends nested plain and immutable collections through serialize and deserialize, and expects
 * equal values and an equal text.
 */
import { List, Map, OrderedMap, OrderedSet, Set } from 'immutable';
import { expect, test } from 'vitest';
import { deserialize, serialize } from './serialization';

test('immutable and plain collections come back as they went in', () => {
  // Twenty keys run from key19 down to key0, so an order lost on the way would show in the text.
  const inOrder = Array.from({ length: 20 }, (_, index): [string, number] => [`key${19 - index}`, index]);
  const value = {
    plain: { list: [1, null, 'two'], '@kind': 'map', content: [[1, 2]] },
    map: Map([['a', List([Map([[1, { plain: true }]])])]]),
    ordered: OrderedMap(inOrder),
    sets: [Set([1, 2]), OrderedSet(['b', 'a'])],
  };
  const restored = deserialize(serialize(value));
  expect(restored).toEqual(value);
  expect(restored).toHaveProperty('ordered');
  expect(serialize(restored)).toBe(serialize(value));
});
