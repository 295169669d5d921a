import { call, put, takeEvery, takeLatest } from 'typed-redux-saga';
import { attempt } from '../../core/guarded';
import { fetch, increment, updateMap } from '../../data/database';
import type { CustomerOfBusiness } from '../records';
import type { Kitty } from './balance';
import {
  nacrelleLoyaltyHasLoaded,
  nacrelleLoyaltyIsMissing,
  userRequestedNacrelleLoyalty,
  userUpdatedNacrelleLoyalty,
} from './state';

const pathOf = ({ businessId, customerId }: CustomerOfBusiness) =>
  `customer_nacrelle_loyalty/${businessId}/${customerId}`;

function* load({ payload }: ReturnType<typeof userRequestedNacrelleLoyalty>) {
  const { customerId } = payload;
  try {
    const loyalty = yield* call(fetch<Partial<Kitty>>, pathOf(payload));
    yield* put(nacrelleLoyaltyHasLoaded({ customerId, loyalty }));
  } catch (error) {
    console.warn('The kitty of a customer could not be read.', error);
    yield* put(nacrelleLoyaltyIsMissing({ customerId }));
  }
}

export function* nacrelleLoyaltySideEffects(): Generator {
  yield* takeLatest(userRequestedNacrelleLoyalty, load);
  yield* takeEvery(userUpdatedNacrelleLoyalty, ({ payload }) =>
    attempt(updateMap, pathOf(payload), { points: increment(payload.points), gains: increment(payload.gains) }),
  );
}
