/*
 * Keeps named databases in one store and makes each change a single operation. `write`, `update`,
 * `transact` and `push` turn their input into pairs of path and value and hand them to `apply`,
 * which checks them, fills in server values, puts them into storage and tells who listens, all
 * before it returns the promise for the disk. Storage and indexes take paths that begin with the
 * database's name; followers and watchers get paths without it. Followers hear of a change
 * synchronously, watchers in a later microtask.
 */
import type { Database } from './database';
import { Indexes, type Moves } from './indexes';
import { checkPath, InvalidData, isAtOrBelow, type Path, parsePath } from './paths';
import type { PlacedWrites } from './placedWrites';
import { pushId } from './pushIds';
import type { Query } from './queries';
import { Storage } from './storage';
import { hashOfChildren, parseValue, replacedWithin, storable, type Value, within } from './values';

/** One operation, as those who follow the tree are told of it. */
export interface Change {
  name: string;
  /**
   * Paths inside the database, without its name. A single empty path stands for the whole
   * database.
   */
  written: readonly Path[];
  moves: Moves;
}

/**
 * Values are raw here: lists, `undefined` and `.sv` orders become storable in `resolve`.
 */
export type Writes = readonly (readonly [path: Path, value: unknown])[];

interface Watcher {
  name: string;
  path: Path;
  listener(changedPath: string): void;
}

export const isName = (name: string) => /^[\w-]{1,100}$/.test(name);

function checkName(name: string): string {
  if (!isName(name)) throw new InvalidData('Not a name of a database');
  return name;
}

/** All databases of the back end. Operations take effect at once, one after the other; their promises wait for the disk. */
export class Tree implements Database {
  private readonly storage: Storage;
  private readonly indexes: Indexes;
  private readonly watchers = new Set<Watcher>();
  private readonly followers = new Set<(change: Change) => void>();

  constructor(folder: string) {
    this.storage = new Storage(folder, (error) => {
      console.error('The database could not be written:', error);
      // After a failed write the root of each database is told as changed, since no narrower path
      // is known here.
      for (const name of this.names()) this.tell(name, [[]]);
    });
    this.indexes = new Indexes(this.storage);
  }

  names(): string[] {
    return this.storage.names();
  }

  read(name: string, path: string, query?: Query): Value {
    return this.valueAt(name, parsePath(path), query);
  }

  valueAt(name: string, path: Path, query?: Query): Value {
    const place = [checkName(name), ...path];
    if (query === undefined) return this.storage.value(place);
    // With a query, the index picks the child keys first, and just the text of those children is
    // parsed.
    return parseValue(this.storage.textOf(place, this.find(name, path, query)));
  }

  keys(name: string, path: string): string[] {
    return this.storage.keys([checkName(name), ...parsePath(path)]);
  }

  /** The keys of the children that a query finds, in its order. */
  find(name: string, path: Path, query: Query): string[] {
    return this.indexes.get([name, ...path], query.index).find(query);
  }

  /** The same as JSON text, for sending; all of it or some children. */
  textAt(name: string, path: Path, keys?: readonly string[]): string {
    const place = [name, ...path];
    return keys ? this.storage.textOf(place, keys) : this.storage.text(place);
  }

  hashAt(name: string, path: Path, keys?: readonly string[]): string {
    const place = [name, ...path];
    if (keys === undefined) return this.storage.hash(place);
    // Built from the children's own hashes in the way `hashOf` treats a record, so a selection
    // hashes like a record of just these children. `hashOfChildren` sorts them, so the order of
    // `keys` doesn't matter, and no keys give the empty hash.
    return hashOfChildren(keys.map((key) => [key, this.storage.hash([...place, key])]));
  }

  holdIndex(name: string, path: Path, index: string): ReturnType<Indexes['hold']> {
    return this.indexes.hold([name, ...path], index);
  }

  async write(name: string, path: string, value: unknown): Promise<void> {
    await this.apply(name, [[parsePath(path), value]]);
  }

  async update(name: string, path: string, values: Record<string, unknown>): Promise<void> {
    const top = parsePath(path);
    await this.apply(
      name,
      Object.entries(values).map(([key, value]) => [[...top, ...parsePath(key)], value]),
    );
  }

