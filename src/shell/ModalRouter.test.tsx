// @vitest-environment happy-dom
import { act, cleanup, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { routeHasChanged } from '../core/globalUI/state';
import { ModalRouter } from './ModalRouter';
import { startStore } from './store.fake';

vi.mock('../core/environment', () => ({ env: {} }));

const { given, modalRoutes } = vi.hoisted(() => {
  const given: (() => void)[] = [];
  const screenOf =
    (name: string) =>
    ({ dismiss }: { dismiss: () => void }) => {
      given.push(dismiss);
      return name;
    };
  return { given, modalRoutes: { Visit: screenOf('visit'), Customer: screenOf('customer') } };
});
vi.mock('./modalRoutes', () => ({ modalRoutes }));

afterEach(cleanup);

it('an answer that comes late closes no other screen than the one that waited for it', () => {
  const store = startStore();
  render(
    <Provider store={store}>
      <ModalRouter />
    </Provider>,
  );
  const open = (name: string | null) => act(() => void store.dispatch(routeHasChanged(name ? { name } : null)));
  open('Visit');
  const late = given.at(-1);
  open(null);
  open('Customer');
  act(() => late?.());
  screen.getByText('customer');
  act(() => given.at(-1)?.());
  expect(screen.queryByText('customer')).toBeNull();
  store.stop();
});
