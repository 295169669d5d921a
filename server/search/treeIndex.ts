import type { Database, Value } from '../database/database';
import { isRecord } from '../http/exchange';
import type { Hit } from './filters';
import { SearchIndex } from './searchIndex';

export interface Source {
  /** Database and path of the collection whose children are searched. */
  name: string;
  path: string;
  fields: readonly string[];
  hitOf(id: string, record: Readonly<Record<string, Value>>): Hit;
}

/** Keeps an index in step with a collection of the tree: what has changed is read again before the next search. */
export function openTreeIndex(database: Database, { name, path, fields, hitOf }: Source) {
  const index = new SearchIndex(fields);
  const changed = new Set<string>();
  let isWhole = false;

  database.watch(name, path, (changedPath) => {
    const id = changedPath.slice(path.length + 1).split('/')[0];
    if (changedPath.startsWith(`${path}/`) && id) changed.add(id);
    else isWhole = false;
  });

  function put(id: string, record: Value) {
    if (isRecord(record)) index.put(id, hitOf(id, record));
    else index.remove(id);
  }

  return {
    upToDate(): SearchIndex {
      if (!isWhole) {
        index.clear();
        const all = database.read(name, path);
        for (const [id, record] of Object.entries(isRecord(all) ? all : {})) put(id, record);
        isWhole = true;
      } else {
        for (const id of changed) put(id, database.read(name, `${path}/${id}`));
      }
      changed.clear();
      return index;
    },
  };
}

export type TreeIndex = ReturnType<typeof openTreeIndex>;
