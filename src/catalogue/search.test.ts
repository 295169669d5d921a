/*
 * Checks which items the search leaves in a small tree of sets, and that sets without a match
 * disappear.
 */
import { OrderedMap } from 'immutable';
import { expect, it } from 'vitest';
import { getFilteredMap } from './search';

interface Item {
  readonly name?: string;
  readonly eanCode?: string | null;
}
const itemsOf = (items: Readonly<Record<string, Item>>) => OrderedMap(Object.entries(items));
const tree = OrderedMap({
  shampoos: { name: 'Shampoings', children: itemsOf({ oat: { name: 'Avoine', eanCode: '123' }, mint: {} }) },
  oils: { name: 'Huiles', children: itemsOf({ fig: { name: 'Pépins de figue' } }) },
  empty: { name: 'Vide', children: itemsOf({}) },
});
/**
 * The third key reads the set, so 'shampoing' finds `mint` too, which has no name of its own.
 * 'vide' matches a set's name but finds nothing, as that set has no item to keep.
 */
const keys = [({ name }: Item) => name, ({ eanCode }: Item) => eanCode, (_: Item, { name }: { name: string }) => name];

it.each([
  ['AVOINE', { shampoos: ['oat'] }],
  ['pepins', { oils: ['fig'] }],
  ['123', { shampoos: ['oat'] }],
  ['shampoing', { shampoos: ['oat', 'mint'] }],
  ['vide', {}],
])('%s finds %j', (query, found) => {
  const names = getFilteredMap(tree, keys, query).map(({ children }) => children.keySeq().toArray());
  expect(names.toObject()).toEqual(found);
});
