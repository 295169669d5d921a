import type { Database } from '../database/database';
import { isRecord } from '../http/exchange';
import { defaultDatabase } from '../names';

/** A professional's salons: those of the rights, or of the profile when the rights name none. */
export function businessesOf(database: Database, uid: string): ReadonlySet<string> {
  for (const node of ['pros_acls', 'pros']) {
    const businesses = database.read(defaultDatabase, `${node}/${uid}/businesses`);
    if (isRecord(businesses)) return new Set(Object.keys(businesses));
  }
  return new Set();
}
