/*
 * Checks the commands of a catalogue by the values they return. They are pure functions from
 * stored sets to a map of paths and new values, so no store or database is needed, and the table
 * can hold their results directly. The sets below are shared by the cases.
 */
import { expect, it } from 'vitest';
import {
  changeEntry,
  deleteEntry,
  deleteSet,
  moveEntry,
  nextSort,
  placeIn,
  recolourSet,
  restoreSet,
  sortEntries,
} from './commands';

/**
 * Two entries have the colour of the set and one has its own. One of the red ones is deleted, with
 * a time that the restoring case gives to the set, so that it alone comes back.
 */
const cuts = {
  name: 'Cuts',
  color: 'red',
  sort: 1,
  children: {
    a: { name: 'A', sort: 1, color: 'red' },
    b: { name: 'B', sort: 2, color: 'blue', price: 5 },
    c: { name: 'C', sort: 3, color: 'red', deletedAt: 3 },
  },
};
/**
 * Its only entry is deleted but still holds position 4, so an entry moved here gets 5.
 */
const colours = { sort: 2, children: { d: { name: 'D', sort: 4, deletedAt: 1 } } };
/**
 * A set without a colour: with blue both entries agree and blue counts as the former colour; with
 * red they differ and there is none.
 */
const share = (color: string) => ({ children: { a: { color }, b: { color: 'blue' } } });

// Name, returned values and expected values. In the move, a and c stay behind with positions 1 and
// 3, which become 1 and 2.
it.each<[string, object, object]>([
  ['places', sortEntries(['b', placeIn('cuts', 'a')]), { 'b/sort': 1, 'cuts/children/a/sort': 2 }],
  ['fields', changeEntry('a', { name: 'X', color: null }), { 'a/name': 'X', 'a/color': null }],
  ['one entry goes', deleteEntry(placeIn('cuts', 'a'), 9), { 'cuts/children/a/deletedAt': 9 }],
  [
    'a set goes with the entries that go too',
    deleteSet('cuts', cuts, 9, (_, { deletedAt }) => !deletedAt),
    { 'cuts/deletedAt': 9, 'cuts/children/a/deletedAt': 9, 'cuts/children/b/deletedAt': 9 },
  ],
  [
    'and comes back with those that went at the same moment',
    restoreSet('cuts', { deletedAt: 3, children: cuts.children }),
    { 'cuts/deletedAt': null, 'cuts/children/c/deletedAt': null },
  ],
  ['a set that was not deleted', restoreSet('cuts', cuts), { 'cuts/deletedAt': null }],
  [
    'a colour, and all that had the former one',
    recolourSet('cuts', cuts, 'green'),
    { 'cuts/color': 'green', 'cuts/children/a/color': 'green', 'cuts/children/c/color': 'green' },
  ],
  ['entries keep their colour when the set gives up its own', recolourSet('cuts', cuts, null), { 'cuts/color': null }],
  [
    'a set without a colour had the one that all its entries share',
    recolourSet('s', share('blue'), 'green'),
    { 's/color': 'green', 's/children/a/color': 'green', 's/children/b/color': 'green' },
  ],
  ['and none when they differ', recolourSet('s', share('red'), 'green'), { 's/color': 'green' }],
  [
    'a moved entry takes all it has to the end of the other set',
    moveEntry({ entryId: 'b', from: 'cuts', to: 'colours', sets: { cuts, colours }, changes: { name: 'New' } }),
    {
      'colours/children/b': { name: 'New', color: 'blue', price: 5, sort: 5, movedWith: 'name' },
      'cuts/children/b': null,
      'cuts/children/a/sort': 1,
      'cuts/children/c/sort': 2,
    },
  ],
])('%s', (_, values, expected) => {
  expect(values).toEqual(expected);
});

it('a new entry comes after all others, deleted ones included', () => {
  // No entries give 1; the highest position of the cuts is 3, held by the deleted one, and gives
  // 4.
  expect([nextSort(undefined), nextSort(cuts.children)]).toEqual([1, 4]);
});
