import type { Database, Value } from '../database/database';
import { defaultDatabase, serverDatabase } from '../database/names';
import { isRecord } from '../http/exchange';

const markOf = (uid: string) => `had_rights/${uid}`;

const named = (businesses: Value) =>
  new Set(isRecord(businesses) ? Object.keys(businesses).filter((id) => businesses[id] !== false) : []);

/** A professional's salons: those of the rights, or of the profile for an account that never had any rights. */
export function businessesOf(database: Database, uid: string): ReadonlySet<string> {
  const rights = database.read(defaultDatabase, `pros_acls/${uid}/businesses`);
  if (rights !== null || database.read(serverDatabase, markOf(uid)) !== null) return named(rights);
  return named(database.read(defaultDatabase, `pros/${uid}/businesses`));
}

/** Remembers who was given rights: whoever loses the last one has none, and not those of the profile again. */
export function rememberRights(database: Database) {
  const remember = (uid: string) => {
    if (database.read(defaultDatabase, `pros_acls/${uid}`) === null) return;
    if (database.read(serverDatabase, markOf(uid)) !== null) return;
    database.write(serverDatabase, markOf(uid), true).catch((error) => console.error('Rights were not noted:', error));
  };
  const rememberAll = () => Object.keys(database.read(defaultDatabase, 'pros_acls') ?? {}).forEach(remember);
  rememberAll();
  database.watch(defaultDatabase, 'pros_acls', (changedPath) => {
    const uid = changedPath.split('/')[1];
    if (uid) remember(uid);
    else rememberAll();
  });
}
