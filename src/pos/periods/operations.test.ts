import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import {
  currentPOSPeriodHasChanged,
  userRequestedPosPeriodOperation,
  userRequestedPosPeriodOperations,
} from './actions';
import { exampleReceipt } from './examples.fake';
import { posPeriodOperationsSideEffects } from './operations';
import type { POSPeriodOperationRequest, PosPeriod } from './records';

const { written, unsent, network } = vi.hoisted(() => ({
  written: [] as { path: string; value: Record<string, unknown>; options?: object }[],
  unsent: new Map<string, object>(),
  network: { isReachable: true },
}));

let ids = 0;
const write = async (path: string, value: Record<string, unknown>, options?: object) => {
  written.push({ path, value, ...(options && { options }) });
};
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  persist: (path: string, value: Record<string, unknown>, options?: object) => write(path, value, options),
  persistMap: (path: string, value: Record<string, unknown>) => write(path, value),
  pushId: async () => {
    ids += 1;
    return `id${ids}`;
  },
  waiting: async () => Object.fromEntries(unsent),
  withWaiting: async (path: string, held: object) => unsent.get(path.split('/').at(-1) ?? '') ?? held,
}));
vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0' }));
vi.mock('../../core/localSettings', async (original) => ({
  ...(await original<object>()),
  getOrigin: async () => 'installation',
}));
vi.mock('../../platform/network', () => ({ isReachable: async () => network.isReachable }));

const NOW = new Date('2026-03-10T18:00').getTime();
const MORNING = new Date('2026-03-10T09:00').getTime();
const YESTERDAY = new Date('2026-03-09T09:00').getTime();

const open: PosPeriod = { createdAt: MORNING, initialAmount: 15000 };
const closed: PosPeriod = { ...open, closedAt: NOW - 1000 };

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  ids = 0;
  written.length = 0;
  unsent.clear();
  network.isReachable = true;
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
});

/** What is written when these operations are asked for at once. */
async function request(period: PosPeriod | null, country: string, ...operations: POSPeriodOperationRequest[]) {
  const store = startStore(() => posPeriodOperationsSideEffects({ businessId: 'salon', userId: 'lea' }));
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', isCurrent: true, business: { countryCode: country } }));
  store.dispatch(currentPOSPeriodHasChanged({ periodId: 'now', period }));
  const [first] = operations;
  store.dispatch(
    operations.length === 1 && first
      ? userRequestedPosPeriodOperation(first)
      : userRequestedPosPeriodOperations({ operations }),
  );
  await vi.advanceTimersByTimeAsync(10);
  store.stop();
  return store;
}

const opening = { type: 'opening', amount: 10000 } as const;
const closing = (amount: number) => ({ type: 'validation', amount, periodId: 'now' }) as const;

describe('closing', () => {
  const receipts = { sold: exampleReceipt({ paymentMethods: [{ method: 'cash', amount: 4500 }] }) };

  test('is one write, with the difference to the counted cash and its two entries in the journal', async () => {
    await request({ ...open, receipts }, 'FR', closing(19350));
    const [{ path, value, options } = { path: '', value: {} }, ...others] = written;
    expect([path, others]).toEqual(['/', []]);
    expect(options).toMatchObject({
      whenLate: { type: 'POS_PERIOD_WAS_CLOSED_ELSEWHERE', payload: { periodId: 'now' } },
    });
    expect(value).toMatchObject({
      'pos_periods/salon/now/operations/id1': { amount: 150, comment: 'Régularisation', type: 'adjustment' },
      'pos_periods/salon/now/finalAmount': 19350,
      'pos_periods/salon/now/closedAt': NOW,
    });
    const events = Object.entries(value).filter(([key]) => key.startsWith('business_pos_technical_events/salon/'));
    expect(events.map(([, event]) => event)).toMatchObject([
      { code: 170, payload: { periodId: 'now' }, userId: 'lea', origin: 'installation' },
      { code: 50, payload: { periodId: 'now' } },
    ]);
  });

  test('counts what this tablet has sold and not sent yet, and corrects nothing when the cash is right', async () => {
    unsent.set('now', { ...open, receipts });
    await request(open, 'FR', closing(19500));
    expect(Object.keys(written[0]?.value ?? {}).filter((path) => path.includes('operations'))).toEqual([]);
  });

  test('and cash operations change nothing once the period is closed', async () => {
    await request(closed, 'FR', closing(0));
    await request(closed, 'FR', { type: 'deposit', amount: 100, periodId: 'now' });
    expect(written).toEqual([]);
  });
});

