import { Map } from 'immutable';
import { beforeEach, expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../core/business/actions';
import { currentBusinessChanged, presenceStatusChanged } from '../core/globalUI/state';
import { persist, waiting } from '../data/database';
import { callLambda } from '../data/functions';
import { startStore } from '../shell/store.fake';
import { _persistCustomer, customersSideEffects } from './sideEffects';
import {
  businessCustomersHaveLoaded,
  customerProfileWasDeleted,
  customerProfileWasRestored,
  customerUpdateRequested,
  userCreatedCustomer,
} from './state';

vi.mock('../core/environment', () => ({ env: {} }));
vi.mock('../data/functions', () => ({ callLambda: vi.fn(async () => ({})) }));
vi.mock('../data/database', () => ({
  persist: vi.fn(async () => {}),
  pushId: vi.fn(async () => 'new'),
  waiting: vi.fn(async () => ({})),
}));

const now = 1_700_000_000_123;
const anna = {
  name: 'Anna',
  phone: '+33612345678',
  vevents: { v1: 'c1,c2', broken: true },
  recurringVevents: { r1: 'c1' },
} as const;
const at = { businessId: 'salon', customerId: 'anna' };

beforeEach(() => {
  vi.useFakeTimers({ now });
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

function start() {
  const store = startStore(customersSideEffects);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', business: {} }));
  store.dispatch(businessCustomersHaveLoaded({ businessId: 'salon', customers: Map({ anna }) }));
  return store;
}

const written = async () => {
  await vi.advanceTimersByTimeAsync(0);
  return vi.mocked(persist).mock.calls;
};

it('a new name goes into the record and into all appointments that the store knows now', async () => {
  const { dispatch, stop } = start();
  const customerWas = { ...anna, vevents: {} };
  dispatch(customerUpdateRequested({ ...at, customer: { name: 'Anne' }, customerWas, isPartial: true }));
  expect(await written()).toEqual([
    ['/', { 'business_customers/salon/anna/name': 'Anne' }],
    [
      '/',
      {
        ...Object.fromEntries(
          ['c1', 'c2'].flatMap((calendar) =>
            Object.entries({ 'cu/id': 'anna', 'cu/name': 'Anne', 'cu/d': false, uat: now }).map(([field, value]) => [
              `calendar_vevents/${calendar}/v1/${field}`,
              value,
            ]),
          ),
        ),
        'calendar_recurring_vevents/c1/r1/customer/id': 'anna',
        'calendar_recurring_vevents/c1/r1/customer/name': 'Anne',
        'calendar_recurring_vevents/c1/r1/customer/d': false,
      },
    ],
  ]);
  expect(callLambda).toHaveBeenCalledWith('cacheCustomerOnAlgolia', at);
  stop();
});

it('a ban changes only when its box was pressed, and stands in both places', async () => {
  const { dispatch, stop } = start();
  const save = { ...at, customer: {}, customerWas: anna, phoneWas: anna.phone };
  dispatch(customerUpdateRequested({ ...save, isPartial: true }));
  expect(await written()).toEqual([]);
  dispatch(customerUpdateRequested({ ...save, isPartial: true, isBlackListed: true }));
  dispatch(customerUpdateRequested({ ...save, isPartial: true, isBlackListed: false }));
  expect(await written()).toEqual(
    [true, null].map((value) => [
      '/',
      {
        'business_blacklisted_phone_numbers/salon/+33612345678': value,
        'phone_number_blacklisting_businesses/+33612345678/salon': value,
      },
    ]),
  );
  stop();
});

it('a number without calling code is banned as the one that its file shows', async () => {
  const { dispatch, stop } = start();
  dispatch(businessHasLoaded({ id: 'salon', business: { countryCode: 'BE' } }));
  const ban = { ...at, customer: {}, isPartial: true, isBlackListed: true };
  dispatch(customerUpdateRequested({ ...ban, customerWas: { ...anna, phone: '0451071271' } }));
  dispatch(customerUpdateRequested({ ...ban, customerWas: { ...anna, phone: '0612345678', phoneCountry: 'FR' } }));
  expect((await written()).map(([, values]) => Object.keys(Object(values))[0])).toEqual([
    'business_blacklisted_phone_numbers/salon/+32451071271',
    'business_blacklisted_phone_numbers/salon/+33612345678',
  ]);
  stop();
});

it('a new customer is in the store and written whole', async () => {
  const { dispatch, getState, stop } = start();
  dispatch(userCreatedCustomer({ businessId: 'salon', customerId: '', customer: { name: 'Bea' } }));
  const [call] = await written();
  expect(call).toEqual(['/', { 'business_customers/salon/new': expect.objectContaining({ name: 'Bea' }) }]);
  expect(getState().customers.getIn(['salon', 'new', 'createdAt'])).toBe(1_700_000_000_000);
  stop();
});

it('a customer is deleted and restored', async () => {
  const { dispatch, stop } = start();
  dispatch(customerProfileWasDeleted(at));
  dispatch(customerProfileWasRestored(at));
  const path = 'business_customers/salon/anna/deletedAt';
  expect(await written()).toEqual([
    [path, 1_700_000_000_000],
    [path, null],
  ]);
  stop();
});

it('the search index hears of changes made offline when there is a connection again', async () => {
  const { dispatch, stop } = start();
  const reconnect = async () => {
    dispatch(presenceStatusChanged({ connected: true }));
    await vi.advanceTimersByTimeAsync(10_000);
    return vi
      .mocked(callLambda)
      .mock.calls.splice(0)
      .map(([, request]) => request);
  };
  vi.mocked(callLambda).mockRejectedValueOnce(new TypeError('Failed to fetch'));
  dispatch(customerProfileWasDeleted(at));
  await written();
  vi.mocked(waiting).mockResolvedValueOnce({ salon: { bea: { name: 'Bea' } } });
  expect(await reconnect()).toEqual([at, at, { businessId: 'salon', customerId: 'bea' }]);
  expect(await reconnect()).toEqual([]);
  stop();
});

it('the customer of a visit is saved only when changed, and gets an id when new', async () => {
  const { run, getState, stop } = start();
  const persisted = (customer: object) =>
    run(() =>
      _persistCustomer({ businessId: 'salon', customer, customerWas: 'id' in customer ? anna : null }),
    ).toPromise();
  expect(await persisted({ ...anna, id: 'anna' })).toBe('anna');
  expect(await written()).toEqual([]);
  expect(await persisted({ ...anna, id: 'anna', email: 'a@b.example' })).toBe('anna');
  expect(await persisted({ ...anna, id: 'anna', comment: 'Thé' })).toBe('anna');
  expect(await persisted({ ...anna, id: 'anna', comment: 'Allergie' })).toBe('anna');
  const saved = { ...anna, email: 'a@b.example', comment: 'Thé\nAllergie' };
  expect(getState().customers.getIn(['salon', 'anna'])).toMatchObject(saved);
  // A slow search index keeps no visit waiting.
  vi.mocked(callLambda).mockReturnValueOnce(new Promise(() => {}));
  expect(await persisted({ name: 'Bea' })).toBe('new');
  expect(await written()).toHaveLength(4);
  stop();
});
