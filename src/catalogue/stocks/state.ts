import { createSelector } from '@reduxjs/toolkit';
import { OrderedMap } from 'immutable';
import { DateTime } from 'luxon';
import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import { formatDate } from '../../helpers/dates';
import type { ProductSets } from '../products/records';
import { keptProducts, productsTreeOf, withDefaultTypes } from '../products/state';

/** Days are texts such as "20261223". */
export const userGetStocksStateAtDate = action<{ date: string }>('USER_GET_STOCKS_STATE_AT_DATE');
export const userGetStocksStateAtDateStored = action<{ date: string; data: ProductSets; businessId: string }>(
  'USER_GET_STOCKS_STATE_AT_DATE_STORED',
);
export type StocksStatus = 'IDLE' | 'LOADING' | 'ERROR';
export const userGetStocksStateStatus = action<{ status: StocksStatus }>('USER_GET_STOCKS_STATE_STATUS');
/** A discount that was granted once is proposed for the next delivery. */
export const addedDiscountedStockProduct = action<{ discount: number }>('ADDED_DISCOUNTED_STOCK_PRODUCT');

interface Stocks {
  /** The day that is shown. */
  readonly date?: string;
  readonly status?: StocksStatus;
  readonly discount?: number;
  /** The catalogue as it stood at the end of each day that was asked for. */
  readonly days: Readonly<Record<string, ProductSets>>;
}

export const stocks = reducer<Stocks>({ days: {} }, (slice) =>
  slice
    .on(userGetStocksStateAtDate, (state, { date }) => ({ ...state, date }))
    .on(userGetStocksStateStatus, (state, { status }) => ({ ...state, status }))
    .on(userGetStocksStateAtDateStored, (state, { date, data }) => ({
      ...state,
      days: { ...state.days, [date]: data },
    }))
    .on(addedDiscountedStockProduct, (state, { discount }) => ({ ...state, discount })),
);

export const stocksStateStatus = (state: State) => state.pos.stocks.status;
export const stocksStateDate = (state: State) => state.pos.stocks.date;
/** The stock of today is the catalogue as it is. */
export const showsToday = (state: State): boolean =>
  (stocksStateDate(state) ?? '') >= formatDate(DateTime.now(), 'digitsDay') || !stocksStateDate(state);
export const currentSessionDiscount = (state: State) => state.pos.stocks.discount;

const treeOfDay = createSelector([({ pos }: State) => pos.stocks.days[pos.stocks.date ?? '']], (sets) =>
  sets ? productsTreeOf(sets) : undefined,
);
export const stocksTree = createSelector([treeOfDay], (tree) =>
  tree ? keptProducts(tree) : OrderedMap<string, never>(),
);
export const businessProductsAtDateTreeWithDefaultTypes = createSelector([treeOfDay], (tree) =>
  tree ? withDefaultTypes(tree) : undefined,
);
