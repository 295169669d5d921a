/*
 * Holds the customers of each salon and the latest search results, with the actions that change
 * them and the selectors that read them. A salon must be present before its whole file is
 * accepted; after that, records are replaced, overlaid or marked one at a time. Records without a
 * name, phone or email are not kept by the steps that store them. The selectors look at the
 * current salon only and follow the id of a merged customer to the one who took it over.
 */
import { createSelector } from '@reduxjs/toolkit';
import { Map } from 'immutable';
import { businessHasLoaded } from '../core/business/actions';
import { currentBusinessId } from '../core/globalUI/state';
import { action } from '../core/store/action';
import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import { overlay } from '../helpers/overlay';
import type { EmittedCure } from '../vouchers/cures';
import type { Cards, Customer, CustomerOfBusiness, CustomerSearchRecord } from './records';

/** Somebody turns to a customer, in his file, at a visit or at the till. */
export const selectCustomerToEdit = action<{ customerId?: string | null }>('SELECT_CUSTOMER_TO_EDIT');

/**
 * No reducer here answers to it: the customer has no id yet and enters the store with
 * `customerHasBeenCreated`.
 */
export const userCreatedCustomer = action<
  Pick<CustomerOfBusiness, 'businessId'> & {
    customerId?: string;
    customer: Customer;
    loyalty?: Cards;
    isBlackListed?: boolean;
  }
>('USER_CREATED_CUSTOMER');

/**
 * The reducer lays `customer` over the stored record as soon as this is dispatched, before
 * anything is written, and does so whatever `isPartial` says. `customerWas` is the record that the
 * changes are measured against when they are saved.
 */
export const customerUpdateRequested = action<
  CustomerOfBusiness & {
    customer: Customer;
    isPartial?: boolean;
    loyalty?: Cards | null;
    isBlackListed?: boolean;
    phoneWas?: string;
    cures?: Readonly<Record<string, Partial<EmittedCure>>>;
    customerWas?: Customer | null;
    giftedCure?: boolean;
  }
>('CUSTOMER_UPDATE_REQUESTED');

export const customerHasBeenCreated = action<
  CustomerOfBusiness & {
    customer: Customer;
    loyalty?: Cards;
    cures?: Readonly<Record<string, Partial<EmittedCure>>>;
    isPartial?: boolean;
  }
>('CUSTOMER_HAS_BEEN_CREATED');

/** The whole file of a salon, as it first arrives. */
export const businessCustomersHaveLoaded = action<{ businessId: string; customers: Map<string, Customer> }>(
  'BUSINESS_CUSTOMERS_HAVE_LOADED',
);
/**
 * Without `isPartial` the record replaces the former one, so fields it leaves out are gone.
 */
export const customerHasBeenAddedOrUpdated = action<CustomerOfBusiness & { customer: Customer; isPartial?: boolean }>(
  'CUSTOMER_HAS_BEEN_ADDED_OR_UPDATED',
);
export const customerHasBeenDeleted = action<CustomerOfBusiness>('CUSTOMER_HAS_BEEN_DELETED');
export const customerProfileWasDeleted = action<CustomerOfBusiness>('CUSTOMER_PROFILE_WAS_DELETED');
export const customerProfileWasRestored = action<CustomerOfBusiness>('CUSTOMER_PROFILE_WAS_RESTORED');
export const customerVeventAdded = action<
  CustomerOfBusiness & { veventId: string; calendars?: string; isRecurring?: boolean }
>('CUSTOMER_VEVENT_ADDED');
export const customerVeventRemoved = action<CustomerOfBusiness & { veventId: string; isRecurring?: boolean }>(
  'CUSTOMER_VEVENT_REMOVED',
);
export const getCustomersObjectId = action<{ objectID?: readonly string[] }>('GET_CUSTOMERS_OBJECT_ID');
export const algoliaCustomersHaveLoaded = action<{
  suggestionsForCustomers: { results: readonly CustomerSearchRecord[] };
}>('ALGOLIA_CUSTOMERS_HAVE_LOADED');

/**
 * Salon id, then customer id. A salon that is absent is not the same as one with an empty map:
 * only the latter can receive its file.
 */
type Customers = Map<string, Map<string, Customer>>;

/** Marks a customer deleted until the database tells the real time. */
const DELETED_JUST_NOW = 1;

/** What a tablet wrote below a customer who was gone already is nobody. */
const isSomebody = ({ name, phone, email }: Customer): boolean => Boolean(name || phone || email);

/** Changes a customer who is held; one who is not stays absent. */
const changeCustomer = (
  state: Customers,
  { businessId, customerId }: CustomerOfBusiness,
  change: (customer: Customer) => Customer,
): Customers => {
  // The customers themselves are plain objects inside the maps, so `change` must return a new
  // object and leave the one it gets untouched.
  const customer = state.get(businessId)?.get(customerId);
  return customer ? state.setIn([businessId, customerId], change(customer)) : state;
};

/**
 * Stores one record, whole or partial. Unlike the whole file, it is also taken for a salon that is
 * not held yet, which then gets a map of its own.
 */
