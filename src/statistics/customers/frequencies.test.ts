import { OrderedMap } from 'immutable';
import { expect, it } from 'vitest';
import { categoriesGroup, servicesGroup } from './frequencies';

const found = { cut: { male: 4, female: 0, child: 2 }, colour: { female: 8 }, gone: { male: 2 } };
const tree = OrderedMap({
  hair: { name: 'Hair', children: OrderedMap({ cut: {}, colour: {} }) },
  nails: { name: 'Nails', children: OrderedMap({ polish: {} }) },
});

it('shows intervals as visits a year, and leaves genders without visits out of the mean', () => {
  const { rows, total } = servicesGroup(found, (id) => (id === 'gone' ? '' : id));
  expect(rows[0]).toEqual({ label: 'cut', values: [17.38, 13.04, 0, 26.08, 0] });
  expect(rows.map(({ label }) => label)).toEqual(['cut', 'colour', '']);
  expect(total).toEqual([12.03, 17.38, 6.52, 26.08, 0]);
});

it('joins services by their sets, without those that left the catalogue', () => {
  const { rows, total } = categoriesGroup(found, tree);
  expect(rows).toEqual([{ label: 'Hair', values: [11.18, 13.04, 6.52, 26.08, 0] }]);
  expect(total).toEqual([11.18, 13.04, 6.52, 26.08, 0]);
});
