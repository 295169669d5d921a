import { open } from 'lmdb';
import type { Path } from './paths';
import { Pending } from './pending';
import { hashOf, hashOfChildren, isBranch, jsonOf, parseValue, replacedWithin, type Value, within } from './values';

// A record longer than this is stored as one entry for each of its children.
const longestRecord = 8000;
// LMDB takes keys of 1978 bytes; below a split record there must be room for the longest key.
const longestSplitKey = 1100;
const mostHashes = 200_000;
// Joining so long a text takes a tenth of a second.
const longText = 1_000_000;

/** A stored text and its path below some place. In the order of paths, so that what belongs together stands together. */
type Entry = [path: string, text: string];

interface Waiting {
  resolve(): void;
  reject(error: unknown): void;
}

/** Reads all entries of a folder once: what cannot be read is found before anybody asks for it. */
export async function readThrough(folder: string): Promise<void> {
  const entries = open<string, string>({ path: folder, noSubdir: false, encoding: 'string', readOnly: true });
  let count = 0;
  for (const { value } of entries.getRange()) {
    JSON.parse(value);
    count++;
  }
  // A destroyed page can look like an empty one: whatever it held or led to would be missing without a word.
  const { entryCount } = entries.getStats() as { entryCount: number };
  if (count !== entryCount) throw new Error(`Of ${entryCount} entries, ${count} are left.`);
  await entries.close();
}

/**
 * The tree on disk. Each entry holds a whole small record as text, under its path; larger records are spread over
 * entries for their children, and so on down. No entry lies below another one.
 *
 * Writes are visible at once and reach the disk in batches. One batch is one transaction, synced before the next.
 */
export class Storage {
  private readonly entries;
  private readonly pending = new Pending();
  private readonly hashes = new Map<string, string>();
  /** The long text that was read last: several tablets open a salon one after the other. */
  private lastText: { name: string; text: string } | undefined;
  private staged = new Map<string, Path>();
  private waiting: Waiting[] = [];
  private batch = 1;
  private writing: Promise<void> | undefined;

  /** `lost` is told when the disk refused writes that had already been visible. */
  constructor(
    folder: string,
    private readonly lost: (error: unknown) => void,
  ) {
    this.entries = open<string, string>({
      path: folder,
      noSubdir: false,
      encoding: 'string',
      // A transaction counts as committed only when it is on disk.
      overlappingSync: false,
      // Batches are made here; those of the library would leave the failure of a full disk to nobody.
      eventTurnBatching: false,
    });
  }

  async close(): Promise<void> {
    await this.writing;
    await this.entries.close();
  }

  /** The names of all databases: the first keys of the paths. */
  names(): string[] {
    const names = new Set<string>();
    for (const [[name], text] of this.pending.below([])) if (name !== undefined && text !== null) names.add(name);
    for (let start = ''; ; ) {
      const [key] = this.entries.getKeys({ start, limit: 1 });
      if (key === undefined) return [...names];
      const [name = '', below] = key.split('/', 2);
      names.add(name);
      // On to the first key that is neither this one nor below it.
      start = below === undefined ? `${key}!` : `${name}0`;
    }
  }

  private entry(path: Path): string | undefined {
    const pending = this.pending.get(path);
    return pending === undefined ? this.entries.get(path.join('/')) : (pending ?? undefined);
  }

  /** The entry that holds a path: its own or that of a record above it. */
  private holder(path: Path): { depth: number; text: string } | undefined {
    for (let depth = 1; depth <= path.length; depth++) {
      const text = this.entry(path.slice(0, depth));
      if (text !== undefined) return { depth, text };
    }
    return undefined;
  }

  private below(path: Path): Entry[] {
    const start = `${path.join('/')}/`;
    const found: Entry[] = [];
    const pending = new Map<string, string | null>();
    for (const [relative, text] of this.pending.below(path)) pending.set(relative.join('/'), text);
    // "0" is the character after "/".
    for (const { key, value } of this.entries.getRange({ start, end: `${start.slice(0, -1)}0` })) {
      const relative = key.slice(start.length);
      if (pending.size === 0 || !pending.has(relative)) found.push([relative, value]);
    }
    if (pending.size === 0) return found;
    for (const [relative, text] of pending) if (text !== null) found.push([relative, text]);
    return found.sort(([a], [b]) => (a < b ? -1 : 1));
  }

  private hasBelow(path: Path): boolean {
    const removed = new Set<string>();
    for (const [relative, text] of this.pending.below(path)) {
      if (text !== null) return true;
      removed.add(relative.join('/'));
    }
    const start = `${path.join('/')}/`;
    for (const key of this.entries.getKeys({ start, end: `${start.slice(0, -1)}0` })) {
      if (!removed.has(key.slice(start.length))) return true;
    }
    return false;
  }

  has(path: Path): boolean {
    const holder = this.holder(path);
    if (holder === undefined) return this.hasBelow(path);
    return holder.depth === path.length || within(parseValue(holder.text), path.slice(holder.depth)) !== null;
  }

