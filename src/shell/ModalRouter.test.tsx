// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { lazy } from 'react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { routeHasChanged } from '../core/globalUI/state';
import { bundle } from '../platform/bundle';
import { MissingCode } from '../platform/code';
import { ModalRouter } from './ModalRouter';
import { startStore } from './store.fake';

vi.mock('../core/environment', () => ({ env: {} }));

/**
 * Mock factories are moved above the imports, so what they use must be created in vi.hoisted. The
 * tests keep the same modalRoutes object and add screens to it later.
 */
const { given, modalRoutes } = vi.hoisted(() => {
  const given: (() => void)[] = [];
  const screenOf =
    (name: string) =>
    ({ dismiss }: { dismiss: () => void }) => {
      // Runs at each drawing, so the last entry belongs to the screen drawn most recently.
      given.push(dismiss);
      return name;
    };
  const modalRoutes: Record<string, unknown> = { Visit: screenOf('visit'), Customer: screenOf('customer') };
  return { given, modalRoutes };
});
vi.mock('./modalRoutes', () => ({ modalRoutes }));

// Real timers and the spied functions come back even if a test fails halfway.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('an answer that comes late closes no other screen than the one that waited for it', () => {
  const store = startStore();
  render(
    <Provider store={store}>
      <ModalRouter />
    </Provider>,
  );
  const open = (name: string | null) => act(() => void store.dispatch(routeHasChanged(name ? { name } : null)));
  open('Visit');
  // Kept from the first screen, like a callback that a slow request still holds after the screen
  // has gone.
  const late = given.at(-1);
  open(null);
  open('Customer');
  // The old dismiss must do nothing now; getByText throws if it has closed the customer.
  act(() => late?.());
  screen.getByText('customer');
  // The current screen's own dismiss still works, which shows that the late one was ignored for
  // its age and not because dismissing is broken.
  act(() => given.at(-1)?.());
  expect(screen.queryByText('customer')).toBeNull();
  store.stop();
});

it('a screen whose code does not come can be left', () => {
  vi.useFakeTimers();
  // The promise never settles, so the screen stays suspended for the whole test.
  modalRoutes['Far'] = lazy(() => new Promise(() => {}));
  const store = startStore();
  store.dispatch(routeHasChanged({ name: 'Far' }));
  render(
    <Provider store={store}>
      <ModalRouter />
    </Provider>,
  );
  // At first there is no way out on the screen; the button is expected only after the two seconds
  // that the fake clock skips.
  expect(screen.queryByRole('button')).toBeNull();
  act(() => void vi.advanceTimersByTime(2000));
  fireEvent.click(screen.getByRole('button'));
  expect(store.getState().globalUI.currentRoute).toBeNull();
  store.stop();
});

it('a screen whose code is missing can be left, or asked for by a page that is loaded anew', async () => {
  // Replaced so that the test can count the call without anything being restarted.
  const restart = vi.spyOn(bundle, 'restart').mockImplementation(() => {});
  // Keeps the expected failure of the rejected screen out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  modalRoutes['Lost'] = lazy(() => Promise.reject(new MissingCode()));
  const store = startStore();
  store.dispatch(routeHasChanged({ name: 'Lost' }));
  render(
    <Provider store={store}>
      <ModalRouter />
    </Provider>,
  );
  // The rejection arrives asynchronously, so this has to wait for the text, unlike the lookup of
  // the cancel button afterwards.
  fireEvent.click(await screen.findByText('ui/tryAgain'));
  expect(restart).toHaveBeenCalledOnce();
  fireEvent.click(screen.getByText('actions/cancel'));
  expect(store.getState().globalUI.currentRoute).toBeNull();
  store.stop();
});
