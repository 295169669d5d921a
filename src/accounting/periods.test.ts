import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { currentBusinessChanged, currentDayHasChanged } from '../core/globalUI/state';
import { parseDate, setTimeZone } from '../helpers/dates';
import { isAllowedToNavigateInTime } from '../reports/periodAccess';
import { relatedAccountingPeriod, shiftAccountingPeriodId } from '../reports/periodIds';
import { startStore } from '../shell/store.fake';
import { accountingExportsSideEffects } from './sideEffects';
import {
  accountingPeriodHasLoaded,
  nextAccountingPeriodIdSelector,
  userNavigatedInVisibleAccountingPeriod,
  userRequestedAccountingPeriodExport,
  userSwitchedAccountingPeriodType,
  visibleAccountingPeriodId,
  visibleAccountingPeriodSelector,
  visibleAccountingPeriodType,
} from './state';

const { written } = vi.hoisted(() => ({ written: [] as unknown[][] }));
vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../data/database', async (original) => ({
  ...(await original<object>()),
  fetch: async () => null,
  pushId: async () => 'request',
  persist: async (...args: unknown[]) => void written.push(args),
  persistMapWithTimestamp: async (...args: unknown[]) => void written.push(args),
}));

beforeEach(() => {
  setTimeZone('Europe/Paris');
  vi.useFakeTimers({ now: new Date('2025-03-20T12:00:00Z') });
  written.length = 0;
});
afterEach(() => {
  vi.useRealTimers();
});

test.each([
  ['2025-03-01', 'byDay', true, '2025-02-28'],
  ['2020-53', 'byWeek', false, '2021-01'],
  ['2025-01', 'byWeek', true, '2024-52'],
  ['2025-01', 'byMonth', true, '2024-12'],
] as const)('beside %s (%s, backwards: %s) lies %s', (id, type, isBackwards, expected) => {
  expect(shiftAccountingPeriodId(id, type, isBackwards)).toBe(expected);
});

test.each([
  ['2025-03-01', 'byMonth', 'byDay', '2025-03-20'],
  ['2025-02-01', 'byMonth', 'byDay', '2025-02-01'],
  ['2025-02-01', 'byMonth', 'byWeek', '2025-05'],
  ['2024-12-30', 'byDay', 'byWeek', '2025-01'],
  ['2025-03-20', 'byDay', 'byYear', '2025'],
] as const)('from %s (%s), %s leads to %s', (start, from, to, expected) => {
  expect(relatedAccountingPeriod(parseDate(start, 'isoDay'), from, to)).toBe(expected);
});

const codes = { master: {}, lea: {} };

test.each([
  ['the current month', { periodId: '2025-03', periodType: 'byMonth' }, true],
  ['the current year, which is coarser', { periodId: '2025', periodType: 'byYear' }, false],
  ['a past day', { periodId: '2025-03-19' }, false],
  ['chosen days', { periodId: '2025-03-20', periodType: 'byCustomDate' }, false],
  ['a past day with the right', { periodId: '2025-03-19', hasTemporalAccess: true }, true],
  ['a past day where only the master has a code', { businessAccessCodesChildren: { master: {} } }, true],
] as const)('%s is shown where months may be seen: %s', (_, period, isShown) => {
  const asked = { hasTemporalAccess: false, businessAccessCodesChildren: codes, ...period };
  expect(isAllowedToNavigateInTime({ ...asked, currentRoute: { minimalPeriod: 'byMonth' } })).toBe(isShown);
});

test('steps are counted from the period that the one before led to, and late answers change nothing', () => {
  const store = startStore(accountingExportsSideEffects);
  const shown = () => visibleAccountingPeriodId(store.getState());
  store.dispatch(userNavigatedInVisibleAccountingPeriod({ rel: 'prev' }));
  store.dispatch(userNavigatedInVisibleAccountingPeriod({ rel: 'prev' }));
  expect(shown()).toBe('2025-03-18');
  const next = nextAccountingPeriodIdSelector()(store.getState(), { periodId: '2025-03-18', periodType: 'byDay' });
  expect(next).toBe('2025-03-19');
  store.dispatch(
    accountingPeriodHasLoaded({ periodId: 'late', periodType: 'byDay', rel: { periodId: '2025-03-19', rel: 'prev' } }),
  );
  store.dispatch(userSwitchedAccountingPeriodType({ periodId: shown(), periodType: 'byDay', rel: 'byMonth' }));
  expect([shown(), visibleAccountingPeriodType(store.getState())]).toEqual(['2025-03', 'byMonth']);
  store.dispatch(userSwitchedAccountingPeriodType({ periodId: shown(), periodType: 'byMonth', rel: 'byCustomDate' }));
  expect(visibleAccountingPeriodSelector(store.getState())).toMatchObject({
    id: '2025-03',
    type: 'byMonth',
    periodType: 'byCustomDate',
  });
  store.stop();
});

test('a tablet that is left on overnight shows the accounts of the new day, unless it showed others', () => {
  const store = startStore(accountingExportsSideEffects);
  const nextDay = () => {
    vi.setSystemTime(Date.now() + 24 * 60 * 60 * 1000);
    store.dispatch(currentDayHasChanged());
    return visibleAccountingPeriodId(store.getState());
  };
  expect(nextDay()).toBe('2025-03-21');
  store.dispatch(userNavigatedInVisibleAccountingPeriod({ rel: 'prev' }));
  expect(nextDay()).toBe('2025-03-20');
  store.stop();
});

test('an export goes to the chosen addresses, and all but the own one are offered the next time', async () => {
  const store = startStore(accountingExportsSideEffects);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  const emails = [
    { email: 'accountant@salon.example', selected: true },
    { email: 'owner@salon.example', selected: false },
  ];
  store.dispatch(userRequestedAccountingPeriodExport({ emails, format: 'csv' }));
  await vi.advanceTimersByTimeAsync(10);
  expect(written).toMatchObject([
    ['pos_exports/salon/request', { emails: ['accountant@salon.example'], format: 'csv' }, 'requestedAt'],
    ['business_export_emails/salon', 'accountant@salon.example,owner@salon.example'],
  ]);
  store.stop();
});
