import { expect, test, vi } from 'vitest';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import { getNextReceiptData } from '../validation/openPeriod';
import {
  currentPOSPeriodHasChanged,
  openPOSPeriodsHaveChanged,
  type userRequestedPosPeriodOperations,
} from './actions';
import { exampleReceipt } from './examples.fake';
import { openPeriodsWithCash } from './openPeriods';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

const YESTERDAY = Date.now() - 86_400_000;
const sold = (amount: number) => ({ sale: exampleReceipt({ paymentMethods: [{ method: 'cash', amount }] }) });
// Both tablets have opened the register with the 150 € that lay in the drawer.
const first = { createdAt: YESTERDAY, initialAmount: 15_000, receipts: sold(3300) };
const latest = { createdAt: YESTERDAY + 100, initialAmount: 15_000, receipts: sold(500) };

function openBoth(countryCode: string) {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  const store = startStore();
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', isCurrent: true, business: { countryCode } }));
  store.dispatch(currentPOSPeriodHasChanged({ periodId: 'latest', period: latest }));
  store.dispatch(openPOSPeriodsHaveChanged({ periods: { first, latest, unsound: {} } }));
  return store;
}

test('two periods that are open have together what lies in their drawer', () => {
  const store = openBoth('FR');
  const cash = openPeriodsWithCash(store.getState()).map((period) => [period.periodId, period.cash]);
  expect(cash).toEqual([
    ['first', 3300],
    ['latest', 15_500],
  ]);
  store.stop();
});

test('a register that opens by itself closes both, each with its part, and goes on with the whole drawer', () => {
  const store = openBoth('BE');
  store.run(() => getNextReceiptData('receipt'));
  const request = store.passed.find(({ type }) => type === 'USER_REQUESTED_POS_OPENING_OPERATIONS');
  expect(request?.payload).toEqual({
    operations: [
      { type: 'validation', amount: 3300, periodId: 'first' },
      { type: 'validation', amount: 15_500, periodId: 'latest' },
      { type: 'opening', amount: 18_800 },
    ],
  } satisfies ReturnType<typeof userRequestedPosPeriodOperations>['payload']);
  store.stop();
});