describe('opening', () => {
  test.each<[string, PosPeriod | null, string, object]>([
    ['the first period', null, 'FR', { lastReceiptLastPeriodSignature: null, lastDuplicateLastPeriodSignature: null }],
    ['the first German period', null, 'DE', { z_receipt_id: 1 }],
    ['the next German period', { ...closed, z_receipt_id: 7 }, 'DE', { z_receipt_id: 8 }],
    [
      'a period after one whose last receipt could not be signed',
      {
        ...closed,
        receipts: {
          signed: exampleReceipt({ signature: 'S', createdAt: 1 }),
          failed: exampleReceipt({ signature: null, createdAt: 2 }),
        },
        lastDuplicateSignature: 'D',
      },
      'FR',
      { lastReceiptLastPeriodSignature: 'S', lastDuplicateLastPeriodSignature: 'D' },
    ],
    [
      'a period after an empty one',
      { ...closed, lastReceiptLastPeriodSignature: 'former' },
      'FR',
      { lastReceiptLastPeriodSignature: 'former' },
    ],
    [
      'a period after one of a tablet whose clock runs ahead',
      { createdAt: NOW + 5000, closedAt: NOW + 9000 },
      'FR',
      { createdAt: NOW + 9001 },
    ],
  ])('%s', async (_, former, country, record) => {
    await request(former, country, opening);
    expect(written).toMatchObject([{ value: { initialAmount: 10000, sequences: [true, 'tablet-0'], ...record } }]);
  });

  test('is done already when the period of today is open, here or on its way', async () => {
    await request(open, 'FR', opening);
    unsent.set('later', { createdAt: NOW - 1 });
    await request(closed, 'FR', opening);
    expect(written).toEqual([]);
  });

  test('follows the closing that was asked for with it', async () => {
    const store = await request({ ...open, createdAt: YESTERDAY }, 'FR', closing(15000), opening);
    expect(written.map(({ path }) => path)).toEqual(['/', expect.stringMatching(/^pos_periods\/salon\/id\d$/)]);
    expect(written[1]?.value).toMatchObject({ createdAt: NOW + 1 });
    expect(store.types().filter((type) => type === 'USER_ADDED_POS_PERIOD_OPERATION')).toHaveLength(2);
  });
});

test('Germany asks once for a connection, and without one writes nothing of all that', async () => {
  const sent = await request(open, 'DE', closing(15000), opening);
  expect(sent.types().filter((type) => type.includes('INTERNET'))).toEqual([
    'CHECK_FOR_INTERNET_ACCESS',
    'INTERNET_ACCESS_CHECKED',
  ]);
  written.length = 0;
  network.isReachable = false;
  const store = await request(open, 'DE', closing(15000), opening);
  expect(store.types()).toContain('INTERNET_ACCESS_DOWN');
  expect(store.getState().globalUI.currentPrompt).toEqual({ key: 'NO_CONNECTION' });
  expect(written).toEqual([]);
});

test('a cash operation is kept as it was entered', async () => {
  const withdrawal = { type: 'exceptionalWithdrawal', vatRate: 0, withdrawalType: 'Bankentnahme - 0%' } as const;
  await request(open, 'DE', withdrawal);
  expect(written).toEqual([
    {
      path: 'pos_periods/salon/now/operations/id1',
      value: { ...withdrawal, amount: 0, comment: null, createdAt: NOW },
    },
  ]);
});

test('the minus that stands before a withdrawal in the list puts no cash into the drawer', async () => {
  await request(open, 'FR', { type: 'withdrawal', amount: -2000 });
  expect(written).toMatchObject([{ value: { type: 'withdrawal', amount: 2000 } }]);
});
