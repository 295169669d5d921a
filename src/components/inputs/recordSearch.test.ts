import { OrderedMap, Range } from 'immutable';
import { expect, test } from 'vitest';
import { filter } from './recordSearch';

interface Customer {
  readonly name?: string;
  readonly phone?: string;
  readonly deletedAt?: number;
}

const names = (query: string, customers: readonly Customer[], callingCode?: string, matchPhones?: boolean) =>
  filter({
    query,
    source: OrderedMap(customers.map((customer, index) => [String(index), customer])),
    match: ['name', 'phone'],
    callingCode,
    matchPhones,
  })
    .valueSeq()
    .map(({ name }) => name)
    .toArray();

test.each([
  ["L'Or", "L'Or"],
  ["l'or", "L'Or"],
  ['l’or', "L'Or"],
  ['O’Neill', "O'Neill Tara"],
  ['epi', 'Épicéa'],
  ['ÉPI', 'Épicéa'],
  ['oei', 'Œillet'],
  ['straße', 'Straße'],
  ['strasse', 'Straße'],
  ['gar ros', 'Rose Garden'],
  ['multi-c', 'Salon multi-couleur'],
  ['m.lti-c', 'Salon multi-couleur'],
  ['оле', 'Олена'],
  ['54', 'Studio 54 12'],
  ['54 12', 'Studio 54 12'],
  ['  rose   ', 'Rose Garden'],
  ['marie claude', 'Petit Marie-Claude'],
  ['cl.ude', 'Petit Marie-Claude'],
])('"%s" finds %s by its name', (query, name) => {
  const others = ["L'Or", "O'Neill Tara", 'Épicéa', 'Œillet', 'Straße', 'Rose Garden', 'Salon multi-couleur'];
  const customers = [...others, 'Олена', 'Studio 54 12', 'Petit Marie-Claude'].map((other) => ({ name: other }));
  expect(names(query, customers)).toEqual([name]);
});

test.each([
  [
    '+33612345678',
    '33',
    ['0612345678', '06 12 34', '06.12.34', '06-12', '612', '33612', '+33 6 12', '0033 612', '+33 (0)6 12'],
  ],
  ['06 12 34 56 78', '33', ['0612345678', '06 12 34', '061', '+33612', '33 6 12', '0033612345678']],
  ['+32470123456', '33', ['0470 12', '470', '+32 470', '0032470123456', '32 470 12']],
  ['0470 12 34 56', '32', ['0470', '+32 470', '0470/12.34.56']],
  ['+4915112345678', '49', ['0151 123', '01511', '+49 151', '0049 (0)151 12345678']],
])('the number %s is found in a salon of +%s in every form', (phone, callingCode, queries) => {
  const customers = [
    { name: 'found', phone },
    { name: 'another', phone: '+351912345678' },
    { name: 'without', phone: '' },
  ];
  for (const query of queries)
    expect({ query, found: names(query, customers, callingCode) }).toEqual({ query, found: ['found'] });
  expect(names(`fou ${queries[0]}`, customers, callingCode)).toEqual(['found']);
  expect(names('0999', customers, callingCode)).toEqual([]);
});

test('without phone matching only the beginning of a field counts, with or without spaces between digits', () => {
  const vouchers = OrderedMap({ a: { id: '12345678' }, b: { id: '99123456' } });
  const search = (query: string) => [...filter({ query, source: vouchers, match: ['id'], matchPhones: false }).keys()];
  expect([search('12 34'), search('1234'), search('0123'), search('3456')]).toEqual([['a'], ['a'], [], []]);
  expect(names('garden', [{ name: 'Rose Garden' }], undefined, false)).toEqual([]);
});

test('nothing typed finds nothing, and of many only the first twenty come, ordered by name', () => {
  const customers = Range(0, 30)
    .toArray()
    .map((index) => ({ name: `client ${30 - index}`.padStart(3), deletedAt: index % 2 }));
  const source = OrderedMap(customers.map((customer, index) => [String(index), customer]));
  const search = (query: string) =>
    filter({ query, source, match: ['name'], filterResults: ({ deletedAt }) => !deletedAt });
  expect([search('').size, search("  ' ").size]).toEqual([0, 0]);
  expect(search('client').size).toBe(15);
  const first = names(
    'cli',
    ['Client b', 'client A', 'CLIENT c', ...Array<string>(30).fill('client z')].map((name) => ({ name })),
  );
  expect([first.length, ...first.slice(0, 4)]).toEqual([20, 'client A', 'Client b', 'CLIENT c', 'client z']);
});
