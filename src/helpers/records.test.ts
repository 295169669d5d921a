/*
 * Checks the helpers that merge, read, prune and order nested data. Where a test uses `toBe` on an
 * object, it asks for the very same object and not just equal content, because unchanged parts
 * have to keep their identity. The samples `former` and `tree` are shared by several tests, so the
 * helpers must leave their input unaltered.
 */
import { OrderedMap } from 'immutable';
import { DateTime } from 'luxon';
import { describe, expect, it } from 'vitest';
import { asList, chunkBy, range } from './lists';
import { overlay } from './overlay';
import { removeEmpty, safeRead } from './records';
import { mapLeaves, sortMap } from './trees';

describe('overlay', () => {
  interface Example {
    readonly name?: string | null;
    readonly settings: {
      readonly pos: { readonly rate?: number; readonly emails?: readonly string[] };
      readonly color?: string;
    };
    readonly days: readonly { readonly open: boolean }[];
  }
  const former: Example = {
    name: 'Salon',
    settings: { pos: { rate: 0.2, emails: ['a', 'b'] }, color: 'green' },
    days: [{ open: true }],
  };

  it('joins records, replaces lists, and takes null for a value and undefined for nothing', () => {
    // The undefined rate leaves 0.2 in place, while the null name overwrites "Salon". The empty
    // list of days wins over the former one, as lists are not joined entry by entry.
    expect(overlay(former, { name: null, settings: { pos: { emails: ['c'], rate: undefined } }, days: [] })).toEqual({
      name: null,
      settings: { pos: { rate: 0.2, emails: ['c'] }, color: 'green' },
      days: [],
    });
  });

  it('keeps every part that stays equal', () => {
    // The clone has equal content but new objects throughout, so this passes only if `overlay`
    // hands back the former object itself.
    expect(overlay(former, structuredClone(former))).toBe(former);
    expect(overlay(former, undefined)).toBe(former);
    // `pos` is missing from the new settings and `days` is an equal copy; both must still be the
    // former objects after the colour has changed.
    const changed = overlay(former, { ...structuredClone(former), settings: { color: 'red' } });
    expect(changed.settings.pos).toBe(former.settings.pos);
    expect(changed.days).toBe(former.days);
  });

  it('replaces what is no plain record, and takes no key for a prototype', () => {
    const date = DateTime.local();
    const map = OrderedMap({ a: 1 });
    expect(overlay<object>({ date: { a: 1 }, map: OrderedMap() }, { date, map })).toEqual({ date, map });
    // `JSON.parse` creates an own key named `__proto__`, which an object literal would not.
    // Copying it by plain assignment would change the prototype of the result.
    const hostile = overlay<object>({}, JSON.parse('{"__proto__":{"isAdmin":true}}'));
    expect('isAdmin' in hostile).toBe(false);
    // A fresh object shows that the prototype shared by all plain objects was not written to
    // either.
    expect('isAdmin' in {}).toBe(false);
  });
});

describe('lists', () => {
  // Gaps are dropped, but 0, false and the empty text are entries and stay. Keys count as numbers,
  // so 9 comes before 10, which would be the other way round as text.
  it.each([
    [
      ['a', 'b'],
      ['a', 'b'],
    ],
    [
      [null, 'y', 'z'],
      ['y', 'z'],
    ],
    [{ 2: 'z' }, ['z']],
    [{ 10: 'k', 9: 'j' }, ['j', 'k']],
    [
      [0, false, ''],
      [0, false, ''],
    ],
    [null, []],
    [undefined, []],
  ])('reads the list %j as the database gives it', (stored, list) => {
    expect(asList<unknown>(stored)).toEqual(list);
  });

  it('counts from one number to another', () => {
    expect(range(0, 23)).toHaveLength(24);
    expect(range(0, 55, 5)).toHaveLength(12);
    expect(range(3, 3)).toEqual([3]);
    // Both ends are included and the count can run downwards, so an end of -1 gives two numbers
    // and not an empty list.
    expect(range(0, -1)).toEqual([0, -1]);
  });

  it('cuts a list into rows', () => {
    expect(chunkBy([1, 2, 3, 4, 5], 2)).toEqual([[1, 2], [3, 4], [5]]);
    // With the flag the last row is filled up with null to the full width.
    expect(chunkBy([1, 2, 3, 4, 5], 2, true)).toEqual([
      [1, 2],
      [3, 4],
      [5, null],
    ]);
  });
});

describe('records', () => {
  it('reads along a path', () => {
    const record = { a: { b: [{ c: 0 }] }, n: null };
    expect(safeRead(record, ['a', 'b', 0, 'c'])).toBe(0);
    // The fallback replaces whatever counts as false, so even a 0 that was found gives way to it.
    expect(safeRead(record, ['a', 'b', 0, 'c'], 'none')).toBe('none');
    expect(safeRead(record, ['n', 'x'])).toBeUndefined();
    // Only own keys are followed; `constructor` is inherited and therefore not found.
    expect(safeRead(record, ['constructor'])).toBeUndefined();
    expect(safeRead(undefined)).toEqual({});
  });

  it('drops empty entries at every depth', () => {
    const date = DateTime.local();
    // The list turns into a record that keeps the positions 0 and 2, so the gap at 1 remains
    // visible. The date is no plain record and passes through whole.
    expect(removeEmpty({ a: null, b: { c: undefined, d: 0 }, e: ['x', null, 'y'], date })).toEqual({
      b: { d: 0 },
      e: { 0: 'x', 2: 'y' },
      date,
    });
  });
});

describe('trees', () => {
  // Without a second argument `sort` is present but undefined, which places the leaf last.
  const leaf = (name: string, sort?: number) => ({ name, sort });
  const tree = OrderedMap({
    second: { name: 'Second', sort: 1, children: OrderedMap({ c: leaf('C'), b: leaf('B', 2), a: leaf('A', 0) }) },
    first: { name: 'First', sort: 0, children: OrderedMap({ d: leaf('D') }) },
    empty: { name: 'Empty', sort: 2, children: OrderedMap<string, ReturnType<typeof leaf>>() },
  });

  it('finds the leaves in the order of the tree, or sorted', () => {
    expect([...mapLeaves(tree).keys()]).toEqual(['c', 'b', 'a', 'd']);
    // The sets are sorted before their children: "first" brings d to the front, then "second"
    // gives a and b, with the unsorted c at the end.
    expect([...mapLeaves(tree, true).keys()]).toEqual(['d', 'a', 'b', 'c']);
    expect(mapLeaves().size).toBe(0);
  });

  it('keeps an entry without children, except among the sorted', () => {
    const mixed = OrderedMap<string, object>([['alone', leaf('Alone')], ...tree]);
    expect([...mapLeaves(mixed).keys()]).toEqual(['alone', 'c', 'b', 'a', 'd']);
    expect(mapLeaves(mixed, true).has('alone')).toBe(false);
  });

  it('sorts every level and keeps the order beyond eight entries', () => {
    const sorted = sortMap(tree);
    expect([...sorted.keys()]).toEqual(['first', 'second', 'empty']);
    expect([...(sorted.get('second')?.children.keys() ?? [])]).toEqual(['a', 'b', 'c']);
    // Small Immutable maps keep their order by the way they are stored, so a lost order would show
    // only in a larger one. The sort values fall from 20 to 1, which must reverse the keys.
    const many = OrderedMap(range(0, 20).map((index) => [`key${index}`, leaf('', 20 - index)]));
    expect([...sortMap(many).keys()]).toEqual([...many.keys()].reverse());
  });
});
