// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { currentBusinessChanged } from '../core/globalUI/state';
import { startStore } from '../shell/store.fake';
import { ClickAndCollectDetails } from './ClickAndCollectDetails';
import type { ClickAndCollectOrder } from './orders/records';
import { setClickAndCollectOrders } from './orders/state';

const server = vi.hoisted(() => ({ orders: undefined as object | undefined, cancels: false }));
vi.mock('../core/environment', () => ({ env: {} }));
vi.mock('../data/accounts', () => ({ getAuthToken: async () => 'token' }));
vi.mock('../data/thisWindow', () => ({ windowName: async () => 'tablet-0' }));
vi.mock('../data/functions', () => ({
  async callLambda(name: string) {
    if (name === 'fetchOrdersClickAndCollect' && server.orders) return server.orders;
    if (server.cancels) return name === 'cancelOrderClickAndCollect' ? {} : new Promise(() => {});
    throw 'Gateway Timeout';
  },
}));

const orderWith = (status: ClickAndCollectOrder['status']) =>
  ({
    orderId: 'o',
    status,
    createdAt: 1,
    orders: [],
    userInformation: { name: 'Anna' },
  }) as unknown as ClickAndCollectOrder;

test.each([
  ['without an answer is done when the orders say so', false, 'cancelled', []],
  ['without an answer isn’t done when they don’t', false, 'pending', ['onlineShop/errors/notCancelled']],
  ['without an answer isn’t done when nobody knows', false, undefined, ['onlineShop/errors/notCancelled']],
  ['that was answered waits for nothing else', true, undefined, []],
] as const)('the cancellation of an order %s', async (_, cancels, status, told) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  server.cancels = cancels;
  server.orders = status && { dataCacInDynamo: [orderWith(status)], dataCasInDynamo: [] };
  const store = startStore();
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(setClickAndCollectOrders({ orders: { dataCac: [orderWith('pending')], dataCas: [] } }));
  const dismiss = vi.fn();
  const { unmount } = render(
    <Provider store={store}>
      <ClickAndCollectDetails orderId="o" dismiss={dismiss} />
    </Provider>,
  );
  await act(async () => void fireEvent.click(screen.getByText('clickAndCollect/order_details/cancel')));
  await vi.waitFor(() =>
    expect([dismiss.mock.calls.length, store.getState().toasts.length]).toEqual([1 - told.length, told.length]),
  );
  expect(store.getState().toasts.map(({ title }) => title)).toEqual(told);
  unmount();
  store.stop();
});
