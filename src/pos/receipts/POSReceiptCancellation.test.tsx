// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, test, vi } from 'vitest';
import { currentBusinessChanged, onlineStatusChanged, presenceStatusChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import { emittedGiftVouchersHaveChanged } from '../../vouchers/giftVouchers';
import { currentPOSPeriodHasChanged } from '../periods/actions';
import type { StoredReceipt } from '../receipt';
import { receiptCancellationSideEffects } from '../sideEffects';
import { POSReceiptCancellation } from './POSReceiptCancellation';

const { written, server } = vi.hoisted(() => ({ written: [] as unknown[], server: { left: {} } }));

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../../data/functions', () => ({ callLambda: async () => ({ left: server.left }) }));
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0' }));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  fetch: async () => null,
  waiting: async () => ({}),
  persist: async (_: string, values: unknown) => void written.push(values),
}));

afterEach(cleanup);

const sale: StoredReceipt = {
  ...{ sequence: 1, number: 1, requestedAt: 1, createdAt: 1, gdhTimestamp: '' },
  lines: [
    { title: 'Bon', giftVoucherId: 'model', vatRate: 0, price: 8000, quantity: 1, emittedGiftVouchersId: ['gift'] },
  ],
  paymentMethods: [{ method: 'cash', amount: 8000 }],
};

test('a cancellation gives back what is left of a voucher, also when it is spent while the form is open', async () => {
  const store = startStore(receiptCancellationSideEffects);
  const hold = (amount: number) =>
    store.dispatch(emittedGiftVouchersHaveChanged({ emittedGiftVouchers: { gift: { id: 11111111, amount } } }));
  const period = { createdAt: Date.now(), sequences: ['true', 'tablet-0'], receipts: { sold: sale } };
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(onlineStatusChanged(true));
  store.dispatch(presenceStatusChanged({ connected: true }));
  store.dispatch(currentPOSPeriodHasChanged({ periodId: 'today', period }));
  hold(8000);
  render(
    <Provider store={store}>
      <POSReceiptCancellation periodId="today" receiptId="sold" />
    </Provider>,
  );
  fireEvent.click(screen.getByText('pos/receiptCancellationForm/motives/return'));
  const submit = () => screen.queryByRole('button', { name: 'pos/receiptCancellation/refund' });

  // The server knows first that another tablet has spent a part.
  server.left = { gift: 4600 };
  fireEvent.click(submit() ?? document.body);
  const told = () => store.getState().globalUI.currentPrompt?.localizedText;
  await vi.waitFor(() => expect(told()).toBe('pos/receiptCancellation/hasChanged'));
  expect(written).toEqual([]);

  expect(submit()).not.toBeNull();
  act(() => void hold(4600));
  expect(submit()).toBeNull();
  fireEvent.click(screen.getAllByText(/^46,00/)[0] ?? document.body);
  expect(submit()).not.toBeNull();
  store.stop();
});
