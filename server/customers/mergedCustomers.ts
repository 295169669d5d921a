import type { Database } from '../database/database';
import { serverDatabase } from '../database/names';

const pathOf = (businessId: string) => `merged_customers/${businessId}`;

/** Tells under which id a customer goes on, who may have been merged into another one. */
export function keptIds(database: Database, businessId: string): (customerId: string) => string {
  const kept = new Map(Object.entries(database.read(serverDatabase, pathOf(businessId)) ?? {}));
  return (customerId) => {
    const id = kept.get(customerId);
    return typeof id === 'string' ? id : customerId;
  };
}

/** Notes a merge, also for those who were merged into the removed customer before. */
export function noteMerge(database: Database, businessId: string, removedId: string, keptId: string): Promise<void> {
  const former = Object.entries(database.read(serverDatabase, pathOf(businessId)) ?? {})
    .filter(([, id]) => id === removedId)
    .map(([id]) => id);
  return database.update(
    serverDatabase,
    pathOf(businessId),
    Object.fromEntries([removedId, ...former].map((id) => [id, keptId])),
  );
}

/** The salons that have merged customers, each with the ids that are gone. */
export const removedCustomers = (database: Database): [businessId: string, customerIds: string[]][] =>
  Object.entries(database.read(serverDatabase, 'merged_customers') ?? {}).map(([businessId, removed]) => [
    businessId,
    Object.keys(removed ?? {}),
  ]);
