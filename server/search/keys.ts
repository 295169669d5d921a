import { createHmac } from 'node:crypto';
import type { Database } from '../database/database';
import { serverDatabase } from '../names';
import type { KeyFor } from '../secret';

/** Search keys: one opens the shared catalogue, and each salon has one that finds its own customers only. */
export function openSearchKeys(database: Database, keyFor: KeyFor) {
  const keyOf = (subject: string) => createHmac('sha256', keyFor('search')).update(subject).digest('hex').slice(0, 32);
  return {
    catalogue: keyOf('catalogue'),
    async ofBusiness(businessId: string): Promise<string> {
      const key = keyOf(`business ${businessId}`);
      const path = `search_keys/${key}`;
      if (database.read(serverDatabase, path) !== businessId) await database.write(serverDatabase, path, businessId);
      return key;
    },
    /** The salon whose key this is. */
    businessOf(key: string): string | undefined {
      const businessId = /^[0-9a-f]{32}$/.test(key) ? database.read(serverDatabase, `search_keys/${key}`) : null;
      return typeof businessId === 'string' ? businessId : undefined;
    },
  };
}

export type SearchKeys = ReturnType<typeof openSearchKeys>;
