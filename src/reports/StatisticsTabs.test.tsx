// @vitest-environment happy-dom
import { cleanup, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, test, vi } from 'vitest';
import { businessAccessCodesHaveChanged, setCurrentAccessCode } from '../auth/accessCodes/actions';
import { businessAccessCodesChildren } from '../auth/accessCodes/selectors';
import { ROUTES } from '../core/routeNames';
import { startStore } from '../shell/store.fake';
import type { StatisticsPeriod } from './period';
import { StatisticsTabs } from './StatisticsTabs';
import { currentPeriod } from './useStatisticsPeriod';

vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

afterEach(cleanup);

const nothing = () => {};

const entry = { value: ROUTES.ACCOUNTING_TVA, localizedTitle: 'TVA' };
const Figures = ({ comparedWith }: StatisticsPeriod) => `Figures${comparedWith ? ' beside others' : ''}`;

test.each([
  ['may look back', true],
  ['may not', false],
])('compares the figures of today with a former year for somebody who %s', (_, looksBack) => {
  const store = startStore();
  const lea = { name: 'Léa', accessCode: '2222', allowedPaths: [entry.value], hasTemporalAccess: looksBack };
  const accessCodes = { posAdmin: '1111', adminSettings: { restrictedRoutes: [entry.value] }, children: { lea } };
  store.dispatch(businessAccessCodesHaveChanged({ accessCodes }));
  const newAccessCode = businessAccessCodesChildren(store.getState())['lea'];
  if (newAccessCode) store.dispatch(setCurrentAccessCode({ newAccessCode }));

  const period = { ...currentPeriod('byDay'), comparedWith: 2020 };
  const change = { showDate: nothing, step: nothing, showType: nothing, showDays: nothing, compareWith: nothing };
  render(
    <Provider store={store}>
      <StatisticsTabs
        currentRoute={{ ...entry, setIndex: 0, childIndex: 0, siblings: [entry] }}
        onRouteChanged={nothing}
        shown={{ period, ...change }}
        tabs={[{ content: Figures, withComparison: true }]}
      />
    </Provider>,
  );
  expect(screen.queryByText('Figures beside others') !== null).toBe(looksBack);
  expect(screen.queryByText('Figures') !== null).toBe(!looksBack);
  expect(screen.queryByText('calendar/footer/compare') !== null).toBe(looksBack);
});
