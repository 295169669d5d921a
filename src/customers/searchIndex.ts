import { callLambda } from '../data/functions';
import type { CustomerOfBusiness } from './records';

/** Customers whose change the search index has not heard of, by salon and id. */
const unheard = new Map<string, CustomerOfBusiness>();

/** Brings a customer in the search index up to date: now, or when there is a connection again. */
export async function refreshInSearchIndex({ businessId, customerId }: CustomerOfBusiness): Promise<void> {
  const key = `${businessId}/${customerId}`;
  try {
    unheard.delete(key);
    await callLambda('cacheCustomerOnAlgolia', { customerId, businessId });
  } catch (error) {
    unheard.set(key, { businessId, customerId });
    console.warn(`The search index waits for customer ${customerId}.`, error);
  }
}

export const refreshWaitingInSearchIndex = async (): Promise<void> => {
  await Promise.all([...unheard.values()].map(refreshInSearchIndex));
};
