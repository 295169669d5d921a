import { expect, test } from 'vitest';
import { routeHasChanged } from '../../core/globalUI/state';
import type { Action } from '../../core/store/action';
import * as actions from './actions';
import { receiptsStackReducer } from './receiptsStack';
import { ownVisit } from './visits';

const saleAfter = (...done: readonly Action[]) =>
  done.reduce(receiptsStackReducer, receiptsStackReducer(undefined, { type: 'START', payload: undefined }));
const sale = (title: string, appointment?: Record<string, readonly string[]>) =>
  actions.newReceiptWasAddedToStack({
    lines: [{ title, price: 1200 }],
    visits: appointment && [ownVisit({ appointment })],
  });
const titles = ({ stack, currentReceipt }: ReturnType<typeof saleAfter>) =>
  [...stack, ...(currentReceipt ? [currentReceipt] : [])].map(({ lines }) => lines[0]?.title);

test('sales are parked, newest first, and come back', () => {
  const parked = saleAfter(sale('a'), sale('b'), actions.userQueuedCurrentReceipt());
  expect([titles(parked), parked.currentReceipt]).toEqual([['b', 'a'], undefined]);
  expect(titles([actions.userFocusedOnReceipt({ index: 1 })].reduce(receiptsStackReducer, parked))).toEqual(['b', 'a']);
  const renamed = actions.userUpdatedReceiptLineTitle({ index: 1, lineIndex: 0, title: 'c' });
  expect(titles(receiptsStackReducer(parked, renamed))).toEqual(['b', 'c']);
});

test('a sale that a card has paid comes back beside the one at hand', () => {
  const receipt = { lines: [{ title: 'b', price: 500 }], keptId: 'k' };
  const state = saleAfter(sale('a'), actions.restorePendingReceiptTPE({ pendingReceiptTPE: { receipt } }));
  expect([titles(state), state.currentReceipt?.keptId]).toEqual([['a', 'b'], 'k']);
});

test.each([
  ['a corrected one', sale('b')],
  ['one that a card has paid', actions.restorePendingReceiptTPE({ pendingReceiptTPE: { receipt: { lines: [] } } })],
])('the sale at hand is there again after %s that took its place', (_, other) => {
  const cashed = actions.receiptWasRemovedFromStack({ isCashed: true });
  const { stack, currentReceipt } = saleAfter(sale('a'), other, cashed, actions.userCameBackToTill());
  expect([stack, currentReceipt?.lines[0]?.title]).toEqual([[], 'a']);
});

test('what only tasks take leaves no empty sale behind, and nothing empty is parked', () => {
  const print = actions.userRequestedReceiptDuplicatePrint({ periodId: 'p', receiptId: 'r' });
  const state = saleAfter(print, actions.userValidatedReceipt({ print: true }));
  expect(state).toEqual({ stack: [] });
  expect(saleAfter(actions.receiptErrorWasFound({ error: 'default' }), sale('a')).stack).toEqual([]);
});

test('a cashed appointment also leaves the parked sales that hold it', () => {
  const state = saleAfter(sale('a', { v: ['x'], w: ['x'] }), sale('b', { u: ['x'] }), sale('c', { v: ['x'] }));
  expect(titles(receiptsStackReducer(state, actions.receiptWasRemovedFromStack({ isCashed: true })))).toEqual(['b']);
  // Somebody only looked at its payment.
  expect(titles(receiptsStackReducer(state, actions.receiptWasRemovedFromStack()))).toEqual(['b', 'a']);
});

test('a sale screen that closes drops an empty sale and names a single amount', () => {
  const close = routeHasChanged(null);
  expect(saleAfter(actions.newReceiptWasAddedToStack({ lines: [] }), close).currentReceipt).toBeUndefined();
  expect(titles(saleAfter(actions.userAddedAmountToReceipt({ amount: 1200 }), close))).toEqual(['Divers']);
  const fees = actions.userAddedAmountToReceipt({ amount: 500, isDeliveryFees: true });
  expect(titles(saleAfter(fees, close))).toEqual([undefined]);
});
