import { afterEach, expect, test, vi } from 'vitest';
import { veventAddedOrUpdated } from '../../calendar/actions';
import { startStore } from '../../shell/store.fake';
import { currentPOSPeriodHasChanged } from '../periods/actions';
import { exampleReceipt } from '../periods/examples.fake';
import type { StoredReceipt } from '../receipt';
import { cashedTwiceSideEffects } from './cashedTwice';

const server = vi.hoisted(() => ({ receipt: null as object | null }));
vi.mock('../../core/environment', () => ({ env: {} }));
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0' }));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  fetch: async () => server.receipt,
}));

let stop = () => {};
afterEach(() => stop());

const sold = exampleReceipt({ sequence: 1, appointment: { visit: ['lea'] } });

test.each([
  ['in whose place another one came is told once', sold, sold, 'other', 1],
  ['of another window is told there', { ...sold, sequence: 2 }, sold, 'other', 0],
  [
    'that was cancelled before the visit was cashed anew is no mistake',
    sold,
    { ...sold, status: 'cancelled' },
    'other',
    0,
  ],
  ['that was cancelled and deleted before is none, either', sold, null, 'other', 0],
  ['that its visit carries is right', sold, sold, 'mine', 0],
  ['that doesn’t tell of a fee charged meanwhile is told, too', sold, sold, 'mine', 1, 'fee'],
  ['that tells of the charge is right', { ...sold, chargeId: 'ch' }, sold, 'mine', 0, 'ch'],
  [
    'is right when a colleague’s tells of the charge',
    sold,
    sold,
    'mine',
    0,
    'ch',
    { ...sold, sequence: 2, chargeId: 'ch' },
  ],
])('a receipt %s', async (_, receipt, stored, carried, told, chargeId: string | null = null, other?: StoredReceipt) => {
  server.receipt = stored;
  const store = startStore(() => cashedTwiceSideEffects({ businessId: 'salon' }));
  stop = store.stop;
  const period = {
    createdAt: 5,
    sequences: ['true', 'tablet-0', 'tablet-1'] as const,
    receipts: { mine: receipt, ...(other && { other }) },
  };
  store.dispatch(currentPOSPeriodHasChanged({ periodId: 'p', period }));
  const change = async (id: string) => {
    const vevent = { start: '2026-03-10 10:00', sequence: 'visit', receipt: { periodId: 'p', id }, chargeId };
    store.dispatch(veventAddedOrUpdated({ veventId: 'visit', calendarId: 'lea', vevent }));
    await new Promise((resolve) => setTimeout(resolve));
  };
  await change('mine');
  await change(carried);
  await change(carried);
  expect(store.getState().globalUI.promptQueue).toHaveLength(told);
});
