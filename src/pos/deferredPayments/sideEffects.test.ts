import { afterEach, expect, it, vi } from 'vitest';
import { currentBusinessChanged } from '../../core/globalUI/state';
import type { Action } from '../../core/store/action';
import { startStore } from '../../shell/store.fake';
import { currentPOSPeriodHasChanged } from '../periods/actions';
import { deferredPaymentsSideEffects } from './sideEffects';
import { businessDeferredPaymentsHaveChanged, unpaidTransactions, userPayDeadline } from './state';

const written = vi.hoisted(() => [] as { path: string; whenLate?: Action }[]);
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  updateMap: async (path: string, _: object, options?: { whenLate?: Action }) =>
    void written.push({ path, ...options }),
  pushId: async () => 'id',
  waiting: async () => ({}),
}));
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0' }));
vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

const store = startStore(deferredPaymentsSideEffects);
afterEach(store.stop);

it('of two instalments, the one that another tablet took first is refused alone, and told', async () => {
  const now = Date.now();
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(
    currentPOSPeriodHasChanged({ periodId: 'p', period: { createdAt: now, sequences: ['true', 'tablet-0'] } }),
  );
  const payments = { first: { amount: 6000, dueDate: now + 1e9 }, second: { amount: 4000, dueDate: now + 2e9 } };
  const plan = { customer: { name: 'Anna' }, payments };
  store.dispatch(businessDeferredPaymentsHaveChanged({ deferredPayments: { plan } }));
  store.dispatch(userPayDeadline({ id: 'plan', paymentIds: ['first', 'second'], method: 'cash' }));
  await vi.waitFor(() => expect(store.types()).toContain('USER_PAY_DEADLINE_EVENT'));

  const [, second] = written;
  expect(written.map(({ path }) => path.split('/').slice(2).join('/'))).toEqual([
    'plan/payments/first',
    'plan/payments/second',
  ]);
  if (second?.whenLate) store.dispatch(second.whenLate);
  expect(store.getState().globalUI.promptQueue).toMatchObject([
    { localizedArgs: { amount: '40\u00a0€', customer: 'Anna' } },
  ]);
});

it('instalments that were given up stand with their own amounts each', () => {
  const payments = { first: { amount: 7000, dueDate: 1 }, second: { amount: 3000, dueDate: 2 } };
  store.dispatch(businessDeferredPaymentsHaveChanged({ deferredPayments: { plan: { payments, unpaidAt: 3 } } }));
  expect(unpaidTransactions(store.getState())).toMatchObject([{ amount: 7000 }, { amount: 3000 }]);
});
