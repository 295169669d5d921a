import { OrderedMap } from 'immutable';
import { expect, it } from 'vitest';
import { hasFixedPrice, hasSelectedAll, pressService, pressSet } from './selection';

const package2 = { name: 'Day', sequence: [{ serviceId: 'cut' }, { serviceId: 'PAUSE' }] };
const tree = OrderedMap({
  hair: { name: 'Hair', children: OrderedMap({ cut: { name: 'Cut' }, wash: { name: 'Wash' } }) },
  days: { name: 'Days', children: OrderedMap({ day: package2 }) },
});

it('takes sets as a whole, and leaves a package with the services that it is made of', () => {
  const one = pressService({}, 'hair', 'cut');
  const set = pressSet(tree, one, 'hair');
  expect(set).toEqual({ hair: ['cut', 'wash'] });
  const all = pressSet(tree, set, 'days');
  expect([hasSelectedAll(tree, set), hasSelectedAll(tree, all)]).toEqual([false, true]);
  expect(pressSet(tree, all, 'days')).toEqual({ hair: ['wash'], days: [] });
  expect(pressService(all, 'hair', 'cut')).toEqual({ hair: ['wash'], days: ['day'] });
});

it.each([
  [{ default: 4000 }, true],
  [{ min: 3000, max: 5000 }, true],
  [{ max: 5000 }, false],
  [{ default: 4000, onQuotation: true }, false],
])('offers services with a fixed price: %o', (prices, isOffered) => expect(hasFixedPrice({ prices })).toBe(isOffered));
