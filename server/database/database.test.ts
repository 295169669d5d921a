import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { open } from 'lmdb';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { dice } from '../demo/dice';
import { openDatabase, type Query, type Value } from './database';
import { compareKeys } from './paths';
import type { Tree } from './tree';

vi.mock('lmdb', async (importOriginal) => {
  const lmdb = await importOriginal<typeof import('lmdb')>();
  return { ...lmdb, open: vi.fn(lmdb.open) };
});

let folder: string;
let database: Tree;

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'database-'));
  database = await openDatabase(folder);
});

afterEach(async () => {
  vi.restoreAllMocks();
  await database.close();
  rmSync(folder, { recursive: true });
});

const reopen = async () => {
  await database.close();
  database = await openDatabase(folder);
};

type Leaves = Map<string, boolean | number | string>;

/** The plainest tree there is: every leaf under its path. */
function writeLeaves(leaves: Leaves, path: string, value: Value) {
  for (const key of [...leaves.keys()]) if (`${key}/`.startsWith(`${path}/`)) leaves.delete(key);
  for (const [below, leaf] of leavesOf(value, `/${path}`)) {
    for (let end = below.lastIndexOf('/'); end > 0; end = below.lastIndexOf('/', end - 1)) {
      leaves.delete(below.slice(0, end));
    }
    leaves.set(below, leaf);
  }
}

function leavesOf(value: Value, path = '', leaves: Leaves = new Map()): Leaves {
  if (typeof value === 'object') for (const key in value) leavesOf(value[key] ?? null, `${path}/${key}`, leaves);
  else leaves.set(path.slice(1), value);
  return leaves;
}

