import { OrderedMap } from 'immutable';
import { DateTime } from 'luxon';
import { expect, it } from 'vitest';
import type { Product, ProductTreeSet } from '../products/records';
import { currentMonth, type Period, withBeginning, withEnd } from './period';
import { movementRows } from './rows';

const day = (text: string) => DateTime.fromISO(text);
const written = (period?: Period) => period && `${period.from.toISODate()} ${period.to.toISODate()}`;
const march = currentMonth(day('2026-03-17T10:00'));

it('a period begins with the month, and its ends move each other but never farther apart than a year', () => {
  expect([march.from.toISOTime(), march.to.toMillis() + 1]).toEqual([
    day('2026-03-01').toISOTime(),
    day('2026-03-18').toMillis(),
  ]);
  expect(written(withBeginning(march, day('2026-04-02')))).toBe('2026-04-02 2026-04-02');
  expect(written(withEnd(march, day('2026-02-10')))).toBe('2026-02-10 2026-02-10');
  expect(written(withBeginning(march, day('2025-03-19')))).toBe('2025-03-19 2026-03-17');
  expect(withBeginning(march, day('2025-03-16'))).toBeUndefined();
  expect(withEnd(march, day('2027-03-01'))).toBeUndefined();
});

const tree = OrderedMap<ProductTreeSet>({
  care: {
    name: 'Soins',
    children: OrderedMap<Product>({
      oat: { name: 'Avoine', type: 'resale' },
      lime: { name: 'Tilleul', deletedAt: 1 },
      rose: { name: 'Rose' },
    }),
  },
  dye: { name: 'Couleurs', children: OrderedMap<Product>({ red: { name: 'Cuivre', type: 'technical' } }) },
});
const movements = {
  oat: { addedQuantity: 5, subtractedQuantity: 2 },
  lime: { addedQuantity: 0, subtractedQuantity: 3 },
};

it.each([
  ['all', ['Soins 5 5', 'Avoine 5 2', 'Tilleul 0 3', 'Total 5 5']],
  ['resale', ['Soins 5 2', 'Avoine 5 2', 'Total 5 2']],
  ['mixed', ['Soins 0 3', 'Tilleul 0 3', 'Total 0 3']],
  ['technical', []],
] as const)('movements of %s products stand below the sum of their set', (type, expected) => {
  const rows = movementRows(tree, movements, type, 'Total');
  expect(rows.map(({ name, added, subtracted }) => `${name} ${added} ${subtracted}`)).toEqual(expected);
});
