import { compareKeys, firstOfKeys, lastOfKeys, type Path, parsePath } from './paths';
import { isBranch, type Value } from './values';

/** One end of a query. Without a key it stands for every child with that value. */
export interface Edge {
  value: Value;
  key?: string;
  inclusive: boolean;
}

export interface Query {
  /** '.key', '.value' or the path of a field of the children. */
  index: string;
  start?: Edge;
  end?: Edge;
  limit?: { count: number; from: 'first' | 'last' };
}

/** A child's place in an index. */
export interface Entry {
  readonly key: string;
  readonly value: Value;
}

function rank(value: Value): number {
  if (value === null) return 0;
  if (value === false) return 1;
  if (value === true) return 2;
  if (typeof value === 'number') return 3;
  return typeof value === 'string' ? 4 : 5;
}

/** Nothing, false, true, numbers, texts, records. Records are equal: only their keys order them. */
function compareValues(a: Value, b: Value): number {
  if (typeof a === 'string' && typeof b === 'string') return a === b ? 0 : a < b ? -1 : 1;
  if (typeof a === 'number' && typeof b === 'number') return a - b;
  return rank(a) - rank(b);
}

const compareEntries = (a: Entry, b: Entry) => compareValues(a.value, b.value) || compareKeys(a.key, b.key);

/** An index by key gives every child the same value, and its edges name keys. */
function edgeEntry({ value, key, inclusive }: Edge, index: string, isStart: boolean): Entry {
  if (index === '.key') return { value: null, key: String(value) };
  // An edge without a key lies before or behind all children that have its value.
  return { value, key: key ?? (isStart === inclusive ? firstOfKeys : lastOfKeys) };
}

function isWithin(entry: Entry, query: Query): boolean {
  if (query.start) {
    const order = compareEntries(entry, edgeEntry(query.start, query.index, true));
    if (order < 0 || (order === 0 && !query.start.inclusive)) return false;
  }
  if (query.end) {
    const order = compareEntries(entry, edgeEntry(query.end, query.index, false));
    if (order > 0 || (order === 0 && !query.end.inclusive)) return false;
  }
  return true;
}

/** What one operation did to one child. */
export interface Move {
  key: string;
  before: Entry | undefined;
  after: Entry | undefined;
}

/** Reads one field of the children of a place, so that large children need not be read whole. */
export interface Children {
  keys(): Iterable<string>;
  has(key: string): boolean;
  all(field: Path): Iterable<[key: string, value: Value]>;
  /** Undefined when there is no such child. */
  one(key: string, field: Path): Value | undefined;
}

/** The children of one place in the order of one index. It is built when a query first needs it. */
export class Index {
  private byKey: Map<string, Entry> | undefined;
  private sorted: Entry[] = [];
  private readonly field: Path;
  private readonly isByKey: boolean;

  constructor(
    name: string,
    private readonly children: Children,
  ) {
    this.isByKey = name === '.key' || name === '.priority';
    this.field = name.startsWith('.') ? [] : parsePath(name);
  }

  private entry(key: string, value: Value): Entry {
    return { key, value: isBranch(value) ? {} : value };
  }

  private currentEntry(key: string): Entry | undefined {
    if (this.isByKey) return this.children.has(key) ? { key, value: null } : undefined;
    const value = this.children.one(key, this.field);
    return value === undefined ? undefined : this.entry(key, value);
  }

  private entries(): Entry[] {
    if (this.byKey === undefined) {
      this.byKey = new Map();
      // Working periods and customers are large: their order by key is known without reading them.
      if (this.isByKey) for (const key of this.children.keys()) this.byKey.set(key, { key, value: null });
      else for (const [key, value] of this.children.all(this.field)) this.byKey.set(key, this.entry(key, value));
      this.sorted = [...this.byKey.values()].sort(compareEntries);
    }
    return this.sorted;
  }

  /** Forgets everything, after a change too wide to follow. */
  reset(): void {
    this.byKey = undefined;
    this.sorted = [];
  }

  update(key: string): Move {
    if (this.byKey === undefined) return { key, before: undefined, after: undefined };
    const before = this.byKey.get(key);
    const after = this.currentEntry(key);
    if (before && after && compareEntries(before, after) === 0) return { key, before, after };
    if (before) this.sorted.splice(this.position(before), 1);
    if (after) {
      this.sorted.splice(this.position(after), 0, after);
      this.byKey.set(key, after);
    } else this.byKey.delete(key);
    return { key, before, after };
  }

  /** How many entries stand before this one. */
  private position(entry: Entry): number {
    let from = 0;
    let to = this.sorted.length;
    while (from < to) {
      const middle = (from + to) >> 1;
      const candidate = this.sorted[middle];
      if (candidate && compareEntries(candidate, entry) < 0) from = middle + 1;
      else to = middle;
    }
    return from;
  }

  /** The keys that a query finds, in its order. */
  find(query: Query): string[] {
    const sorted = this.entries();
    let from = 0;
    let to = sorted.length;
    if (query.start) {
      const edge = edgeEntry(query.start, query.index, true);
      from = this.position(edge);
      if (!query.start.inclusive && isSame(sorted[from], edge)) from++;
    }
    if (query.end) {
      const edge = edgeEntry(query.end, query.index, false);
      to = this.position(edge);
      if (query.end.inclusive && isSame(sorted[to], edge)) to++;
    }
    if (query.limit?.from === 'first') to = Math.min(to, from + query.limit.count);
    if (query.limit?.from === 'last') from = Math.max(from, to - query.limit.count);
    return sorted.slice(from, Math.max(from, to)).map(({ key }) => key);
  }
}

const isSame = (entry: Entry | undefined, edge: Entry) => entry !== undefined && compareEntries(entry, edge) === 0;

export const matches = (entry: Entry | undefined, query: Query) => entry !== undefined && isWithin(entry, query);