describe('the tree', () => {
  it('holds what a plain map of all leaves would hold, however records grow, split and vanish', async () => {
    const chance = dice('leaves');
    const roll = (sides: number) => chance.between(0, sides - 1);
    const leaves: Leaves = new Map();
    const key = () => ['a', 'b', 'a-b', 'a0', '10', '9', 'constructor', 'é', 'x,y z:1'][roll(9)] ?? 'a';
    const path = () => Array.from({ length: 1 + roll(5) }, key).join('/');
    const value = (depth: number): Value => {
      const kind = roll(8);
      if (kind === 0) return null;
      if (kind === 1) return 'long text '.repeat(roll(1500));
      if (kind < 4 || depth === 0) return [0, -1.5, true, false, 'x', 1e21][roll(6)] ?? 0;
      return Object.fromEntries(Array.from({ length: roll(6) }, () => [key(), value(depth - 1)]));
    };
    for (let round = 0; round < 1500; round++) {
      const [where, what] = [path(), value(3)];
      const written = database.write('main', where, what);
      writeLeaves(leaves, where, what);
      if (roll(4) === 0) await written;
      if (round % 25 === 0) expect(leavesOf(database.read('main', ''))).toEqual(leaves);
      const place = path();
      const children = database.read('main', place);
      if (typeof children === 'object') {
        expect(database.keys('main', place).sort()).toEqual(Object.keys(children ?? {}).sort());
      }
      if (round % 400 === 399) await reopen();
    }
    expect(leavesOf(database.read('main', ''))).toEqual(leaves);
  });

  it('gives out a long collection as it stands after each change', async () => {
    const long = { comment: 'x'.repeat(5000) };
    await database.write('db', 'customers', Object.fromEntries(Array.from({ length: 300 }, (_, id) => [id, long])));
    const given = () => JSON.parse(database.textAt('db', ['customers']));
    expect(Object.keys(given())).toHaveLength(300);
    await database.write('db', 'customers/7/comment', 'short');
    expect(given()[7]).toEqual({ comment: 'short' });
    await database.write('db', '', { customers: { ada: true } });
    expect(given()).toEqual({ ada: true });
  });

  it('writes several places together or none', async () => {
    await database.write('main', 'salon', { name: 'Lena', staff: { a: 1, b: 2 } });
    const told: string[] = [];
    const stop = database.watch('main', 'salon/staff', (path) => told.push(path));
    await database.update('main', 'salon', { name: null, 'staff/b': 3, 'staff/c': ['x', null, 'z'] });
    expect(database.read('main', 'salon')).toEqual({ staff: { a: 1, b: 3, c: { 0: 'x', 2: 'z' } } });
    await expect(database.update('main', 'salon', { name: 'Mia', 'staff/$': 1 })).rejects.toThrow('not allowed');
    await expect(database.update('main', 'salon', { staff: 1, 'staff/a': 1 })).rejects.toThrow('inside another');
    expect(database.read('main', 'salon/name')).toBeNull();
    stop();
    await database.write('main', '', null);
    expect(told).toEqual(['salon/staff/b', 'salon/staff/c']);
    expect(database.read('other', 'salon')).toBeNull();
  });

  it('refuses keys and values that it cannot keep', async () => {
    const paths = ['/__proto__/x', 'a//b', 'a.b', 'a/#', 'a/$b', '[a]', 'a/\u0007', 'a/\ud800'];
    for (const path of paths) await expect(database.write('main', path, 1), path).rejects.toThrow('not allowed');
    const [one, two, three] = ['a', 'b', 'c'].map((letter) => letter.repeat(300));
    const deep = { [`${one}`]: { [`${two}`]: { [`${three}`]: 1 } } };
    await expect(database.write('main', `${one}/${two}/${three}`, 1)).rejects.toThrow('768 bytes');
    await expect(database.write('main', 'a', deep)).rejects.toThrow('768 bytes');
    const values = [Number.NaN, Number.POSITIVE_INFINITY, () => 1, new Date(), { a: { 'b/c': 1 } }, { '': 1 }];
    for (const value of values) await expect(database.write('main', 'a', value)).rejects.toThrow();
    await expect(database.write('../main', 'a', 1)).rejects.toThrow();
    expect(database.read('main', '')).toBeNull();
    await database.write('main', 'salon', { name: 'Lena' });
    expect(database.read('main', 'salon/constructor')).toBeNull();
    const salon = database.read('main', 'salon');
    expect(typeof salon === 'object' && salon?.['constructor']).toBeUndefined();
  });

  it('fills in server values and decides transactions one after the other', async () => {
    const before = Date.now();
    await database.write('main', 'a', { at: { '.sv': 'timestamp' }, n: { '.sv': { increment: 2 } } });
    await database.update('main', 'a', { n: { '.sv': { increment: 3 } } });
    expect(database.read('main', 'a/n')).toBe(5);
    expect(database.read('main', 'a/at')).toBeGreaterThanOrEqual(before);
    const next = () => database.transact('main', 'receipt', (last) => (typeof last === 'number' ? last : 0) + 1);
    expect(await Promise.all([next(), next(), next()])).toEqual([1, 2, 3]);
    expect(await database.transact('main', 'receipt', () => undefined)).toBe(3);
    const keys = await Promise.all(Array.from({ length: 50 }, (_, index) => database.push('main', 'log', index)));
    expect([...keys].sort()).toEqual(keys);
  });
});

describe('a disk that refuses a write', () => {
  it('takes it back with all that followed, tells so, and goes on', async () => {
    await database.write('main', 'stock', { shampoo: 3 });
    const store = vi.mocked(open).mock.results.at(-1)?.value;
    vi.spyOn(store, 'batch').mockRejectedValueOnce(new Error('No space left on device'));
    const logged = vi.spyOn(console, 'error').mockReturnValue();
    const told: string[] = [];
    database.watch('main', 'stock', (path) => told.push(path));
    const first = database.write('main', 'stock/shampoo', 2);
    const next = database.transact('main', 'stock/shampoo', (count) => Number(count) - 1);
    expect(database.read('main', 'stock/shampoo')).toBe(1);
    await expect(first).rejects.toThrow('refused');
    await expect(next).rejects.toThrow('refused');
    expect(database.read('main', 'stock')).toEqual({ shampoo: 3 });
    expect(told).toEqual(['stock/shampoo', 'stock/shampoo', '']);
    expect(logged).toHaveBeenCalledOnce();
    await database.write('main', 'stock/shampoo', 7);
    await reopen();
    expect(database.read('main', 'stock')).toEqual({ shampoo: 7 });
  });
});