  /** The JSON text of what a path holds: for sending it on without building the records. */
  text(path: Path): string {
    const name = path.join('/');
    if (this.lastText?.name === name) return this.lastText.text;
    const holder = this.holder(path);
    if (holder === undefined) {
      const text = joined(this.below(path));
      if (text.length > longText) this.lastText = { name, text };
      return text;
    }
    if (holder.depth === path.length) return holder.text;
    return jsonOf(within(parseValue(holder.text), path.slice(holder.depth)));
  }

  /** The JSON text of some children of a path. */
  textOf(path: Path, keys: readonly string[]): string {
    if (keys.length === 0) return 'null';
    const isSpread = this.holder(path) === undefined;
    const children = keys.map((key) => {
      const child = [...path, key];
      return `${jsonOf(key)}:${(isSpread ? this.entry(child) : undefined) ?? this.text(child)}`;
    });
    return `{${children.join(',')}}`;
  }

  /** One field of a child; undefined when there is no such child. */
  field(path: Path, key: string, field: Path): Value | undefined {
    const child = [...path, key];
    const holder = this.holder(child);
    if (holder === undefined) return this.hasBelow(child) ? this.value([...child, ...field]) : undefined;
    const value = within(parseValue(holder.text), child.slice(holder.depth));
    return value === null ? undefined : within(value, field);
  }

  /** One field of every child. What large children hold besides is not read. */
  *fields(path: Path, field: Path): Generator<[key: string, value: Value]> {
    const holder = this.holder(path);
    if (holder !== undefined) {
      const children = within(parseValue(holder.text), path.slice(holder.depth));
      if (isBranch(children)) for (const key in children) yield [key, within(children[key] ?? null, field)];
      return;
    }
    const prefix = `${path.join('/')}/`;
    const end = `${prefix.slice(0, -1)}0`;
    // Children that were just written or that are spread over several entries.
    const others = new Set<string>();
    for (const [[key = '']] of this.pending.below(path)) others.add(key);
    for (let start: string | undefined = prefix; start !== undefined; ) {
      const from: string = start;
      start = undefined;
      for (const { key, value } of this.entries.getRange({ start: from, end })) {
        const [child = '', below] = key.slice(prefix.length).split('/', 2);
        if (below === undefined && !others.has(child)) yield [child, within(JSON.parse(value), field)];
        if (below === undefined) continue;
        others.add(child);
        start = `${prefix}${child}0`;
        break;
      }
    }
    for (const key of others) {
      const value = this.field(path, key, field);
      if (value !== undefined) yield [key, value];
    }
  }

  /** The keys of all children, whatever these hold. */
  keys(path: Path): string[] {
    const holder = this.holder(path);
    if (holder !== undefined) {
      return Object.keys(within(parseValue(holder.text), path.slice(holder.depth)) ?? {});
    }
    const prefix = `${path.join('/')}/`;
    const end = `${prefix.slice(0, -1)}0`;
    const written = new Set<string>();
    for (const [[key = '']] of this.pending.below(path)) written.add(key);
    const stored = new Set<string>();
    for (let start: string | undefined = prefix; start !== undefined; ) {
      const from: string = start;
      start = undefined;
      for (const key of this.entries.getKeys({ start: from, end })) {
        const [child = '', below] = key.slice(prefix.length).split('/', 2);
        stored.add(child);
        if (below === undefined) continue;
        start = `${prefix}${child}0`;
        break;
      }
    }
    // What was just written may also have been removed.
    return [
      ...[...stored].filter((key) => !written.has(key)),
      ...[...written].filter((key) => this.has([...path, key])),
    ];
  }

  value(path: Path): Value {
    const holder = this.holder(path);
    if (holder === undefined) return parseValue(joined(this.below(path)));
    return within(parseValue(holder.text), path.slice(holder.depth));
  }

  /** Those of entries are kept: a tablet that comes back asks for the same collections again and again. */
  hash(path: Path): string {
    const holder = this.holder(path);
    if (holder === undefined) return this.hashOfEntries(path, this.below(path));
    if (holder.depth === path.length) return this.hashOfEntry(path, holder.text);
    return hashOf(within(parseValue(holder.text), path.slice(holder.depth)));
  }

  private hashOfEntry(path: Path, text: string): string {
    const name = path.join('/');
    let hash = this.hashes.get(name);
    if (hash === undefined) {
      hash = hashOf(parseValue(text));
      if (this.hashes.size >= mostHashes) this.hashes.clear();
      this.hashes.set(name, hash);
    }
    return hash;
  }

  private hashOfEntries(path: Path, entries: Entry[]): string {
    const children: [string, string][] = [];
    for (const [key, child] of childrenOf(entries)) {
      const place = [...path, key];
      children.push([
        key,
        typeof child === 'string' ? this.hashOfEntry(place, child) : this.hashOfEntries(place, child),
      ]);
    }
    return hashOfChildren(children);
  }

