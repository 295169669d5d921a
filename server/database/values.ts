import { hash as digest } from 'node:crypto';
import { checkKey, checkPath, compareKeys, InvalidData, type Path } from './paths';

/** What a place in the tree holds. Lists are stored as records "0", "1", …; null is nothing. */
export type Value = null | boolean | number | string | { readonly [key: string]: Value };
export type Branch = { [key: string]: Value };

/** Whether more lies below: a record, or a list that hasn't become one yet. */
export const isBranch = (value: unknown): value is { readonly [key: string]: unknown } =>
  typeof value === 'object' && value !== null;

/** A record without a prototype: a key such as "constructor" finds nothing that was not put there. */
export const emptyRecord = (): Branch => Object.create(null);

const maximumText = 10 * 1024 * 1024;

interface ServerValues {
  now: number;
  /** What the tree holds now, for increments. */
  current(path: Path): Value;
}

/** Turns anything to be written at a path into what the tree stores, with server values filled in. */
export function storable(value: unknown, path: Path, server: ServerValues): Value {
  if (value === null || value === undefined || typeof value === 'boolean') return value ?? null;
  if (typeof value === 'number') {
    if (!Number.isFinite(value)) throw new InvalidData(`${value} cannot be stored`);
    return value;
  }
  if (typeof value === 'string') {
    if (value.length > maximumText) throw new InvalidData('The text is too long');
    // Half an emoji, as a cut text may end in: clients that hold one fail whenever they connect again.
    return value.replace(/\p{Surrogate}/gu, '\ufffd');
  }
  if (!isBranch(value)) throw new InvalidData(`A ${typeof value} cannot be stored`);
  if ('.sv' in value) return serverValue(value['.sv'], path, server);
  const prototype = Object.getPrototypeOf(value);
  if (!Array.isArray(value) && prototype !== null && Object.getPrototypeOf(prototype) !== null) {
    throw new InvalidData(`A ${value.constructor?.name} cannot be stored`);
  }
  const record = emptyRecord();
  let isEmpty = true;
  for (const key of Object.keys(value)) {
    const child = storable(value[key], checkPath([...path, checkKey(key)]), server);
    if (child === null) continue;
    record[key] = child;
    isEmpty = false;
  }
  return isEmpty ? null : record;
}

function serverValue(order: unknown, path: Path, server: ServerValues): Value {
  if (order === 'timestamp') return server.now;
  if (isBranch(order) && typeof order['increment'] === 'number') {
    const current = server.current(path);
    return storable((typeof current === 'number' ? current : 0) + order['increment'], path, server);
  }
  throw new InvalidData('Unknown server value');
}

/** The value at a path inside a value. */
export function within(value: Value, path: Path): Value {
  let found = value;
  for (const key of path) {
    if (!isBranch(found) || !Object.hasOwn(found, key)) return null;
    found = found[key] ?? null;
  }
  return found;
}

/** The same value with another one at a path inside; records that become empty disappear. */
export function replacedWithin(value: Value, path: Path, replacement: Value): Value {
  const [key, ...rest] = path;
  if (key === undefined) return replacement;
  if (replacement === null && !isBranch(value)) return value;
  const record = emptyRecord();
  if (isBranch(value)) Object.assign(record, value);
  const child = replacedWithin(record[key] ?? null, rest, replacement);
  if (child === null) delete record[key];
  else record[key] = child;
  for (const _ in record) return record;
  return null;
}

const escaped = (character: string) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`;

/** JSON in plain ASCII, which takes half the memory and is quicker to send and to read. */
export const jsonOf = (value: Value): string => JSON.stringify(value).replace(/[\u0080-\uffff]/g, escaped);

/** Reads stored text. Its records have no prototype, so that keys from outside are safe to look up. */
export function parseValue(text: string): Value {
  return withoutPrototypes(JSON.parse(text));
}

function withoutPrototypes(value: Value): Value {
  if (isBranch(value)) {
    Object.setPrototypeOf(value, null);
    for (const key in value) {
      const child = value[key];
      if (isBranch(child)) withoutPrototypes(child);
    }
  }
  return value;
}

const sha1 = (text: string) => digest('sha1', text, 'base64');
const double = new DataView(new ArrayBuffer(8));

/** The hash by which a client says what it already holds; nothing has the empty hash. */
export function hashOf(value: Value): string {
  if (value === null) return '';
  if (isBranch(value)) return hashOfChildren(Object.keys(value).map((key) => [key, hashOf(value[key] ?? null)]));
  if (typeof value !== 'number') return sha1(`${typeof value}:${value}`);
  double.setFloat64(0, value);
  return sha1(`number:${double.getBigUint64(0).toString(16).padStart(16, '0')}`);
}

export function hashOfChildren(children: [key: string, hash: string][]): string {
  if (children.length === 0) return '';
  return sha1(
    children
      .sort(([a], [b]) => compareKeys(a, b))
      .map(([key, hash]) => `:${key}:${hash}`)
      .join(''),
  );
}
