/*
 * Turns the user's actions on the catalogue into values to store, and fetches the stock of a past
 * day. Each handler gets the payload, the stored sets and the moment of the action, and returns
 * values keyed by path without writing anything itself. Stock changes also leave movement records,
 * which are kept apart from the products.
 */
import { call, put, select, takeLatest } from 'typed-redux-saga';
import { currentBusinessId } from '../../core/globalUI/state';
import { getAuthToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import { below } from '../../helpers/records';
import { answering, type Moment } from '../answering';
import {
  changeEntry,
  deleteEntry,
  deleteSet,
  moveEntry,
  nextSort,
  placeIn,
  recolourSet,
  restoreEntry,
  restoreSet,
  setHolding,
  sortEntries,
  type Values,
} from '../commands';
import { newBatches, shareOfBatches, stockValues } from '../stocks/changes';
import {
  showsToday,
  userGetStocksStateAtDate,
  userGetStocksStateAtDateStored,
  userGetStocksStateStatus,
} from '../stocks/state';
import * as user from './actions';
import type { ProductSets } from './records';
import { productsSelector } from './state';

/**
 * The handlers get the sets as stored, deleted entries included, so there is something to restore.
 */
const answer = answering(productsSelector);

/**
 * Handlers name paths relative to the products of the business. Movements have a root of their own
 * and must not pass through here.
 */
const inProducts = ({ businessId }: Moment, values: Values): Values => below(`business_products/${businessId}`, values);

/**
 * Each call draws a new id, so several movements in one answer don't replace each other.
 */
const movement = ({ businessId, newId }: Moment, productId: string, record: object): Values => ({
  [`business_stock_movements/${businessId}/${productId}/${newId()}`]: record,
});

/** What a product starts with, and where it came from. */
function createProduct(
  { productSetId, product: { stocks = [], ...fields } }: ReturnType<typeof user.userCreatedProduct>['payload'],
  sets: ProductSets,
  now: Moment,
): Values {
  // Drawn once, because the record and its movements must share the id.
  const productId = now.newId();
  // `sort` comes last and so wins over one among the fields. Without batches the record has no
  // `stocks` at all.
  const record = {
    ...fields,
    ...(stocks.length > 0 && { stocks: newBatches(stocks, now) }),
    sort: nextSort(sets[productSetId]?.children ?? {}),
  };
  // The times of the movements rise by one per batch, which keeps their order: three batches get
  // `now.at`, then 1 and 2 more.
  return Object.assign(
    inProducts(now, { [placeIn(productSetId, productId)]: record }),
    ...stocks.map(({ quantity, purchasePrice }, index) =>
      movement(now, productId, { type: 'creation', quantity, purchasePrice, createdAt: now.at + index }),
    ),
  );
}

function updateProduct(
  { initialProductSetId, productSetId, productId, product }: ReturnType<typeof user.userUpdatedProductInfo>['payload'],
  sets: ProductSets,
): Values {
  // The product may have been moved since the form was opened, so the set that holds it now
  // counts. The initial one serves only when none is found.
  const held = setHolding(sets, productId) ?? initialProductSetId;
  // Say the form opened in A and the product is now in B. Leaving A chosen changes it in B,
  // choosing B does the same, and choosing C moves it from B to C.
  const isMoved = productSetId !== initialProductSetId && productSetId !== held;
  return isMoved
    ? moveEntry({ entryId: productId, from: held, to: productSetId, sets, changes: product })
    : changeEntry(placeIn(held, productId), product);
}

/** The stock of a past day comes from the server; that of today is the catalogue. */
function* showDay({ payload: { date } }: ReturnType<typeof userGetStocksStateAtDate>) {
  // Clears an earlier error, or the loading state of a cancelled run, even when the function
  // returns just below.
  yield* put(userGetStocksStateStatus({ status: 'IDLE' }));
  const businessId = yield* select(currentBusinessId);
  if (!businessId || (yield* select(showsToday))) return;
  try {
    yield* put(userGetStocksStateStatus({ status: 'LOADING' }));
    // The token is fetched inside the `try`, so a failure there ends in the ERROR status too.
    const request = { date, businessId, firebaseToken: yield* call(getAuthToken) };
    const data = yield* call(() => callLambda<ProductSets>('getProductsState', request));
    yield* put(userGetStocksStateStatus({ status: 'IDLE' }));
    yield* put(userGetStocksStateAtDateStored({ date, data, businessId }));
  } catch (error) {
    console.warn('The stock of a past day could not be had.', error);
    yield* put(userGetStocksStateStatus({ status: 'ERROR' }));
  }
}

export function* productsSideEffects(): Generator {
  yield* answer(user.userCreatedProductSet, ({ productSet }, sets, now) =>
    inProducts(now, { [now.newId()]: { ...productSet, sort: nextSort(sets) } }),
  );
  // An undefined colour was not changed and leaves the products alone; null is a change and is
  // passed on.
  yield* answer(user.userUpdatedProductSetInfo, ({ productSetId, productSet }, sets, now) =>
    inProducts(now, {
      ...changeEntry(productSetId, productSet),
      ...(productSet.color !== undefined && recolourSet(productSetId, sets[productSetId] ?? {}, productSet.color)),
    }),
  );
  yield* answer(user.userDeletedProductSet, ({ productSetId }, sets, now) =>
    inProducts(now, deleteSet(productSetId, sets[productSetId] ?? {}, now.at)),
  );
  yield* answer(user.userRestoredProductSet, ({ productSetId }, sets, now) =>
    inProducts(now, restoreSet(productSetId, sets[productSetId] ?? {})),
  );
  yield* answer(user.userSortedProductSets, ({ sort }, _, now) => inProducts(now, sortEntries(sort)));

  // Two batches give 5: one for the product and two for each batch, which has an entry and a
  // movement.
  yield* answer(user.userCreatedProduct, createProduct, ({ product: { stocks = [] } }) => 1 + 2 * stocks.length);
  yield* answer(user.userUpdatedProductInfo, (payload, sets, now) => inProducts(now, updateProduct(payload, sets)));
  // The batch changes go to the set that holds the product now, or else to the one in the action.
  // The movement's own fields come after `type` and `createdAt` and would win over them. It lists
  // its batches when more than one changed or the price is 'any'.
  yield* answer(
    user.userUpdatedProductStocks,
    ({ productSetId, productId, stocks, movement: moved }, sets, now) => ({
      ...inProducts(
        now,
        below(placeIn(setHolding(sets, productId) ?? productSetId, productId), stockValues(stocks, now)),
      ),
      ...movement(now, productId, {
        type: 'update',
        createdAt: now.at,
        ...moved,
        ...((moved.purchasePrice === 'any' || stocks.length > 1) && { batches: shareOfBatches(stocks) }),
      }),
    }),
    ({ stocks }) => 1 + stocks.length,
  );
  yield* answer(user.userDeletedProduct, ({ productSetId, productId }, _, now) =>
    inProducts(now, deleteEntry(placeIn(productSetId, productId), now.at)),
  );
  yield* answer(user.userRestoredProduct, ({ productSetId, productId }, _, now) =>
    inProducts(now, restoreEntry(placeIn(productSetId, productId))),
  );
  // The form knows bare product ids, so each is first placed in its set.
  yield* answer(user.userSortedProducts, ({ productSetId, sort }, _, now) =>
    inProducts(now, sortEntries(sort.map((productId) => placeIn(productSetId, productId)))),
  );

  // A newer date cancels the run in progress, so a slow answer for an earlier day can't be stored
  // after it.
  yield* takeLatest(userGetStocksStateAtDate, showDay);
}
