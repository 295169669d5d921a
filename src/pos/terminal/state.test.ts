/*
 * Runs lists of actions through the terminal's reducer from its default state, and checks that
 * payments are not doubled and that an update doesn't outlive the connection.
 */
import { expect, test, vi } from 'vitest';
import type { PaymentIntent } from '../../data/paymentPlatform';
import { RemovePaymentIntent, SetConnectionStatus, SetPaymentIntent, SetUpdate, SetUpdating } from './actions';
import { tpeReducer } from './state';

// Vitest lifts this above the imports, so the state module loads with an empty environment.
vi.mock('../../core/environment', () => ({ env: {} }));

const intent = (id: string, amount: number): PaymentIntent => ({
  id,
  amount,
  status: 'succeeded',
  charges: { data: [] },
});
const after = (...actions: Parameters<typeof tpeReducer>[1][]) =>
  actions.reduce(tpeReducer, tpeReducer(undefined, { type: '', payload: {} }));

test('a payment stands once in the terminal, however often the platform tells of it', () => {
  const told = after(
    SetPaymentIntent({ paymentIntent: intent('a', 1) }),
    SetPaymentIntent({ paymentIntent: intent('b', 2) }),
    SetPaymentIntent({ paymentIntent: intent('a', 3) }),
    RemovePaymentIntent({ paymentIntentId: 'b' }),
  );
  // After three actions the list is b with 2, then a with 3; removing b leaves the later a alone.
  expect(told.paymentIntents).toEqual([intent('a', 3)]);
});

test('a reader that is gone takes its update along', () => {
  const gone = after(
    SetUpdate({ update: { estimatedUpdateTime: 'estimate1To2Minutes' } }),
    SetUpdating({ updating: true }),
    SetConnectionStatus({ status: 'notConnected' }),
  );
  expect([gone.update, gone.updating]).toEqual([null, false]);
});
