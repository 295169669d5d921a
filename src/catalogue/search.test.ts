import { OrderedMap } from 'immutable';
import { expect, it } from 'vitest';
import { getFilteredMap } from './search';

interface Named {
  readonly name: string;
  readonly eanCode?: string;
}

const tree = OrderedMap({
  care: {
    name: 'Shampoos',
    children: OrderedMap<Named>({ oat: { name: 'Avoine' }, lime: { name: 'Tilleul' } }),
  },
  dye: { name: 'Couleurs', children: OrderedMap<Named>({ red: { name: 'Été', eanCode: '2000000000152' } }) },
  empty: { name: 'Shampoo', children: OrderedMap<string, Named>() },
});
const keys = [({ name }: Named) => name, ({ eanCode }: Named) => eanCode, (_: Named, set: Named) => set.name];

it.each([
  ['SHAMPOO', { care: ['oat', 'lime'] }],
  ['ete', { dye: ['red'] }],
  ['0152', { dye: ['red'] }],
  ['avoine', { care: ['oat'] }],
  ['savon', {}],
])('finds "%s" in names, codes and names of sets', (query, expected) => {
  const found = getFilteredMap(tree, keys, query).map(({ children }) => children.keySeq().toArray());
  expect(found.toObject()).toEqual(expected);
});
