// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../../core/business/actions';
import type { LoadedBusiness } from '../../core/business/records';
import {
  appLoadedStateChanged,
  currentBusinessChanged,
  currentPromptHasChanged,
  currentTimeChanged,
  presenceStatusChanged,
  routeHasChanged,
} from '../../core/globalUI/state';
import { startStore } from '../store.fake';
import { Notifications } from './Notifications';

// Vitest lifts this call above the imports, so the modules under test already load with the empty
// environment.
vi.mock('../../core/environment', () => ({ env: {} }));

let store: ReturnType<typeof startStore>;
/**
 * Reads the store at the moment of the call, so it follows both the store made anew for each test
 * and the actions dispatched since.
 */
const prompt = () => store.getState().globalUI.currentPrompt;

/** Draws the banner of a salon whose connection was lost so long ago. Texts that have not loaded show their keys. */
function drawOffline(minutes: number, business: LoadedBusiness = {}, hasLoaded = true) {
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', business }));
  store.dispatch(appLoadedStateChanged({ hasLoaded }));
  // The loss is dispatched before the clock moves and the time after it, so the minutes lie
  // between the two: 1.9 becomes 114,000 milliseconds.
  store.dispatch(presenceStatusChanged({ connected: false }));
  vi.setSystemTime(Date.now() + minutes * 60_000);
  store.dispatch(currentTimeChanged());
  // Drawn last, so the first render already meets the finished state.
  render(
    <Provider store={store}>
      <Notifications />
    </Provider>,
  );
}

beforeEach(() => {
  // Only `Date` is faked; timers keep running for React and the testing library.
  vi.useFakeTimers({ toFake: ['Date'] });
  store = startStore();
});

afterEach(() => {
  // Without unmounting, the banner of one test would still be found by the next.
  cleanup();
  vi.useRealTimers();
});

const closed = { bvStatus: 3 };

// The rows stand on both sides of each limit: 1.9 and 2 for the small banner, 9.9 and 10 for the
// large one. The last row shows that closed bookings win over a connection lost for 30 minutes.
it.each<[number, LoadedBusiness, boolean, string | undefined]>([
  [1.9, {}, true, undefined],
  [2, {}, true, 'ui/connectionLost'],
  [9.9, {}, true, 'ui/connectionLost'],
  [10, {}, true, 'ui/connectionLostFat'],
  [10, {}, false, undefined],
  [30, closed, true, 'openingHours/closedWarning'],
])(
  'after %d minutes without a connection, salon %o, loaded %s, the banner says %s',
  (minutes, business, hasLoaded, text) => {
    drawOffline(minutes, business, hasLoaded);
    // `getByText` throws when the text is missing, so it needs no `expect`.
    if (text) screen.getByText(text);
    else expect(screen.queryByRole('status')).toBeNull();
  },
);

it('once hidden, the warning of closed bookings gives way to no other', () => {
  // After 30 minutes the large connection warning would be due, which is what makes its absence
  // below telling.
  drawOffline(30, closed);
  fireEvent.click(screen.getByLabelText('actions/close'));
  expect(screen.queryByRole('status')).toBeNull();
});

it('explains a long loss until the connection is back', () => {
  drawOffline(12);
  fireEvent.click(screen.getByText('ui/connectionLostDetailsLink'));
  expect(prompt()).toEqual({ key: 'NO_CONNECTION' });
  expect(screen.queryByText('ui/connectionLostDetailsLink')).toBeNull();
  // `act` runs the effect that clears the prompt before the next line looks at it.
  act(() => void store.dispatch(presenceStatusChanged({ connected: true })));
  expect(prompt()).toBeNull();
  expect(screen.queryByRole('status')).toBeNull();
});

it('hides nothing of what is typed in the customer search', () => {
  drawOffline(12);
  act(() => void store.dispatch(routeHasChanged({ name: 'AutocompleteHack' })));
  expect(screen.queryByRole('status')).toBeNull();
  // The connection is still lost, so leaving the search is enough to bring the banner back.
  act(() => void store.dispatch(routeHasChanged(null)));
  screen.getByRole('status');
});

it('leaves the explanation that is asked for with a connection', () => {
  drawOffline(0);
  // The connection returns while no prompt is open. The one opened next therefore meets no change
  // from lost to connected, and stays.
  act(() => void store.dispatch(presenceStatusChanged({ connected: true })));
  act(() => void store.dispatch(currentPromptHasChanged({ key: 'NO_CONNECTION' })));
  expect(prompt()).toEqual({ key: 'NO_CONNECTION' });
});
