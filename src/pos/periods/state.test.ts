/*
 * Runs the four period slices together through short histories of actions and checks the state
 * they end in. Each history starts from the slices' initial state, and most begin with a report of
 * the current period. Object identity is tested as well as content, since receipts and periods
 * that didn't change have to keep their references.
 */
import { combineReducers } from '@reduxjs/toolkit';
import { DateTime } from 'luxon';
import { expect, test } from 'vitest';
import type { Action } from '../../core/store/action';
import { userRequestedReceipt } from '../sale/actions';
import {
  currentPOSPeriodHasChanged,
  posPeriodHasLoaded,
  userNavigatedInVisiblePOSPeriod,
  userNavigatedToAbsolutePOSPeriod,
} from './actions';
import { exampleReceipt } from './examples.fake';
import { currentPeriod, periodSequences, periods, visiblePeriod } from './state';

const slices = combineReducers({ currentPeriod, periods, visiblePeriod, periodSequences });
const after = (...actions: Action[]) =>
  actions.reduce((state, action) => slices(state, action), slices(undefined, { type: '', payload: {} }));

/**
 * Passing undefined for the period picks the default, which leaves room to set wasJustOpened.
 */
const reported = (periodId: string, period: object = { createdAt: 1 }, wasJustOpened = false) =>
  currentPOSPeriodHasChanged({ periodId, period, wasJustOpened });

test('screens follow a new period, and stay where the user went while an older one changes', () => {
  // Loading 'old' doesn't move the screen, because no intent asked for it.
  const open = [reported('a', undefined, true), posPeriodHasLoaded({ periodId: 'old', period: {} })];
  const gone = [...open, userNavigatedInVisiblePOSPeriod({ periodId: 'old' }), reported('a', { closedAt: 2 })];
  expect(after(...open).visiblePeriod.id).toBe('a');
  expect(after(...gone).visiblePeriod.id).toBe('old');
  expect(after(...gone, reported('b', undefined, true)).visiblePeriod.id).toBe('b');
});

test('a closing that the database refused disappears again', () => {
  // Each report replaces the period as a whole; if it were merged, closedAt and finalAmount of the
  // first would linger.
  const state = after(reported('a', { createdAt: 1, closedAt: 2, finalAmount: 3 }), reported('a', { createdAt: 1 }));
  expect([state.currentPeriod.period, state.periods.get('a')]).toEqual([{ createdAt: 1, id: 'a' }, { createdAt: 1 }]);
});

test('receipts that did not change stay the same objects when one is sold or another is cancelled', () => {
  const receipts = { one: exampleReceipt(), two: exampleReceipt() };
  const cancellation = exampleReceipt({ cancelling: { periodId: 'a', receiptId: 'two' } });
  const before = after(reported('a', { receipts, createdAt: 1 }));
  // The clone shares no object with the state, so the identities checked below can't come from the
  // report itself.
  const report = () => reported('a', structuredClone({ receipts: { ...receipts, cancellation }, createdAt: 1 }));
  const cancelled = slices(before, report());
  const again = slices(cancelled, report());
  expect(cancelled.periods.getIn(['a'])).toMatchObject({
    receipts: { two: { status: 'cancelled', cancelledBy: { periodId: 'a', receiptId: 'cancellation' } } },
  });
  expect(cancelled.periods.get('a')?.receipts?.['one']).toBe(before.periods.get('a')?.receipts?.['one']);
  // The report brings 'two' without its cancelled mark. holdPeriod sets the mark again before it
  // compares with the held period, so an equal report changes nothing.
  expect(again.periods.get('a')).toBe(cancelled.periods.get('a'));
});

test('a sale of an earlier day is cancelled on screen as soon as a period that cancels it is held', () => {
  // 'a' is reported while 'old' isn't held, so the mark has nowhere to go yet. When 'old' loads,
  // holdPeriod searches the other periods for cancellations of its sales.
  const cancellation = exampleReceipt({ cancelling: { periodId: 'old', receiptId: 'sold' } });
  const state = after(
    reported('a', { receipts: { cancellation, mark: { duplicateNumber: 1 } } }),
    posPeriodHasLoaded({ periodId: 'old', period: { receipts: { sold: exampleReceipt(), other: exampleReceipt() } } }),
  );
  expect(state.periods.get('old')?.receipts?.['sold']).toMatchObject({ status: 'cancelled' });
  expect(state.periods.get('old')?.receipts?.['other']?.status).toBeUndefined();
  // The entry 'mark' has just a duplicate number and is expected not to count as a receipt.
  expect(Object.keys(state.currentPeriod.period?.receipts ?? {})).toEqual(['cancellation']);
});

test('deleted receipts leave every period that is held', () => {
  // The list arrives with 'b' but also takes the sale out of 'a'.
  const deletedReceipts = [
    { posPeriodId: 'a', receiptId: 'sold', cancelledByPosPeriodId: 'b', cancelledByReceiptId: 'cancellation' },
  ];
  const state = after(
    reported('a', { receipts: { sold: exampleReceipt(), other: exampleReceipt() } }),
    reported('b', { receipts: { cancellation: exampleReceipt() }, deletedReceipts }),
  );
  const held = state.periods.map(({ receipts }) => Object.keys(receipts ?? {})).toObject();
  expect(held).toEqual({ a: ['other'], b: [] });
});

test('a step remembers the neighbours both ways, and stays where there is none', () => {
  const state = after(
    reported('b', undefined, true),
    userNavigatedInVisiblePOSPeriod({ rel: 'prev' }),
    posPeriodHasLoaded({ periodId: 'a', period: {}, rel: { periodId: 'b', rel: 'prev' } }),
    userNavigatedInVisiblePOSPeriod({ rel: 'prev' }),
    posPeriodHasLoaded({ periodId: null, period: null, rel: { periodId: 'a', rel: 'prev' } }),
  );
  // The second step finds no neighbour: the id stays and the intent is dropped.
  expect(state.visiblePeriod).toEqual({ id: 'a' });
  // Null records that somebody looked and found none; 'b' has no next because nobody looked.
  expect(state.periodSequences.toObject()).toEqual({
    a: { next: { periodId: 'b' }, prev: { periodId: null } },
    b: { prev: { periodId: 'a' } },
  });
});

test('a day that was chosen wins over loads that were asked for elsewhere, and a held period is not emptied', () => {
  const chosen = [reported('a', undefined, true), userNavigatedToAbsolutePOSPeriod({ date: DateTime.now() })];
  // With a date as intent, a load needs no rel to be taken.
  expect(after(...chosen, posPeriodHasLoaded({ periodId: 'day', period: {} })).visiblePeriod).toEqual({ id: 'day' });
  const asked = after(reported('a'), userRequestedReceipt({ periodId: 'a', receiptId: 'r' }));
  // Requesting a receipt sets the loading placeholder just for a period that isn't held, so 'a'
  // keeps its data.
  expect(asked.periods.get('a')).toEqual({ createdAt: 1 });
});
