import { expect, it, vi } from 'vitest';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { persist } from '../../data/database';
import { startStore } from '../../shell/store.fake';
import {
  createPaymentMethod,
  deletePaymentMethod,
  editPaymentMethod,
  restorePaymentMethod,
  sortPaymentMethods,
} from './actions';
import { paymentMethodsSideEffects } from './sideEffects';

vi.mock('../../core/environment', () => ({ env: {} }));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  persist: vi.fn(async () => {}),
  pushIds: vi.fn(async () => ['new']),
}));

it.each([
  [createPaymentMethod({ name: 'Voucher', color: null }), { 'new/name': 'Voucher', 'new/color': null }],
  [editPaymentMethod({ id: 'a', name: 'Transfer' }), { 'a/name': 'Transfer' }],
  [deletePaymentMethod({ id: 'a' }), { 'a/deletedAt': expect.any(Number) }],
  [restorePaymentMethod({ id: 'a' }), { 'a/deletedAt': null }],
  [sortPaymentMethods({ sort: ['c', 'a', 'b'] }), { 'c/sort': 1, 'a/sort': 2, 'b/sort': 3 }],
])('writes what $type changes, and no more', async (action, written) => {
  vi.mocked(persist).mockClear();
  const store = startStore(paymentMethodsSideEffects);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(action);
  const values = Object.fromEntries(
    Object.entries(written).map(([path, value]) => [`business_payment_methods/salon/${path}`, value]),
  );
  await vi.waitFor(() => expect(persist).toHaveBeenCalledExactlyOnceWith('/', values));
  store.stop();
});
