import { createSelector } from '@reduxjs/toolkit';
import { OrderedMap } from 'immutable';
import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import { asList } from '../../helpers/lists';
import { bySortThenName } from '../../helpers/ordering';

/** A category of services in the figures of the salon. Those at the top may have others below them. */
export interface GoodsTag {
  readonly name?: string;
  readonly sort?: number | null;
  readonly deletedAt?: number | null;
  /** Ids of the services, in the order in which they were tagged. */
  readonly goods?: readonly string[] | Readonly<Record<string, string>> | null;
  readonly children?: GoodsTags;
}

export type GoodsTags = Readonly<Record<string, GoodsTag>>;

export const businessGoodsTagsHaveChanged = action<{ goodsTags?: GoodsTags | null }>(
  'BUSINESS_GOODS_TAGS_HAVE_CHANGED',
);
export const userTaggedOrUntaggedAService = action<{
  serviceId: string;
  goodsTagId?: string;
  parentGoodsTagId?: string;
  /** The tag that the service leaves. */
  lastTagId?: string;
  lastParentGoodsTagId?: string;
  isUntagging?: boolean;
}>('USER_TAGGED_OR_UNTAGGED_A_SERVICE');

type Retagging = ReturnType<typeof userTaggedOrUntaggedAService>['payload'];

/** The tags whose lists change, each as the ids around it and its own, with the new list. */
export function changedGoods(
  tags: GoodsTags,
  { serviceId, goodsTagId, lastTagId, isUntagging }: Retagging,
): readonly { readonly place: readonly string[]; readonly goods: readonly string[] }[] {
  const placeOf = (tagId: string): readonly string[] | undefined => {
    if (tags[tagId]) return [tagId];
    const parentId = Object.keys(tags).find((id) => tags[id]?.children?.[tagId]);
    return parentId ? [parentId, tagId] : undefined;
  };
  const changed = (tagId: string | undefined, change: (goods: readonly string[]) => readonly string[]) => {
    const place = tagId === undefined ? undefined : placeOf(tagId);
    const [first = '', second] = place ?? [];
    const tag = second === undefined ? tags[first] : tags[first]?.children?.[second];
    return place && tag ? [{ place, goods: change(asList(tag.goods).filter(Boolean)) }] : [];
  };
  const without = (goods: readonly string[]) => goods.filter((id) => id !== serviceId);
  const isAdded = !isUntagging && goodsTagId !== undefined;
  return [
    ...(isAdded && lastTagId === goodsTagId ? [] : changed(lastTagId, without)),
    ...(isAdded ? changed(goodsTagId, (goods) => [...without(goods), serviceId]) : []),
  ];
}

const withGoods = (tags: GoodsTags, [id = '', ...below]: readonly string[], goods: readonly string[]): GoodsTags => {
  const tag = tags[id];
  return {
    ...tags,
    [id]: below.length > 0 ? { ...tag, children: withGoods(tag?.children ?? {}, below, goods) } : { ...tag, goods },
  };
};

export const goodsTags = reducer<GoodsTags>({}, (slice) =>
  slice
    .on(businessGoodsTagsHaveChanged, (_, payload) => payload.goodsTags ?? {})
    .on(userTaggedOrUntaggedAService, (state, retagging) =>
      changedGoods(state, retagging).reduce((tags, { place, goods }) => withGoods(tags, place, goods), state),
    ),
);

const goodsTagsSelector = (state: State): GoodsTags => state.goodsTags;
const sorted = (tags: GoodsTags = {}) => OrderedMap(Object.entries(tags)).sort(bySortThenName);

export const businessAllGoodsTags = createSelector([goodsTagsSelector], (tags) => sorted(tags));
export const businessHasDeletedGoodsTags = createSelector([businessAllGoodsTags], (tags) =>
  tags.some(({ deletedAt }) => Boolean(deletedAt)),
);
export const businessGoodsTags = createSelector([businessAllGoodsTags], (tags) =>
  tags.filter(({ deletedAt }) => !deletedAt).map((tag) => ({ ...tag, children: sorted(tag.children) })),
);
export const businessUsesGoodsTags = (state: State): boolean => businessGoodsTags(state).size > 0;
export const getGoodsTagSelector =
  () =>
  (state: State, { goodsTagId }: { goodsTagId: string }): GoodsTag | undefined =>
    goodsTagsSelector(state)[goodsTagId];

/** Each tag followed by those below it. */
export const businessUnestedGoodsTags = createSelector([businessGoodsTags], (tags) =>
  OrderedMap<string, Omit<GoodsTag, 'children'> & { readonly parentId?: string }>(
    tags
      .entrySeq()
      .flatMap(([parentId, { children, ...tag }]) => [
        [parentId, { ...tag, name: tag.name?.toUpperCase() }] as const,
        ...children.map((child) => ({ ...child, parentId })).entries(),
      ]),
  ),
);

/** The tag of each service that has one. */
export const businessTaggedServices = createSelector(
  [businessUnestedGoodsTags],
  (tags): Readonly<Record<string, string>> =>
    Object.fromEntries(tags.entrySeq().flatMap(([tagId, { goods }]) => asList(goods).map((id) => [id, tagId]))),
);
