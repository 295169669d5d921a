/*
 * Checks how the customers of a salon are stored, found again and looked up for the search. The
 * table replays actions on a salon that has loaded with one customer and compares the whole slice.
 * The two tests after it go through the selectors: one in a running store with the side effects
 * that answer lookups by id, the other on a plain state with a merged customer.
 */
import { Map } from 'immutable';
import { expect, it, vi } from 'vitest';
import { authStatusChanged } from '../auth/state';
import { businessHasLoaded, changeBusiness } from '../core/business/actions';
import { currentBusinessChanged } from '../core/globalUI/state';
import type { Action } from '../core/store/action';
import { startStore, stateAfter } from '../shell/store.fake';
import { customersObjectIdsSideEffects } from './objectIds';
import {
  businessCustomersHaveLoaded,
  currentCustomerId,
  customerHasBeenAddedOrUpdated,
  customerHasBeenDeleted,
  customerProfileWasDeleted,
  customerProfileWasRestored,
  customerSelector,
  customerUpdateRequested,
  customerVeventAdded,
  customerVeventRemoved,
  datasCustomersAlgolia,
  getCustomersObjectId,
} from './state';

// Vitest lifts this call above the imports, so the modules they load get an empty environment from
// the start.
vi.mock('../core/environment', () => ({ env: {} }));

/**
 * The card lies two levels deep and has two figures, so a partial change of `points` shows whether
 * `visits` survives.
 */
const anna = { name: 'Anna', phone: '+33612345678', loyalty: { card: { points: 3, visits: 1 } } };
const at = { businessId: 'salon', customerId: 'anna' };
const link = { ...at, veventId: 'v1' };
const salon = businessHasLoaded({ id: 'salon', business: {} });
/**
 * The order counts: the reducer takes the file only for a salon it already holds.
 */
const loaded = [salon, businessCustomersHaveLoaded({ businessId: 'salon', customers: Map({ anna }) })];

/**
 * `toJS` turns the nested maps into plain objects, so a salon without customers reads as `{ salon:
 * {} }` and a state without salons as `{}`.
 */
const customersAfter = (...actions: readonly Action[]) => stateAfter(...loaded, ...actions).customers.toJS();
/**
 * The expected slice is complete: another customer or salon left behind by the actions fails the
 * comparison.
 */
const only = (customer: object) => ({ salon: { anna: customer } });

// Each row gives its title, the actions that follow the loading, and the slice expected. In the
// row of links, `v1` is added to both kinds and removed from the series only, so it must remain
// among the single appointments. In the last row the salon is left first and `loaded.slice(1)`
// brings the customers alone, which must not bring the salon back.
it.each<[string, readonly Action[], object]>([
  ['a change of the salon keeps its customers', [salon], only(anna)],
  [
    'a whole record replaces the former',
    [customerHasBeenAddedOrUpdated({ ...at, customer: { name: 'Anne' } })],
    only({ name: 'Anne' }),
  ],
  [
    'a partial one is laid over it, at every depth',
    [customerUpdateRequested({ ...at, isPartial: true, customer: { name: 'Anne', loyalty: { card: { points: 4 } } } })],
    only({ ...anna, name: 'Anne', loyalty: { card: { points: 4, visits: 1 } } }),
  ],
  ['a record that is gone', [customerHasBeenDeleted(at)], { salon: {} }],
  ['a deleted customer is marked at once', [customerProfileWasDeleted(at)], only({ ...anna, deletedAt: 1 })],
  ['and restored', [customerProfileWasDeleted(at), customerProfileWasRestored(at)], only({ ...anna, deletedAt: 0 })],
  [
    'links of single appointments and of series are kept apart',
    [
      customerVeventAdded({ ...link, calendars: 'c1,c2' }),
      customerVeventAdded({ ...link, isRecurring: true }),
      customerVeventAdded({ ...link, veventId: 'v2', isRecurring: true }),
      customerVeventRemoved({ ...link, isRecurring: true }),
    ],
    only({ ...anna, vevents: { v1: 'c1,c2' }, recurringVevents: { v2: true } }),
  ],
  [
    'what was written below somebody who is gone is nobody',
    [
      customerHasBeenAddedOrUpdated({ ...link, customerId: 'gone', customer: { vevents: { v1: 'c1' } } }),
      customerVeventAdded({ ...link, customerId: 'gone' }),
      customerProfileWasDeleted({ ...at, customerId: 'gone' }),
    ],
    only(anna),
  ],
  [
    'a link removed from an unknown customer makes none',
    [customerVeventRemoved({ ...link, customerId: 'nobody' })],
    only(anna),
  ],
  ['another report of the same professional', [authStatusChanged({ uid: 'lea' })], only(anna)],
  ['signing out', [authStatusChanged({})], {}],
  ['a file that arrives when its salon was left', [changeBusiness(), ...loaded.slice(1)], {}],
])('%s', (_, actions, expected) => {
  expect(customersAfter(...actions)).toEqual(expected);
});

it('customers are looked up by their ids in the form of search records', () => {
  const { dispatch, getState, stop } = startStore(customersObjectIdsSideEffects);
  // The current salon is set as well, because lookups and selectors work on that one only.
  for (const action of [currentBusinessChanged({ businessId: 'salon' }), ...loaded]) dispatch(action);
  dispatch(getCustomersObjectId({ objectID: ['anna', 'nobody'] }));
  // The unknown id yields no record, and the result is read right after the dispatch, so the
  // answer must come synchronously.
  expect(datasCustomersAlgolia(getState())).toEqual([
    {
      objectID: 'anna@salon',
      id: 'anna',
      businessId: 'salon',
      name: 'Anna',
      phone: '+33612345678',
      phoneFormats: ['+33612345678'],
      comment: '',
      deletedAt: 0,
    },
  ]);
  // As a partial record this adds the former id and keeps the name, by which she still counts as
  // somebody.
  dispatch(customerHasBeenAddedOrUpdated({ ...at, customer: { formerIds: { annie: true } }, isPartial: true }));
  dispatch(getCustomersObjectId({ objectID: ['annie'] }));
  // The record bears the id that was asked for, not the one she is stored under.
  expect(datasCustomersAlgolia(getState())).toMatchObject([{ id: 'annie', name: 'Anna' }]);
  // Asking for no ids empties the former results.
  dispatch(getCustomersObjectId({ objectID: [] }));
  expect(datasCustomersAlgolia(getState())).toEqual([]);
  stop();
});

it('a customer is found by the ids of those who were merged into her', () => {
  const merged = { ...anna, formerIds: { old: true } } as const;
  const state = stateAfter(
    currentBusinessChanged({ businessId: 'salon' }),
    salon,
    businessCustomersHaveLoaded({ businessId: 'salon', customers: Map({ anna: merged }) }),
  );
  // Both ids lead to the same record, while an unknown id and a missing one give undefined.
  expect(['anna', 'old', 'nobody', null].map((customerId) => customerSelector(state, { customerId }))).toEqual([
    merged,
    merged,
    undefined,
    undefined,
  ]);
  expect(currentCustomerId(state, { customerId: 'old' })).toBe('anna');
});