describe('a query', () => {
  const chance = dice('queries');
  const roll = (sides: number) => chance.between(0, sides - 1);
  const pick = (): Value => [null, false, true, -1, 2, 10, 'a', 'B', 'é', '2026-02', { x: 1 }][roll(11)] ?? null;
  const order = ['null', 'false', 'true', 'number', 'string', 'object'];
  const rank = (value: Value) =>
    order.indexOf(typeof value === 'boolean' || value === null ? `${value}` : typeof value);
  const compare = (a: Value, b: Value) => {
    if (typeof a === 'number' && typeof b === 'number') return a - b;
    if (typeof a === 'string' && typeof b === 'string') return Number(a > b) - Number(a < b);
    return rank(a) - rank(b);
  };

  it('finds what sorting and filtering all children would find, also after they changed', async () => {
    const children: Record<string, { f?: Value; g: number }> = {};
    const keys = ['-Na', '-Nb', '1', '02', '10', 'z', 'Z', 'é', '-5', '99999999999'];
    for (let round = 0; round < 400; round++) {
      const key = keys[roll(keys.length)] ?? 'z';
      const child = { f: pick(), g: round };
      children[key] = child;
      void database.write('main', `list/${key}`, child);
      if (roll(10) === 0) {
        delete children[key];
        void database.write('main', `list/${key}`, null);
      }
      const edge = () => {
        const value = pick();
        return {
          value: typeof value === 'object' ? null : value,
          inclusive: roll(2) === 0,
          ...(roll(2) ? { key: keys[roll(10)] } : {}),
        };
      };
      const query: Query = { index: 'f' };
      if (roll(2)) query.start = edge();
      if (roll(2)) query.end = edge();
      if (roll(2)) query.limit = { count: 1 + roll(4), from: roll(2) ? 'first' : 'last' };
      const { start, end, limit } = query;
      const side = (value: Value, itsKey: string, at: NonNullable<typeof start>) =>
        compare(value, at.value) || (at.key === undefined ? 0 : compareKeys(itsKey, at.key));
      let expected = Object.entries(children)
        .map(([itsKey, { f = null }]) => ({ itsKey, f }))
        .sort((a, b) => compare(a.f, b.f) || compareKeys(a.itsKey, b.itsKey))
        .filter(({ itsKey, f }) => !start || side(f, itsKey, start) > (start.inclusive ? -1 : 0))
        .filter(({ itsKey, f }) => !end || side(f, itsKey, end) < (end.inclusive ? 1 : 0))
        .map(({ itsKey }) => itsKey);
      if (limit) expected = limit.from === 'first' ? expected.slice(0, limit.count) : expected.slice(-limit.count);
      const found = database.read('main', 'list', query);
      expect(Object.keys(found ?? {}).sort(), JSON.stringify(query)).toEqual(expected.sort());
    }
  });

  it('orders by key and by value', async () => {
    await database.write('main', 'days', { '2026-01-02': 5, '2026-01-03': 1, '2026-02-01': 3 });
    const february = { value: '2026-02', inclusive: true };
    expect(database.read('main', 'days', { index: '.key', start: february })).toEqual({ '2026-02-01': 3 });
    expect(database.read('main', 'days', { index: '.value', limit: { count: 1, from: 'last' } })).toEqual({
      '2026-01-02': 5,
    });
    expect(database.read('main', 'nothing', { index: '.key' })).toBeNull();
  });
});
