import { call, delay, put, select } from 'typed-redux-saga';
import { customerSearchApiKeyHasLoaded } from '../core/business/actions';
import { businessAlgoliaApiKey } from '../core/business/selectors';
import { waitForConnection } from '../core/connection/waitForConnection';
import { getAuthToken } from '../data/accounts';
import { callLambda } from '../data/functions';

const PAUSE_AFTER_FAILURE = 10_000;

/** Gets the key with which the salon searches its customers. */
export function* customerSearchKeySideEffects({ businessId }: { readonly businessId: string }): Generator {
  while (!(yield* select(businessAlgoliaApiKey))) {
    yield* call(waitForConnection);
    try {
      const request = { token: yield* call(getAuthToken), businessId };
      const { apiKey } = yield* call(callLambda<{ apiKey: string }>, 'getCustomerSearchApiKey', request);
      yield* put(customerSearchApiKeyHasLoaded({ businessId, apiKey }));
      return;
    } catch (error) {
      console.warn('The search for customers has no key yet.', error);
    }
    yield* delay(PAUSE_AFTER_FAILURE);
  }
}
