/*
 * Checks what `BVFirebaseManager` promises its callers, with `serve` running in the same thread in
 * place of the worker. Each test gives its own operations to `answerWith`, which also drops the
 * link of the test before, so that the next call starts a new one.
 */
import { expect, test, vi } from 'vitest';
import { BVFirebaseManager } from './BVFirebaseManager';
import type { FirebaseEvent, FirebaseOperations } from './protocol';
import { serve } from './serve';

vi.mock('../settings', () => ({ readSettings: async () => ({}) }));

/** Answers as the test wants, in the place of the clients. */
function answerWith(operations: (tell: (event: FirebaseEvent) => void) => Partial<FirebaseOperations>) {
  BVFirebaseManager.startWith(async (receive) =>
    serve(
      async (tell) => operations(tell) as FirebaseOperations,
      // What goes to another thread is copied.
      (message) => receive(structuredClone(message)),
    ),
  );
}

test('a large record arrives whole and in its order', async () => {
  const customers = Object.fromEntries(
    Array.from({ length: 1234 }, (_, index) => [`-N${index}`, { name: `${index}` }]),
  );
  answerWith(() => ({ listenToChildren: async () => customers }));
  const found = await BVFirebaseManager.call('listenToChildren', 1, 'main', 'customers');
  // Compared as lists of entries, since `toEqual` on two objects would not notice another order.
  expect(Object.entries(found)).toEqual(Object.entries(customers));
});

test('an event never comes before the answer of the call that causes it', async () => {
  const order: string[] = [];
  BVFirebaseManager.listen(({ about }) => order.push(about));
  answerWith((tell) => ({
    listenToValue: async (listener) => {
      // Told while the operation is still running, which then waits for one more turn: an event
      // that was passed on at once would overtake the answer.
      tell({ about: 'value', listener, value: 1 });
      await Promise.resolve();
    },
  }));
  await BVFirebaseManager.call('listenToValue', 1, 'main', 'path');
  order.push('answer');
  await vi.waitFor(() => expect(order).toEqual(['answer', 'value']));
});

test('a failure keeps its message and its code', async () => {
  // A structured clone of an error loses properties such as `code`, so the code has to travel
  // beside the message, and `receive` builds a new error from both.
  answerWith(() => ({ token: () => Promise.reject(Object.assign(new Error('Too late'), { code: 'auth/expired' })) }));
  await expect(BVFirebaseManager.call('token')).rejects.toMatchObject({ message: 'Too late', code: 'auth/expired' });
});