const storeCustomer = (
  state: Customers,
  { businessId, customerId, customer, isPartial }: CustomerOfBusiness & { customer: Customer; isPartial?: boolean },
): Customers =>
  state.update(businessId, Map<string, Customer>(), (customers) => {
    // Points of 4 laid over a card with 3 points and 1 visit give 4 points and 1 visit. A partial
    // record of an unknown customer is laid over an empty one.
    const stored = isPartial ? overlay(customers.get(customerId, {}), customer) : customer;
    // The test comes after the overlay: a partial record with links alone is fine for a known
    // customer, but for an unknown one it leaves nobody, and nothing is stored.
    return isSomebody(stored) ? customers.set(customerId, stored) : customers.delete(customerId);
  });

const linksOf = (isRecurring?: boolean) => (isRecurring ? 'recurringVevents' : 'vevents');

/**
 * A repeated `businessHasLoaded` must keep the map that is there, or a change of the salon would
 * empty its file. When every loaded record is somebody, the given map is stored as it is, without
 * a filtered copy.
 */
export const customers = reducer<Customers>(Map(), (slice) =>
  slice
    .on(businessHasLoaded, (state, { id }) => (state.has(id) ? state : state.set(id, Map())))
    // A large file can arrive when its salon was left already.
    .on(businessCustomersHaveLoaded, (state, { businessId, customers }) =>
      state.has(businessId)
        ? state.set(businessId, customers.every(isSomebody) ? customers : customers.filter(isSomebody))
        : state,
    )
    .on(customerHasBeenAddedOrUpdated, storeCustomer)
    .on(customerHasBeenCreated, storeCustomer)
    .on(customerUpdateRequested, (state, payload) => storeCustomer(state, { ...payload, isPartial: true }))
    .on(customerHasBeenDeleted, (state, { businessId, customerId }) => state.deleteIn([businessId, customerId]))
    .on(customerProfileWasDeleted, (state, payload) =>
      changeCustomer(state, payload, (customer) => ({ ...customer, deletedAt: DELETED_JUST_NOW })),
    )
    .on(customerProfileWasRestored, (state, payload) =>
      changeCustomer(state, payload, (customer) => ({ ...customer, deletedAt: 0 })),
    )
    .on(customerVeventAdded, (state, payload) =>
      changeCustomer(state, payload, (customer) => {
        const links = linksOf(payload.isRecurring);
        // Missing or empty calendars become `true`, since the removal below takes a link for
        // present only when its value is truthy.
        return { ...customer, [links]: { ...customer[links], [payload.veventId]: payload.calendars || true } };
      }),
    )
    .on(customerVeventRemoved, (state, { businessId, customerId, veventId, isRecurring }) => {
      const links = linksOf(isRecurring);
      const customer = state.get(businessId)?.get(customerId);
      // Returning the same state tells subscribers that nothing has changed, and spares an unknown
      // customer from being created by `setIn`.
      if (!customer?.[links]?.[veventId]) return state;
      // Copies the other links without this one; after the last link an empty object remains.
      const { [veventId]: _, ...others } = customer[links];
      return state.setIn([businessId, customerId], { ...customer, [links]: others });
    }),
);

interface Search {
  readonly suggestionsForCustomers: readonly CustomerSearchRecord[];
}

/**
 * New results replace the former ones and are never added to them.
 */
export const searchReducer = reducer<Search>({ suggestionsForCustomers: [] }, (slice) =>
  slice.on(algoliaCustomersHaveLoaded, (_, { suggestionsForCustomers }) => ({
    suggestionsForCustomers: suggestionsForCustomers.results,
  })),
);

/**
 * Gives undefined, not an empty map, while the current salon isn't held, so callers can tell the
 * two apart.
 */
export const customersSelector = (state: State): Map<string, Customer> | undefined =>
  state.customers.get(currentBusinessId(state) ?? '');

/** Under which id those go on who were merged into another customer. Asked for only when an id is not known. */
const mergedCustomers = createSelector(
  customersSelector,
  (customers): Map<string, string> =>
    Map(
      customers
        ?.entrySeq()
        .flatMap(([id, { formerIds = {} }]) =>
          Object.keys(formerIds).map((formerId): [string, string] => [formerId, id]),
        ),
    ),
);

interface OfCustomer {
  readonly customerId?: string | null;
}

/** The id of the customer now: receipts and open forms may name one who was merged since. */
export const currentCustomerId = (state: State, { customerId }: OfCustomer): string | undefined => {
  if (!customerId) return undefined;
  // An id that is still in the file wins over the same id among the former ones. The way through
  // `mergedCustomers` is a single step: `old` leads to `anna`, and `anna` is not looked up there
  // again.
  return customersSelector(state)?.has(customerId) ? customerId : mergedCustomers(state).get(customerId);
};

/**
 * Accepts former ids too, so the record found may be stored under another id than the one given.
 */
export const customerSelector = (state: State, of: OfCustomer): Customer | undefined =>
  customersSelector(state)?.get(currentCustomerId(state, of) ?? '');

export const datasCustomersAlgolia = ({ searchReducer }: State) => searchReducer.suggestionsForCustomers;
