/*
 * Carries customer actions on to the database and the search index. A created customer gets an id
 * in `create` and goes on to `save`; a requested update goes to `save` directly, which writes the
 * record's changes and a ban in one call. Deleting and restoring write a single field.
 * `_persistCustomer` is called directly instead: it saves a new customer itself, but hands a known
 * one over as an action that comes back to `save`.
 */
import { call, delay, fork, put, select, spawn, takeEvery, takeLatest } from 'typed-redux-saga';
import { currentBusinessDefaultCountry } from '../core/business/selectors';
import { currentBusinessId, isConnected, presenceStatusChanged } from '../core/globalUI/state';
import { attempt } from '../core/guarded';
import type { State } from '../core/store/state';
import { persist, pushId } from '../data/database';
import { formatPhoneNumber } from '../helpers/phoneNumbers';
import { below } from '../helpers/records';
import { banChanges } from './blacklist/state';
import { changedProfile, customerChanges, inWholeSeconds, type SavedCustomer } from './changes';
import { phoneOfCustomer } from './phone';
import { customerWasSaved } from './saved';
import { refreshInSearchIndex, refreshRememberedInSearchIndex, rememberWaitingCustomers } from './searchIndex';
import {
  customerHasBeenCreated,
  customerProfileWasDeleted,
  customerProfileWasRestored,
  customerUpdateRequested,
  userCreatedCustomer,
} from './state';

type Saved = Omit<SavedCustomer, 'at'> & { readonly businessId: string; readonly isBlackListed?: boolean };

/** Writes all that belongs to the customer at once. */
function* save({ businessId, isBlackListed, ...saved }: Saved) {
  const { customerId, customer, customerWas } = saved;
  // A record without changes may still come with a ban to write, so the function goes on with an
  // empty object and decides by `values`.
  const changes = customerChanges({ ...saved, at: Date.now() }) ?? {};
  // An update may leave the phone out. The former one then stands in, since a ban needs a number
  // even when only the flag has changed.
  const shown = phoneOfCustomer(
    { phone: customer.phone ?? customerWas?.phone, phoneCountry: customerWas?.phoneCountry },
    yield* select(currentBusinessDefaultCountry),
  );
  const phone = formatPhoneNumber({ number: shown.phone, country: shown.country });
  const values = {
    ...below(`business_customers/${businessId}`, changes),
    ...(phone && isBlackListed !== undefined && banChanges(businessId, phone, isBlackListed)),
  };
  if (Object.keys(values).length === 0) return;
  // An entry under the id itself holds the whole record. It is reported before the write, so the
  // store has the customer while `persist` is still running.
  const created = changes[customerId];
  if (created) yield* put(customerHasBeenCreated({ businessId, customerId, customer: created }));
  yield* call(persist, '/', values);
  // Whoever waits for the customer doesn't wait for the search index.
  yield* spawn(attempt, customerWasSaved, { businessId, customerId, customer, customerWas });
}

type Created = Omit<Saved, 'customerId' | 'customerWas'>;

function* create(created: Created) {
  const customerId = yield* call(pushId, `business_customers/${created.businessId}`);
  yield* call(save, { ...created, customerId });
  return customerId;
}

/**
 * Saves the customer of a visit, who may be new, and answers with the id. `customerWas` is the record as it was when the
 * customer was picked.
 */
export function* _persistCustomer({ customerWas, ...saved }: Created & Pick<Saved, 'customerWas'>) {
  const { businessId, customer, loyalty } = saved;
  const customerId = customer.id;
  // The id of a new customer comes back only after `persist` has finished, and its error reaches
  // the caller, as no `attempt` stands between.
  if (!customerId) return yield* call(create, saved);
  if (customerChanges({ customerId, customer, customerWas, loyalty, at: Date.now() })) {
    const present = yield* select(({ customers }: State) => customers.get(businessId)?.get(customerId));
    const changed = { ...changedProfile(customer, customerWas, present), id: customerId };
    // The watcher runs `save` in a task of its own, so the id is returned without waiting for the
    // write.
    yield* put(
      customerUpdateRequested({ businessId, customerId, customer: changed, loyalty, customerWas, isPartial: true }),
    );
  }
  return customerId;
}

function* markDeleted(customerId: string, deletedAt: number | null) {
  const businessId = (yield* select(currentBusinessId)) ?? '';
  yield* call(persist, `business_customers/${businessId}/${customerId}/deletedAt`, deletedAt);
  yield* call(refreshInSearchIndex, { businessId, customerId });
}

/** The database takes the waiting writes first. */
const PAUSE_BEFORE_REFRESH = 5_000;

/**
 * Waiting customers are remembered offline as well; only the refresh needs a connection.
 */
function* catchUpWithSearchIndex() {
  yield* call(rememberWaitingCustomers);
  if (!(yield* select(isConnected))) return;
  yield* delay(PAUSE_BEFORE_REFRESH);
  yield* call(refreshRememberedInSearchIndex);
}

export function* customersSideEffects(): Generator {
  yield* takeEvery(userCreatedCustomer, ({ payload }) => attempt(create, payload));
  yield* takeEvery(customerUpdateRequested, ({ payload }) => attempt(save, payload));
  yield* takeEvery(customerProfileWasDeleted, ({ payload: { customerId } }) =>
    attempt(markDeleted, customerId, inWholeSeconds(Date.now())),
  );
  yield* takeEvery(customerProfileWasRestored, ({ payload: { customerId } }) => attempt(markDeleted, customerId, null));
  yield* takeLatest(presenceStatusChanged, catchUpWithSearchIndex);
  // The first run doesn't wait for a change of presence. Later ones come from `takeLatest`, which
  // cancels its former run if that is still pausing, so the five seconds start again.
  yield* fork(catchUpWithSearchIndex);
}