  async transact(name: string, path: string, change: (current: Value) => unknown): Promise<Value> {
    const place = parsePath(path);
    // Nothing is awaited between this read and `apply`, so no other operation can come between
    // them. `change` must therefore answer synchronously; `undefined` from it means that nothing
    // is written.
    const current = this.valueAt(name, place);
    const wanted = change(current);
    if (wanted === undefined) return current;
    const saved = this.apply(name, [[place, wanted]]);
    // Read before the wait for the disk, so that later operations don't show in the result. Server
    // values are already filled in.
    const result = this.valueAt(name, place);
    await saved;
    return result;
  }

  async push(name: string, path: string, value: unknown): Promise<string> {
    const key = pushId();
    await this.apply(name, [[[...parsePath(path), key], value]]);
    return key;
  }

  private resolve(name: string, writes: Writes): [Path, Value][] {
    // All values of an operation share one time. Increments start from what storage holds before
    // the operation: 2 added to a stored 5 becomes 7.
    const server = { now: Date.now(), current: (path: Path) => this.storage.value([name, ...path]) };
    return writes.map(([path, value]) => [path, storable(value, path, server)]);
  }

  /** What a place would hold after these writes. */
  preview(name: string, place: Path, writes: PlacedWrites): Value {
    // Starts from the present value and lays the writes over it in turn. A write above the place
    // replaces it whole: for the place `a/b`, writing `{ b: 1 }` at `a` gives 1. One at or below
    // the place changes just that part.
    return this.resolve(name, writes.around(place)).reduce(
      (record, [path, value]) =>
        path.length < place.length
          ? within(value, place.slice(path.length))
          : replacedWithin(record, path.slice(place.length), value),
      this.valueAt(name, place),
    );
  }

  /** Writes everything or, when one value or path is unsound, nothing. Throws before anything is written. */
  apply(name: string, writes: Writes): Promise<void> {
    checkName(name);
    checkDisjoint(writes.map(([path]) => checkPath(path)));
    // Every value is resolved before the first `put`; an unsound one in the middle would otherwise
    // leave half an operation behind.
    const values = this.resolve(name, writes);
    for (const [path, value] of values) this.storage.put([name, ...path], value);
    this.tell(
      name,
      values.map(([path]) => path),
    );
    return this.storage.saved();
  }

  private tell(name: string, written: readonly Path[]): void {
    // Called after the values are in storage, and once for the operation, so all followers get the
    // same `moves`.
    const change = { name, written, moves: this.indexes.follow(written.map((path) => [name, ...path])) };
    for (const follower of this.followers) {
      // The values are already in storage, so a failing follower must neither make `apply` throw
      // nor keep the others from hearing.
      try {
        follower(change);
      } catch (error) {
        console.error('A follower of the database failed:', error);
      }
    }
    // A watcher hears of writes at, below and above its path, once for each written path that
    // matches, so one update can wake it several times.
    for (const watcher of this.watchers) {
      if (watcher.name !== name) continue;
      for (const path of written) {
        // Told after the writer has gone on, so that a listener may write too.
        if (isAtOrBelow(path, watcher.path) || isAtOrBelow(watcher.path, path)) {
          queueMicrotask(() => this.wake(watcher, path));
        }
      }
    }
  }

  private wake(watcher: Watcher, path: Path): void {
    // It may have been removed between the queueing and now.
    if (!this.watchers.has(watcher)) return;
    try {
      watcher.listener(path.join('/'));
    } catch (error) {
      console.error('A listener of the database failed:', error);
    }
  }

  watch(name: string, path: string, listener: (changedPath: string) => void): () => void {
    const watcher = { name, path: parsePath(path), listener };
    this.watchers.add(watcher);
    return () => this.watchers.delete(watcher);
  }

  /** Like `watch`, for everything and within the operation itself: its messages must leave before its answer. */
  follow(follower: (change: Change) => void): () => void {
    // The function itself is what the set holds: added twice, it is told once, and either returned
    // function removes it.
    this.followers.add(follower);
    return () => this.followers.delete(follower);
  }

  close(): Promise<void> {
    return this.storage.close();
  }
}

/** One operation writes no place twice and nothing below a place that it writes. */
function checkDisjoint(paths: Path[]): void {
  if (paths.length < 2) return;
  // A repeated path makes the set smaller than the list. Otherwise each shorter beginning of a
  // path is looked up, from the empty one on: `a` beside `a/b` fails on the beginning `a`, and a
  // write to the root allows no other beside it.
  const written = new Set(paths.map((path) => path.join('/')));
  const isOverlapping =
    written.size < paths.length ||
    paths.some((path) => path.some((_, depth) => written.has(path.slice(0, depth).join('/'))));
  if (isOverlapping) throw new InvalidData('An update names a path twice, or a path inside another one');
}
