import { expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { stateAfter } from '../../shell/store.fake';
import * as selectors from './state';

vi.mock('../../core/environment', () => ({ env: {} }));

const open = (services: object) =>
  stateAfter(
    currentBusinessChanged({ businessId: 'salon' }),
    businessHasLoaded({ id: 'salon', business: { services: JSON.parse(JSON.stringify(services)) } }),
  );

const salon = {
  packages: {
    name: 'Packages',
    sort: 2,
    children: {
      both: {
        name: 'Both',
        prices: { default: 90 },
        sequence: [
          { serviceId: 'cut', price: 30 },
          { serviceId: 'PAUSE', calendars: 'lea,tom' },
          { serviceId: 'old' },
          { serviceId: 'gone' },
        ],
      },
    },
  },
  cuts: {
    name: 'Cuts',
    sort: 1,
    color: 'red',
    children: {
      shave: { name: 'Shave', sort: 2, appHidden: true },
      cut: { name: 'Cut', sort: 1, onlinePayment: true, prices: { default: 40 }, brandContent: 'oil' },
      old: { name: 'Old', sort: 3, deletedAt: 5, brandContent: 'oil' },
    },
  },
  empty: { name: 'Empty', sort: 3 },
  former: { name: 'Former', sort: 4, deletedAt: 5, children: { lost: { name: 'Lost', deletedAt: 5 } } },
};

const ids = (tree: { toJS(): object }) =>
  Object.entries(tree.toJS()).map(([id, { children = {} }]) => [id, ...Object.keys(children)].join(' '));

it.each<[string, (state: State) => readonly string[]]>([
  ['cuts cut shave old, packages both, empty, former lost', (state) => ids(selectors.businessAllServicesTree(state))],
  ['cuts cut old, packages both, empty, former lost', (state) => ids(selectors.businessAllVisibleServicesTree(state))],
  ['cuts cut shave, packages both, empty, former', (state) => ids(selectors.businessAllUndeletedServicesTree(state))],
  ['cuts cut, packages both, empty', (state) => ids(selectors.businessServicesTree(state))],
  ['cuts cut, packages both', (state) => ids(selectors.businessOrderedServicesTree(state))],
  ['cuts cut, packages', (state) => ids(selectors.simpleServicesTree(state))],
  ['cut, shave, old, both, lost', (state) => [...selectors.businessAllServices(state).keys()]],
  ['cut', (state) => selectors.servicesWithSpecificBrandContent(state, { brandContentId: 'oil' })],
])('the services of the salon: %s', (expected, select) => {
  expect(select(open(salon)).join(', ')).toBe(expected);
});

it('a package shows its steps, each with its price there', () => {
  const steps = (peopleContext: boolean) =>
    selectors
      .businessServicesTreeForSkills(open(salon), { peopleContext })
      .getIn(['packages', 'children', 'both', 'children']);
  const people = {
    cut_0: { ...salon.cuts.children.cut, serviceId: 'cut', prices: { default: 30 } },
    old_2: { ...salon.cuts.children.old, serviceId: 'old', prices: null },
  };
  const pause = { formula: { xor: { from: ['lea', 'tom'], qty: 1 } }, serviceId: 'both_PAUSE_1' };
  expect(JSON.parse(JSON.stringify(steps(true)))).toEqual(people);
  expect(JSON.parse(JSON.stringify(steps(false)))).toEqual({ ...people, PAUSE_1: expect.objectContaining(pause) });
});

it('online payment is on or off for all services that can be booked', () => {
  const both = (services: object) => [
    selectors.onlinePaymentIsEnabledForAllServices(open(services)),
    selectors.onlinePaymentIsDisabledForAllServices(open(services)),
  ];
  expect([both({}), both(salon), both({ cuts: salon.cuts })]).toEqual([
    [true, true],
    [false, false],
    [true, false],
  ]);
});

it('a service that is gone is still known by name', () => {
  const loaded = businessHasLoaded({ id: 'salon', business: { services: { s: { children: { a: { name: 'A' } } } } } });
  const moved = businessHasLoaded({ id: 'salon', business: { services: {} } });
  expect(stateAfter(loaded, moved).services.toJS()).toEqual({ a: { name: 'A' } });
});
