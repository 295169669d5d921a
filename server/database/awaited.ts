import type { Database, Value } from './database';

const patience = 10_000;

/** What a place holds, as soon as it holds something: a record can arrive after the call that speaks of it. */
export function awaited(database: Database, name: string, path: string): Promise<Value> {
  return new Promise((resolve) => {
    const stop = database.watch(name, path, look);
    const end = setTimeout(() => finish(null), patience);
    function finish(value: Value) {
      clearTimeout(end);
      stop();
      resolve(value);
    }
    function look() {
      const value = database.read(name, path);
      if (value !== null) finish(value);
    }
    look();
  });
}
