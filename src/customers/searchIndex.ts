import { waiting } from '../data/database';
import { callLambda } from '../data/functions';
import type { CustomerOfBusiness } from './records';

/** Customers whose change the search index has not heard of, by salon and id. */
const unheard = new Map<string, CustomerOfBusiness>();

let version = 0;
const listeners = new Set<() => void>();

/** Another number whenever the search index has heard of a change of this tablet. */
export const searchIndexVersion = (): number => version;
export const onSearchIndexChanged = (listener: () => void): (() => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/** Brings a customer in the search index up to date: now, or when there is a connection again. */
export async function refreshInSearchIndex({ businessId, customerId }: CustomerOfBusiness): Promise<void> {
  const key = `${businessId}/${customerId}`;
  try {
    unheard.delete(key);
    await callLambda('cacheCustomerOnAlgolia', { customerId, businessId });
    version += 1;
    for (const listener of listeners) listener();
  } catch (error) {
    unheard.set(key, { businessId, customerId });
    console.warn(`The search index waits for customer ${customerId}.`, error);
  }
}

/** Writes that were made without a connection, also before the page was opened, are told when they have arrived. */
export async function rememberWaitingCustomers(): Promise<void> {
  for (const [businessId, customers] of Object.entries(await waiting('business_customers'))) {
    for (const customerId of Object.keys(customers ?? {})) {
      unheard.set(`${businessId}/${customerId}`, { businessId, customerId });
    }
  }
}

export const refreshRememberedInSearchIndex = async (): Promise<void> => {
  await Promise.all([...unheard.values()].map(refreshInSearchIndex));
};
