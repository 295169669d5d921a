// @vitest-environment happy-dom
import { act, cleanup, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { leftPanelVisibilityChanged } from '../core/globalUI/state';
import { startStore } from '../shell/store.fake';
import { AgendaLeftPanel } from './AgendaLeftPanel';
import { toggleAttendancesMenu } from './attendance/menuState';

// Vitest hoists this call above the imports, so the store and the panel already load with the fake
// environment.
vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

afterEach(cleanup);

// The three expected values are read at the start, after the menu opens and after it closes. In
// the second case the panel is hidden before it renders, so closing the menu must not bring it
// back.
it.each([
  ['comes back after them', [], [true, false, true]],
  ['stays away when it was away before', [leftPanelVisibilityChanged()], [false, false, false]],
])('on a small tablet the hours of staff take the place of the panel, which %s', (_, before, expected) => {
  const store = startStore();
  for (const action of before) store.dispatch(action);
  render(
    <Provider store={store}>
      <AgendaLeftPanel />
    </Provider>,
  );
  const isShown = () => store.getState().globalUI.showLeftPanel;
  const toggled = () => {
    // Inside act, React has run the effects by the time the store is read, and it is an effect
    // that hides the panel.
    act(() => void store.dispatch(toggleAttendancesMenu()));
    return isShown();
  };
  expect([isShown(), toggled(), toggled()]).toEqual(expected);
});
