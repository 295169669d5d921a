import { createHmac } from 'node:crypto';
import { businessesOf } from '../accounts/rights';
import type { KeyFor } from '../accounts/secret';
import type { Database } from '../database/database';
import { serverDatabase } from '../database/names';
import { isRecord } from '../http/exchange';

/**
 * Search keys: one opens the shared catalogue. Each professional has one for each salon, which finds the customers of
 * that salon only, and only as long as the professional works there.
 */
export function openSearchKeys(database: Database, keyFor: KeyFor) {
  const keyOf = (subject: string) => createHmac('sha256', keyFor('search')).update(subject).digest('hex').slice(0, 32);
  return {
    catalogue: keyOf('catalogue'),
    async ofBusiness(businessId: string, uid: string): Promise<string> {
      const key = keyOf(`business ${businessId} ${uid}`);
      const path = `search_keys/${key}`;
      if (!isRecord(database.read(serverDatabase, path))) {
        await database.write(serverDatabase, path, { businessId, uid });
      }
      return key;
    },
    /** The salon whose customers this key finds now. */
    businessOf(key: string): string | undefined {
      const holder = /^[0-9a-f]{32}$/.test(key) ? database.read(serverDatabase, `search_keys/${key}`) : null;
      if (!isRecord(holder)) return undefined;
      const businessId = String(holder['businessId']);
      return businessesOf(database, String(holder['uid'])).has(businessId) ? businessId : undefined;
    },
  };
}

export type SearchKeys = ReturnType<typeof openSearchKeys>;
