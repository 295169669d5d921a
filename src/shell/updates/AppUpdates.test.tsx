// @vitest-environment happy-dom
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { lastAppVersionChanged } from '../../core/globalUI/state';
import type { Action } from '../../core/store/action';
import {
  newReceiptWasAddedToStack,
  receiptWasRemovedFromStack,
  userFocusedOnReceipt,
  userQueuedCurrentReceipt,
} from '../../pos/sale/actions';
import { RemoteControlGate } from '../remoteControl/RemoteControlGate';
import { remoteControlAnswered } from '../remoteControl/state';
import { startStore } from '../store.fake';
import { AppUpdates } from './AppUpdates';

vi.mock('../../core/environment', () => ({ env: {} }));

it.each<[string, (isRequired: boolean) => Action]>([
  ['a release', (isRequired) => lastAppVersionChanged({ appUpdate: { currentVersion: '99.0', isRequired } })],
  ['an order', (updateIsRequired) => remoteControlAnswered({ status: 'update', updateIsRequired })],
])('%s that can wait is offered while nothing is at the till, one that cannot at once', (_, offer) => {
  const store = startStore();
  const { unmount } = render(
    <Provider store={store}>
      <RemoteControlGate>
        <AppUpdates />
      </RemoteControlGate>
    </Provider>,
  );
  const isOfferedAfter = (...actions: readonly Action[]) => {
    act(() => actions.forEach(store.dispatch));
    return screen.queryByText('appUpdate/update') !== null;
  };
  const sale = newReceiptWasAddedToStack({ lines: [{ title: 'Brushing', price: 2900 }] });
  expect(isOfferedAfter(sale, offer(false))).toBe(false);
  expect(isOfferedAfter(userQueuedCurrentReceipt())).toBe(false);
  expect(isOfferedAfter(userFocusedOnReceipt({ index: 0 }), receiptWasRemovedFromStack({}))).toBe(true);
  expect(isOfferedAfter(newReceiptWasAddedToStack({ lines: [], customer: { name: 'Anna' } }))).toBe(true);
  expect(isOfferedAfter(sale)).toBe(false);
  expect(isOfferedAfter(offer(true))).toBe(true);
  unmount();
});
