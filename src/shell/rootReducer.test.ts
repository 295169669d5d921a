/*
 * Fills a store with a salon, a customer and a toast, leaves the salon in two ways, and checks
 * that the root reducer empties what belongs to the salon and keeps the rest.
 */
import { Map } from 'immutable';
import { expect, it, vi } from 'vitest';
import { authStatusChanged } from '../auth/state';
import { businessHasLoaded, changeBusiness } from '../core/business/actions';
import { PushToastAction } from '../core/toasts/state';
import { customerHasBeenCreated } from '../customers/state';
import { stateAfter } from './store.fake';

vi.mock('../core/environment', () => ({ env: {} }));

const used = [
  businessHasLoaded({ id: 'salon', business: { db: 'second' } }),
  customerHasBeenCreated({ businessId: 'salon', customerId: 'lea', customer: { name: 'Léa' } }),
  PushToastAction({ title: 'saved' }),
];

it.each([
  ['another one', changeBusiness()],
  ['nobody', authStatusChanged({})],
])('a salon that is left for %s takes everything along that belongs to it', (_, leaving) => {
  // Without a customer beforehand, the empty map afterwards would prove nothing.
  expect(stateAfter(...used).customers.size).toBe(1);
  const left = stateAfter(...used, leaving);
  expect([left.customers, left.businesses]).toEqual([Map(), Map()]);
  // Measured against a fresh store, so the test does not depend on what the initial value is.
  expect(left.currentDatabase).toBe(stateAfter().currentDatabase);
  expect(left.toasts).toHaveLength(1);
});