  /** Replaces what a path holds. Visible at once; `saved` tells when it is on disk. */
  put(path: Path, value: Value): void {
    const holder = this.holder(path);
    if (holder) {
      const whole = replacedWithin(parseValue(holder.text), path.slice(holder.depth), value);
      this.store(path.slice(0, holder.depth), whole);
      return;
    }
    for (const [relative] of this.below(path)) this.stage([...path, ...relative.split('/')], null);
    if (value === null) return;
    // A new record joins its nearest relatives: it lies right below the lowest place that has entries.
    let depth = path.length;
    while (depth > 1 && !this.hasBelow(path.slice(0, depth - 1))) depth--;
    this.store(path.slice(0, depth), replacedWithin(null, path.slice(depth), value));
  }

  private store(path: Path, value: Value): void {
    const mayBeSplit = isBranch(value) && Buffer.byteLength(path.join('/')) <= longestSplitKey;
    // The text of a large record would only be made to be thrown away.
    const text = value === null || (mayBeSplit && exceeds(value, longestRecord)) ? null : jsonOf(value);
    const isSplit = mayBeSplit && (text === null || text.length > longestRecord);
    this.stage(path, isSplit ? null : text);
    if (!isSplit) return;
    for (const key of Object.keys(value)) this.store([...path, key], value[key] ?? null);
  }

  private stage(path: Path, text: string | null): void {
    const name = path.join('/');
    if (text === null && this.entry(path) === undefined) return;
    this.pending.set(path, text, this.batch);
    this.staged.set(name, path);
    this.hashes.delete(name);
    if (this.lastText && name.startsWith(this.lastText.name)) this.lastText = undefined;
  }

  /** Resolves when everything put so far is on disk. */
  saved(): Promise<void> {
    return new Promise((resolve, reject) => {
      this.waiting.push({ resolve, reject });
      this.writing ??= this.write();
    });
  }

  private async write(): Promise<void> {
    // What the same turn of the event loop still writes goes along.
    await new Promise(setImmediate);
    while (this.waiting.length > 0) {
      const { staged, waiting, batch } = this;
      this.staged = new Map();
      this.waiting = [];
      this.batch++;
      try {
        if (staged.size > 0) {
          await this.entries.batch(() => {
            for (const [name, path] of staged) {
              const text = this.pending.get(path);
              if (typeof text === 'string') this.entries.put(name, text);
              else this.entries.remove(name);
            }
          });
        }
      } catch (error) {
        this.giveUp(await reasonOf(error), waiting);
        return;
      }
      for (const path of staged.values()) this.pending.settle(path, batch);
      for (const { resolve } of waiting) resolve();
    }
    // Within the same turn, so that no later write waits for a loop that has ended.
    this.writing = undefined;
  }

  /** Later writes were built on those that the disk refused, so all of them are taken back. */
  private giveUp(error: unknown, refused: Waiting[]): void {
    const waiting = [...refused, ...this.waiting];
    this.pending.clear();
    this.hashes.clear();
    this.lastText = undefined;
    this.staged = new Map();
    this.waiting = [];
    this.writing = undefined;
    this.lost(error);
    for (const { reject } of waiting) reject(new Error('The disk refused the write', { cause: error }));
  }
}

/** Whether the texts in a record alone are longer than a limit. Looks no further than that. */
function exceeds(record: { readonly [key: string]: unknown }, limit: number): boolean {
  let left = limit;
  const take = (value: unknown): boolean => {
    if (typeof value === 'string') left -= value.length;
    else if (isBranch(value)) {
      for (const key in value) {
        left -= key.length;
        if (left < 0 || take(value[key])) return true;
      }
    }
    return left < 0;
  };
  return take(record);
}

/** The library tells the reason of a failed transaction in a second promise. */
async function reasonOf(error: unknown): Promise<unknown> {
  if (!isBranch(error) || !(error['commitError'] instanceof Promise)) return error;
  return error['commitError'].catch((reason: unknown) => reason);
}

/** For each child its text, or the entries below it when it is spread over several. */
function* childrenOf(entries: Entry[]): Generator<[key: string, child: string | Entry[]]> {
  let spread: Entry[] = [];
  let parent = '';
  for (const [path, text] of entries) {
    const end = path.indexOf('/');
    const key = end < 0 ? path : path.slice(0, end);
    if (spread.length > 0 && key !== parent) {
      yield [parent, spread];
      spread = [];
    }
    if (end < 0) yield [key, text];
    else {
      spread.push([path.slice(end + 1), text]);
      parent = key;
    }
  }
  if (spread.length > 0) yield [parent, spread];
}

function joined(entries: Entry[]): string {
  if (entries.length === 0) return 'null';
  let text = '';
  for (const [key, child] of childrenOf(entries)) {
    text += `${text === '' ? '{' : ','}${jsonOf(key)}:${typeof child === 'string' ? child : joined(child)}`;
  }
  return `${text}}`;
}
