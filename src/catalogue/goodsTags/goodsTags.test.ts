/*
 * Checks how tagging a service changes the lists of the tags, and what the selectors make of them.
 * The retagging cases compare the lists computed from the original tags with those computed after
 * the reducer has applied the same action.
 */
import { expect, it, vi } from 'vitest';
import { stateAfter } from '../../shell/store.fake';
import {
  businessGoodsTagsHaveChanged,
  businessTaggedServices,
  businessUnestedGoodsTags,
  changedGoods,
  userTaggedOrUntaggedAService,
} from './state';

vi.mock('../../core/environment', () => ({ env: {} }));

/**
 * Covers a tag below another, goods as an array and as an object with numbers for keys, and a
 * deleted tag whose goods must not count.
 */
const goodsTags = {
  colour: { name: 'colour', sort: 1, children: { roots: { name: 'roots', goods: ['balayage', 'ombre'] } } },
  cut: { name: 'cut', sort: 2, goods: { 0: 'women' } },
  gone: { name: 'gone', deletedAt: 1, goods: ['men'] },
};

it.each([
  ['tags a service', { goodsTagId: 'cut', serviceId: 'men' }, ['cut: women men']],
  [
    'moves it out of a tag below another',
    { goodsTagId: 'cut', lastTagId: 'roots', serviceId: 'ombre' },
    ['colour/roots: balayage', 'cut: women ombre'],
  ],
  ['takes the last one away', { lastTagId: 'cut', serviceId: 'women', isUntagging: true }, ['cut: ']],
])('%s', (_, retagging, expected) => {
  // Path and goods as one text, as in "colour/roots: balayage".
  const written = changedGoods(goodsTags, retagging).map(
    ({ place, goods }) => `${place.join('/')}: ${goods.join(' ')}`,
  );
  expect(written).toEqual(expected);
  const state = stateAfter(businessGoodsTagsHaveChanged({ goodsTags }), userTaggedOrUntaggedAService(retagging));
  // What is written afterwards comes from the slice, which has changed by then.
  expect(changedGoods(state.goodsTags, retagging)).toEqual(changedGoods(goodsTags, retagging));
});

it('tells the tag of each service, without deleted tags', () => {
  const state = stateAfter(businessGoodsTagsHaveChanged({ goodsTags }));
  expect(businessTaggedServices(state)).toEqual({ balayage: 'roots', ombre: 'roots', women: 'cut' });
  // A tag at the top has its name in capitals and no parent; one below keeps its name and bears
  // the id of its parent.
  expect(
    businessUnestedGoodsTags(state)
      .map(({ name, parentId }) => [name, parentId])
      .toArray(),
  ).toEqual([
    ['colour', ['COLOUR', undefined]],
    ['roots', ['roots', 'colour']],
    ['cut', ['CUT', undefined]],
  ]);
});
