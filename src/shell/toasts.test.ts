import { applyMiddleware, legacy_createStore } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { describe, expect, it } from 'vitest';
import { userModifiedBusinessDescription } from '../core/business/actions';
import { PopToastAction, PushToastAction, type Toast, toasts } from '../core/toasts/state';
import { toastsSideEffects } from './toasts';

const listAfter = (...actions: Parameters<typeof toasts>[1][]) => actions.reduce<readonly Toast[]>(toasts, []);

describe('toasts', () => {
  const saved = { title: 'saved', type: 'success', titleArgs: { names: ['a'], none: null } } as const;

  it.each([
    ['one that says the same as one on screen is dropped', [saved, { ...saved, titleArgs: { names: ['a'] } }], 1],
    ['one that differs in depth is added', [saved, { ...saved, titleArgs: { names: ['b'] } }], 2],
    ['one that brings its id is added', [saved, { ...saved, id: 1 }, { ...saved, id: 1 }], 3],
  ])('%s', (_, pushed, count) => {
    expect(listAfter(...pushed.map((toast) => PushToastAction(toast)))).toHaveLength(count);
  });

  it('stay for five seconds unless told otherwise', () => {
    const shown = listAfter(
      PushToastAction({ title: 'a', duration: 0 }),
      PushToastAction({ title: 'b', duration: 900 }),
    );
    expect(shown.map(({ duration }) => duration)).toEqual([5000, 900]);
  });

  it('leave by their id, a number or its text', () => {
    const shown = listAfter(PushToastAction({ id: 123, title: 'a' }), PushToastAction({ id: 'b', title: 'b' }));
    expect(toasts(shown, PopToastAction('123')).map(({ id }) => id)).toEqual(['b']);
    expect(toasts(shown, PopToastAction('unknown'))).toBe(shown);
  });

  it('tell of what features report', () => {
    const middleware = createSagaMiddleware();
    const store = legacy_createStore(toasts, applyMiddleware(middleware));
    middleware.run(toastsSideEffects);
    store.dispatch(userModifiedBusinessDescription());
    expect(store.getState()).toMatchObject([{ type: 'success', title: 'businessDescription/success/toast/title' }]);
  });
});
