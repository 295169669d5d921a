/*
 * Checks the exact paths and values that the commands for services return, with no store involved.
 * The commands run while the table of cases is being built, and one test body compares each result
 * with what was expected. A path too many fails a case just as a missing one does.
 */
import { expect, it } from 'vitest';
import type { Keyed, LoadedSet, Service } from '../../core/business/records';
import {
  createService,
  deleteService,
  deleteServiceSet,
  restoreServiceSet,
  updateService,
  updateServiceSet,
} from './commands';

/**
 * `cut` is a step of `both`, which still counts although it is deleted, so `cut` gets hidden where
 * `dry` gets deleted. `lost` is hidden already and stays out of changes to what is shown. `dry`
 * differs in colour from its set, so a new colour for the set leaves it alone.
 */
const sets: Keyed<LoadedSet<Service>> = {
  cuts: {
    onlinePayment: true,
    color: 'red',
    children: {
      cut: { name: 'Cut', sort: 1, color: 'red', formula: 'lea', bookable: true },
      dry: { name: 'Dry', sort: 2, color: 'blue' },
      old: { name: 'Old', sort: 3, deletedAt: 3 },
      lost: { name: 'Lost', sort: 4, appHidden: true },
    },
  },
  packages: {
    children: {
      both: { name: 'Both', sort: 7, deletedAt: 4, sequence: [{ serviceId: 'cut' }, { serviceId: 'PAUSE' }] },
    },
  },
};
/**
 * As the salon has everything paid online, a case that turns this off for a set or a service
 * expects the salon's setting to change too.
 */
const salon = { sets, isPaidOnline: true };
/**
 * What hiding `cut` at time 9 writes: `hiddenWith` keeps the former values for a later return.
 */
const hidden = { appHidden: true, webHidden: true, bookable: false, hiddenWith: { bookable: true, at: 9 } };
/**
 * Writes out the full paths: at('cuts', { deletedAt: 9 }) gives { 'services/cuts/deletedAt': 9 }.
 */
const at = (place: string, fields: object) =>
  Object.fromEntries(Object.entries(fields).map(([field, value]) => [`services/${place}/${field}`, value]));

// In the restored set, the time 9 has to match: `old` and `lost` carry 3, so they stay as they
// are. When `cut` moves out, the three left behind close the gap with sorts 1, 2 and 3, while
// `cut` comes after the 7 of `both` and gets 8.
it.each<[string, object, object]>([
  ['a service goes', deleteService(salon, 'cuts', 'dry', 9), at('cuts/children/dry', { deletedAt: 9 })],
  ['one that a package needs is hidden', deleteService(salon, 'cuts', 'cut', 9), at('cuts/children/cut', hidden)],
  [
    'so it is when its set goes',
    deleteServiceSet(salon, 'cuts', 9),
    {
      ...at('cuts', { deletedAt: 9 }),
      ...at('cuts/children/dry', { deletedAt: 9 }),
      ...at('cuts/children/lost', { deletedAt: 9 }),
      ...at('cuts/children/cut', hidden),
    },
  ],
  [
    'a set comes back with what was deleted or hidden with it',
    restoreServiceSet(
      {
        ...salon,
        sets: {
          cuts: {
            deletedAt: 9,
            children: {
              cut: hidden,
              dry: { deletedAt: 9 },
              old: { deletedAt: 3 },
              lost: { ...hidden, hiddenWith: { at: 3 } },
            },
          },
        },
      },
      'cuts',
    ),
    {
      ...at('cuts', { deletedAt: null }),
      ...at('cuts/children/dry', { deletedAt: null }),
      ...at('cuts/children/cut', { appHidden: null, webHidden: undefined, bookable: true, hiddenWith: null }),
    },
  ],
  [
    'a new one comes last, deleted ones included',
    createService(salon, 'cuts', 'new', { name: 'New' }),
    at('cuts/children', { new: { name: 'New', sort: 5 } }),
  ],
  [
    'a set that is not paid online says so to those that are shown, and the salon no longer has all paid',
    updateServiceSet(salon, 'cuts', { onlinePayment: false }),
    {
      ...at('cuts', { onlinePayment: false }),
      ...at('cuts/children/cut', { onlinePayment: false }),
      ...at('cuts/children/dry', { onlinePayment: false }),
      'settings/onlinePayment/onlinePayment': false,
    },
  ],
  [
    'its colour goes to what had it',
    updateServiceSet(salon, 'cuts', { color: 'green' }),
    { ...at('cuts', { color: 'green' }), ...at('cuts/children/cut', { color: 'green' }) },
  ],
  [
    'a service that another tablet moved is changed where it is',
    updateService(salon, { serviceId: 'dry', from: 'packages', to: 'packages', changes: { name: 'Blow-dry' } }),
    at('cuts/children/dry', { name: 'Blow-dry' }),
  ],
  [
    'a moved service keeps what its form does not show',
    updateService(salon, { serviceId: 'cut', from: 'cuts', to: 'packages', changes: { name: 'Trim' } }),
    {
      ...at('packages/children', {
        cut: { name: 'Trim', sort: 8, color: 'red', formula: 'lea', bookable: true, movedWith: 'name' },
      }),
      ...at('cuts/children', { cut: null, 'dry/sort': 1, 'old/sort': 2, 'lost/sort': 3 }),
    },
  ],
  [
    'a service that is not paid online ends that for its set',
    updateService(salon, { serviceId: 'dry', from: 'cuts', to: 'cuts', changes: { onlinePayment: false } }),
    {
      ...at('cuts/children/dry', { onlinePayment: false }),
      ...at('cuts', { onlinePayment: false }),
      'settings/onlinePayment/onlinePayment': false,
    },
  ],
])('%s', (_, written, expected) => {
  // toEqual treats a key that holds undefined like a missing one, so `webHidden: undefined`
  // matches either way.
  expect(written).toEqual(expected);
});
