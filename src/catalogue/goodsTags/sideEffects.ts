/*
 * Writes the goods of tags after a service was tagged or untagged. The reducers see an action
 * before the saga does, so the lists are computed from the changed slice.
 */
import { call, select, takeEvery } from 'typed-redux-saga';
import { attempt } from '../../core/guarded';
import type { State } from '../../core/store/state';
import { updateMap } from '../../data/database';
import { changedGoods, userTaggedOrUntaggedAService } from './state';

/** The lists as the slice holds them by now. */
function* writeGoods(businessId: string, { payload }: ReturnType<typeof userTaggedOrUntaggedAService>) {
  const tags = yield* select((state: State) => state.goodsTags);
  // The place colour, roots becomes colour/children/roots/goods. A list is written as an object
  // keyed by index, an empty one as null.
  const values = changedGoods(tags, payload).map(({ place, goods }) => [
    `${place.join('/children/')}/goods`,
    goods.length > 0 ? { ...goods } : null,
  ]);
  if (values.length > 0) yield* call(updateMap, `business_goods_tags/${businessId}`, Object.fromEntries(values));
}

export function* goodsTagsSideEffects({ businessId }: { readonly businessId: string }): Generator {
  yield* takeEvery(userTaggedOrUntaggedAService, (action) => attempt(writeGoods, businessId, action));
}
