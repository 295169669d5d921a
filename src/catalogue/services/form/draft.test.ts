import { describe, expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../../../core/business/actions';
import type { Service } from '../../../core/business/records';
import { currentBusinessChanged } from '../../../core/globalUI/state';
import { stateAfter } from '../../../shell/store.fake';
import { draftOf, errorOf, newService, type ServiceDraft, salonOf, serviceChanges } from './draft';

vi.mock('../../../core/environment', () => ({ env: { display_gift_vouchers: true } }));

const deposits = { prePayment: true, isDeposit: true, lateCancellationRate: 30 };
const steps = [{ serviceId: 'cut' }, { serviceId: 'PAUSE', defaultDuration: 10 }, { serviceId: 'dry', duration: 40 }];

/** The form of a service of this salon, with the fields that its user changes. */
function edit(service: Service | undefined, changes: Partial<ServiceDraft>, isFull = true, settings: object = {}) {
  const children = {
    cut: { name: 'Cut', duration: 30 },
    dry: { name: 'Dry', duration: 40 },
    ...(service && { edited: service }),
  };
  const calendars = {
    staff: { system: 'people', children: { lea: { name: 'Léa' }, tom: { name: 'Tom' } } },
    rooms: { system: 'resources', children: { room: { name: 'Room' } } },
  };
  const business = JSON.parse(
    JSON.stringify({
      calendars,
      services: { all: { color: 'red', children } },
      modules: { pos: true, onlinePayment: true },
      settings: { onlinePayment: settings },
    }),
  );
  const state = stateAfter(currentBusinessChanged({ businessId: 'a' }), businessHasLoaded({ id: 'a', business }));
  const salon = salonOf(state);
  const initial = draftOf(state, salon, { serviceSetId: 'all', serviceId: service && 'edited' });
  const draft = { ...initial, ...changes };
  return {
    initial,
    error: errorOf(salon, draft, isFull),
    saved: service
      ? serviceChanges(salon, { stored: service, initial, draft, isFull })
      : newService(salon, draft, isFull),
  };
}

const plain: Service = { name: 'Colour', duration: 60, formula: 'lea', prices: { default: 4000 }, bookable: true };

it('a new service has the colour of its set, and everybody can do it', () => {
  const { initial, saved, error } = edit(undefined, { name: 'New', duration: 30 });
  expect([initial.color, initial.visibility, error]).toEqual(['red', 'BOOKABLE', undefined]);
  const people = { xor: { qty: 1, from: ['lea', 'tom'] } };
  expect(saved).toMatchObject({ bookable: true, formula: { and: [people, 'room'] }, prices: { default: null } });
});

describe('a save holds what was changed', () => {
  it.each<[string, Service, Partial<ServiceDraft>, object]>([
    ['nothing', plain, {}, {}],
    ['a name', plain, { name: 'Tint' }, { name: 'Tint' }],
    [
      'prices together',
      plain,
      { price: null, minPrice: 3000 },
      { prices: { default: null, min: 3000, max: null, onQuotation: null } },
    ],
    [
      'all flags of visibility',
      plain,
      { visibility: 'WEB_HIDDEN' },
      { bookable: false, webHidden: true, hidden: false, displayed: false },
    ],
    [
      'the name of a package, and not who does its steps',
      { ...plain, duration: 80, sequence: steps },
      { name: 'Both' },
      { name: 'Both' },
    ],
    [
      'the sum that a package shows',
      { ...plain, sequence: [{ serviceId: 'cut', price: 1500 }, { serviceId: 'dry' }] },
      {},
      { prices: { default: 1500, min: null, max: null, onQuotation: null } },
    ],
  ])('%s', (_, service, changes, saved) => {
    expect(edit(service, changes).saved).toEqual(saved);
  });
});

it.each<[string, Partial<ServiceDraft>, string | undefined]>([
  ['no name', { name: '' }, 'noName'],
  ['no duration', { duration: 0 }, 'missingDuration'],
  ['a range that is none', { price: null, minPrice: 1000, maxPrice: 1000 }, 'pricesRangeError'],
  ['a range from nothing', { price: null, minPrice: 0, maxPrice: 1000 }, undefined],
  ['more people than can do it', { neededPeopleQuantity: 2 }, 'skillsQuantityError'],
])('%s', (_, changes, error) => {
  expect(edit(plain, changes).error).toBe(error);
});

describe('deposits', () => {
  const low = { ...plain, onlinePayment: true, cancelRate: 10, noshowRate: 10 };
  it('one rate stands for both', () => {
    const { saved, initial } = edit({ ...low, cancelRate: 30, noshowRate: 50 }, {}, true, deposits);
    expect([initial.depositRate, saved]).toEqual([50, { cancelRate: 50 }]);
  });
  it.each<[string, boolean, Partial<ServiceDraft>, string | undefined]>([
    ['is refused when it is too low', true, {}, 'depositRateError'],
    ['is refused when it is too high', true, { depositRate: 120 }, 'depositRateTooHigh'],
    ['does not stop a new name in the short form', false, { name: 'Tint' }, undefined],
    ['does not stop a price on quotation', true, { onQuotation: true }, undefined],
  ])('one that %s', (_, isFull, changes, error) => {
    expect(edit(low, changes, isFull, deposits).error).toBe(error);
  });
});
