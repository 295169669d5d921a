// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PushToastAction, toasts } from '../../core/toasts/state';
import { Toasts } from './Toasts';

beforeEach(() => {
  // Must come before the render, because the cards set their timers as soon as they mount.
  vi.useFakeTimers();
});
afterEach(() => {
  // Unmounting clears the cards' timers, which has to happen while the fake clock that made them
  // is still in place.
  cleanup();
  vi.useRealTimers();
});

it('each toast leaves when its time is up, or once it is closed', () => {
  const store = legacy_createStore(combineReducers({ toasts }));
  for (const title of ['first', 'second', 'third']) store.dispatch(PushToastAction({ title }));
  render(
    <Provider store={store}>
      <Toasts />
    </Provider>,
  );
  const shownAfter = (milliseconds: number) => {
    act(() => void vi.advanceTimersByTime(milliseconds));
    return store.getState().toasts.map(({ title }) => title);
  };
  // Each card has one button, so the second one closes the middle toast.
  const [, close] = screen.getAllByRole('button');
  if (close) fireEvent.click(close);
  expect(shownAfter(399)).toEqual(['first', 'second', 'third']);
  expect(shownAfter(1)).toEqual(['first', 'third']);
  // Ends 4500 ms after the render. React applies updates when `act` returns, so the fade timers of
  // the other two count from here, and this step can't be merged with the next.
  shownAfter(4100);
  expect(shownAfter(399)).toEqual(['first', 'third']);
  expect(shownAfter(1)).toEqual([]);
});
