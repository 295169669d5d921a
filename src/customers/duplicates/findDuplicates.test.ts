import { OrderedMap } from 'immutable';
import { expect, it } from 'vitest';
import type { Customer } from '../records';
import { findDuplicates } from './findDuplicates';

async function pairsOf(customers: Readonly<Record<string, Customer>>): Promise<string[]> {
  const found: string[] = [];
  for await (const [one, other] of findDuplicates(OrderedMap(customers))) found.push(`${one.id} ${other.id}`);
  return found;
}

it.each<[string, Record<string, Customer>, string[]]>([
  ['by name, whatever its case', { '-a': { name: 'Inès Royer' }, '-b': { name: 'INÈS royer' } }, ['-a -b']],
  [
    'by number when a quarter of the name is the same, but not by less',
    {
      web: { name: 'abcde', phone: '+33600000001' },
      '-quarter': { name: 'abxyz', phone: '+33600000001' },
      other: { name: 'abcdef', phone: '+33600000002' },
      '-less': { name: 'abxyzv', phone: '+33600000002' },
    },
    ['web -quarter'],
  ],
  ['but never two accounts', { a: { name: 'Inès', phone: '+3361' }, b: { name: 'Inès', phone: '+3361' } }, []],
  ['two of three', { '-a': { name: 'Inès' }, '-b': { name: 'Inès' }, '-c': { name: 'Inès' } }, ['-a -b']],
  ['with the account that comes first', { '-a': { name: 'Inès' }, w: { name: 'Inès' }, x: { name: 'Inès' } }, ['w -a']],
  ['without deleted and nameless ones', { '-a': { name: 'Inès' }, '-b': { name: 'Inès', deletedAt: 1 }, '-c': {} }, []],
  [
    'with whoever is most alike',
    {
      '-a': { name: 'Marie Duran' },
      '-b': { name: 'Marie Durand' },
      '-c': { name: 'Zoé' },
      w: { name: 'Marie Durand' },
    },
    ['w -a'],
  ],
])('finds people %s', async (_, customers, expected) => {
  expect(await pairsOf(customers)).toEqual(expected);
});

/** Everybody compared with everybody, as slow as it is plain. */
function plainPairs(customers: Readonly<Record<string, Customer>>): string[] {
  const pairsOf = (name = '') => {
    const text = name.toLowerCase().replace(/\s/g, '');
    return Array.from({ length: text.length - 1 }, (_, index) => text.slice(index, index + 2));
  };
  const alike = (a?: string, b?: string) => {
    const [one, rest] = [pairsOf(a), pairsOf(b)];
    const all = one.length + rest.length;
    const shared = one.filter((pair) => {
      const index = rest.indexOf(pair);
      if (index >= 0) rest.splice(index, 1);
      return index >= 0;
    });
    return (2 * shared.length) / all;
  };
  const ids = Object.keys(customers);
  const open = ids.filter((id) => !id.startsWith('-'));
  const found: string[] = [];
  for (const id of ids.filter((each) => each.startsWith('-'))) {
    const customer = customers[id];
    let best = { id: '', score: 0 };
    for (const other of open) {
      const { name, phone } = customers[other] ?? {};
      const score = 2 * alike(customer?.name, name) + Number(Boolean(phone) && phone === customer?.phone);
      if (score >= 1.5 && score > best.score) best = { id: other, score };
    }
    if (best.id) {
      open.splice(open.indexOf(best.id), 1);
      found.push(`${best.id} ${id}`);
    } else {
      open.push(id);
    }
  }
  return found;
}

it('finds the same pairs as comparing everybody with everybody', async () => {
  const [first, last] = [
    ['Marie', 'Anne', 'Anna', 'Jeanne', 'Léa', 'Marion', 'Ana'],
    ['Martin', 'Marin', 'Durand', 'Durant', 'Petit', 'Lemaire'],
  ];
  const customers = Object.fromEntries(
    Array.from({ length: 400 }, (_, index): [string, Customer] => [
      `${index % 5 ? '-' : 'w'}${index}`,
      {
        name: `${first[((index * 7) % 11) % first.length]} ${last[((index * 13) % 17) % last.length]}${index % 3 ? '' : 'eau'}`,
        phone: index % 4 ? '' : `+3360000${index % 23}`,
      },
    ]),
  );
  const expected = plainPairs(customers);
  expect(expected.length).toBeGreaterThan(100);
  expect(await pairsOf(customers)).toEqual(expected);
});
