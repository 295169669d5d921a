// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { act, cleanup, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { globalUI, onlineStatusChanged, presenceStatusChanged } from '../core/globalUI/state';
import { useServerAnswer } from './ServerAnswer';

afterEach(cleanup);

it('what has failed is asked again when the line is back, whether the device or the database noticed', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const store = legacy_createStore(combineReducers({ globalUI }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  // Passing the same function on each render keeps the question the same, so further calls can
  // only come from the returning line or from `reload`.
  const ask = vi.fn(async () => Promise.reject<string>(new Error('no line')));
  store.dispatch(presenceStatusChanged({ connected: true }));
  const { result } = renderHook(() => useServerAnswer(ask), { wrapper });
  await vi.waitFor(() => expect(result.current.answer).toBe('failed'));

  // Paired by index with `back`: each round undoes its own loss, so the second one also starts
  // with the line there.
  const lost = [onlineStatusChanged(false), presenceStatusChanged({ connected: false })];
  const back = [onlineStatusChanged(true), presenceStatusChanged({ connected: true })];
  for (const [index, loss] of lost.entries()) {
    const before = ask.mock.calls.length;
    await act(async () => void store.dispatch(loss));
    // The effect runs when the line goes too, but asks only if there is a connection.
    expect(ask).toHaveBeenCalledTimes(before);
    // Both lists have two entries; the fallback only satisfies the type of an indexed read.
    await act(async () => void store.dispatch(back[index] ?? loss));
    expect(ask).toHaveBeenCalledTimes(before + 1);
  }
  ask.mockResolvedValue('there');
  // Reloading after a failure drops the failed answer first, so "loading" shows until the value is
  // there.
  await act(async () => result.current.reload());
  expect(result.current.answer).toEqual({ value: 'there' });
});
