import { put, select, takeLatest } from 'typed-redux-saga';
import { currentBusinessId } from '../core/globalUI/state';
import type { Customer, CustomerSearchRecord } from './records';
import { algoliaCustomersHaveLoaded, customerSelector, getCustomersObjectId } from './state';

const searchRecord = (businessId: string, id: string, customer: Customer): CustomerSearchRecord => ({
  objectID: `${id}@${businessId}`,
  id,
  businessId,
  name: customer.name,
  phone: customer.phone,
  email: customer.email,
  gender: customer.gender,
  createdAt: customer.createdAt,
  comment: customer.comment ?? '',
  deletedAt: customer.deletedAt ?? 0,
  phoneFormats: [customer.phone],
});

function* findCustomers({ payload: { objectID } }: ReturnType<typeof getCustomersObjectId>) {
  if (!objectID) return;
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const state = yield* select();
  // Who was merged since is found under the former id.
  const results = objectID.flatMap((id) => {
    const customer = customerSelector(state, { customerId: id });
    return customer ? [searchRecord(businessId, id, customer)] : [];
  });
  yield* put(algoliaCustomersHaveLoaded({ suggestionsForCustomers: { results } }));
}

/** Answers a lookup of customers by their ids in the form of search records. */
export function* customersObjectIdsSideEffects() {
  yield* takeLatest(getCustomersObjectId, findCustomers);
}
