import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { presenceStatusChanged } from '../core/globalUI/state';
import { setTimeZone } from '../helpers/dates';
import { currentPOSPeriodHasChanged } from '../pos/periods/actions';
import type { StatisticsPeriod } from '../reports/period';
import { startStore } from '../shell/store.fake';
import { fetchDataForAccountingStats, keptAnswerTo, keyOf } from './accountingStats';
import { accountingStatsSideEffects } from './accountingStatsSideEffects';
import { questionOf } from './questions';

const { calls } = vi.hoisted(() => ({
  calls: [] as { name: string; body: object; answer: (value: unknown) => void; fail: () => void }[],
}));
vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../data/accounts', () => ({ getUserToken: async () => 'token' }));
vi.mock('../data/functions', () => ({
  callLambda: (name: string, body: object) =>
    new Promise((answer, reject) => calls.push({ name, body, answer, fail: () => reject(new Error('No line')) })),
}));

setTimeZone('Europe/Paris');
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-20T12:00:00Z') });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  calls.length = 0;
});
afterEach(() => {
  vi.useRealTimers();
});

const today: StatisticsPeriod = { periodId: '2026-03-20', periodType: 'byDay' };
const lastMonth: StatisticsPeriod = { periodId: '2026-02', periodType: 'byMonth' };
const settled = () => vi.advanceTimersByTimeAsync(0);

function open() {
  const store = startStore(accountingStatsSideEffects);
  const question = (period: StatisticsPeriod) => questionOf('getBusinessRevenues', period);
  return {
    ...store,
    ask: async (period: StatisticsPeriod) => {
      store.dispatch(fetchDataForAccountingStats(question(period)));
      await settled();
    },
    known: (period: StatisticsPeriod) => keptAnswerTo(store.getState(), keyOf(question(period))),
  };
}

test('what two screens ask is asked once, and what a sale or a deleted ticket has made old is never kept', async () => {
  const { ask, known, dispatch, stop } = open();
  await ask(today);
  await ask(today);
  await ask(lastMonth);
  expect(calls).toHaveLength(2);
  calls[1]?.answer('February');

  dispatch(currentPOSPeriodHasChanged({ period: null }));
  await ask(today);
  calls[0]?.answer('without the sale');
  await settled();
  expect(known(today)?.answer).toBeUndefined();
  calls[2]?.answer('with the sale');
  await settled();
  expect([known(today), known(lastMonth)]).toMatchObject([
    { answer: { value: 'with the sale' } },
    { answer: { value: 'February' } },
  ]);

  const deletedReceipts = [{ posPeriodId: 'in February', receiptId: 'one' }];
  dispatch(currentPOSPeriodHasChanged({ periodId: 'now', period: { deletedReceipts } }));
  expect(known(lastMonth)).toBeUndefined();
  stop();
});

test('a failure is known as one, and forgotten when the connection returns', async () => {
  const { ask, known, dispatch, stop } = open();
  await ask(today);
  calls[0]?.fail();
  await settled();
  expect(known(today)).toMatchObject({ hasFailed: true });
  dispatch(presenceStatusChanged({ connected: true }));
  expect(known(today)).toBeUndefined();
  stop();
});

test('says with what a period is compared, and that of which catalogue', async () => {
  const { dispatch, stop } = open();
  dispatch(
    fetchDataForAccountingStats(questionOf('getBusinessRevenuesBySeller', { ...lastMonth, comparedWith: 2024 })),
  );
  await settled();
  expect(calls[0]).toMatchObject({
    name: 'getBusinessRevenuesBySellerComparison',
    body: { interval: 'byMonth', numberOfYearsBefore: 2, timezone: 'Europe/Paris', services: expect.anything() },
  });
  stop();
});
