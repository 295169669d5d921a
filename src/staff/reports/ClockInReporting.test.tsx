// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { DateTime } from 'luxon';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { businessAccessCodesHaveChanged } from '../../auth/accessCodes/actions';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import { updateMapFromTimeclock } from '../../data/database';
import { callLambda } from '../../data/functions';
import { startStore } from '../../shell/store.fake';
import { ClockInReporting } from './ClockInReporting';
import { timeClockReportingUserChangePeriod } from './state';
import { workedDay } from './workedDay';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../../data/functions', () => ({ callLambda: vi.fn() }));
vi.mock('../../data/accounts', () => ({ getUserToken: async () => 'token' }));
vi.mock('../../data/database', () => ({
  pushTimeClockId: async () => 'new',
  updateMapFromTimeclock: vi.fn(async () => undefined),
}));

const day = DateTime.fromISO('2026-03-10');
const at = (hour: number) => day.set({ hour }).toMillis();
const report = { [day.toMillis()]: { lea: workedDay({ a: [at(9), 0] }, { estimation: 480 }) } };
let store: ReturnType<typeof startStore>;

beforeEach(async () => {
  vi.clearAllMocks();
  vi.mocked(callLambda).mockResolvedValue(report);
  store = startStore();
  const calendars = { staff: { system: 'people', children: { lea: { name: 'Léa' } } } } as const;
  for (const action of [
    currentBusinessChanged({ businessId: 'salon' }),
    businessHasLoaded({ id: 'salon', business: { calendars } }),
    businessAccessCodesHaveChanged({ accessCodes: null }),
    timeClockReportingUserChangePeriod({ periodId: '2026-03-10', periodType: 'byDay' }),
  ]) {
    store.dispatch(action);
  }
  await act(
    async () =>
      void render(
        <Provider store={store}>
          <ClockInReporting />
        </Provider>,
      ),
  );
});
afterEach(() => {
  cleanup();
  store.stop();
});

const shown = () => screen.getAllByRole('row')[1]?.textContent;

async function giveEnd() {
  await act(async () => void fireEvent.click(screen.getByText('actions/edit')));
  const { onSave } = store.getState().globalUI.currentRoute?.props ?? {};
  if (typeof onSave !== 'function') throw new Error('The day was not opened.');
  await act(async () => onSave([[at(9), at(18)]]));
}

test('a forgotten end that is given shows at once, and no longer when it could not be written', async () => {
  expect(shown()).toMatch(/Léa09:00--00:0008:00-08:00/);
  await giveEnd();
  expect(shown()).toMatch(/Léa09:0018:00-09:0008:00\+01:00/);
  expect(updateMapFromTimeclock).toHaveBeenCalledWith('timeclocks_businesses/salon', {
    'a/start': at(9),
    'a/end': at(18),
    'a/updatedAt': expect.any(Number),
  });

  vi.mocked(updateMapFromTimeclock).mockRejectedValueOnce(new Error('full'));
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  cleanup();
  await act(
    async () =>
      void render(
        <Provider store={store}>
          <ClockInReporting />
        </Provider>,
      ),
  );
  await giveEnd();
  expect(shown()).toMatch(/Léa09:00--00:00/);
  expect(store.types()).toContain(PushToastAction.type);
});

test('who is left out stays so in other periods', async () => {
  fireEvent.click(screen.getByText('admin/time_clock/filter'));
  fireEvent.click(screen.getByRole('checkbox', { name: 'Léa' }));
  expect(shown()).not.toContain('Léa');
  await act(async () => {
    store.dispatch(timeClockReportingUserChangePeriod({ periodId: '2026-03', periodType: 'byMonth' }));
  });
  expect(shown()).not.toContain('Léa');
  fireEvent.click(screen.getByRole('checkbox', { name: 'Léa' }));
  expect(shown()).toContain('Léa');
});

test('without an answer nothing is shown or sent, and it can be asked for again', async () => {
  vi.mocked(callLambda).mockRejectedValueOnce(new Error('offline'));
  await act(async () => {
    store.dispatch(timeClockReportingUserChangePeriod({ periodId: '2026-03', periodType: 'byMonth' }));
  });
  expect(screen.queryByRole('table')).toBeNull();
  expect(screen.queryByText('pos/accountingPeriod/export')).toBeNull();
  await act(async () => void fireEvent.click(screen.getByText('ui/tryAgain')));
  expect(screen.getByRole('table').textContent).toContain('Léa');
});
