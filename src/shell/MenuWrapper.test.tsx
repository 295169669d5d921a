// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it } from 'vitest';
import { Touchable } from '../components/Touchable';
import { globalUI, leftPanelVisibilityChanged } from '../core/globalUI/state';
import type { Action } from '../core/store/action';
import { MenuWrapper } from './MenuWrapper';

// Unmounts the panel, so its key listener cannot reach into another test.
afterEach(cleanup);

it('a floating panel starts closed, takes the keyboard, and a second tap beside it does not call it back', () => {
  // The reducer supplies the full state for an action it does not know; only the two fields that
  // matter are set, as a floating panel that is shown.
  const start = {
    ...globalUI(undefined, { type: 'START', payload: undefined }),
    leftPanelShouldFloat: true,
    showLeftPanel: true,
  };
  // The default parameter makes the prepared state the initial one, while later actions go through
  // the real reducer.
  const store = legacy_createStore(
    combineReducers({ globalUI: (state = start, action: Action) => globalUI(state, action) }),
  );
  render(
    <Provider store={store}>
      <MenuWrapper>
        <Touchable testID="entry" />
      </MenuWrapper>
    </Provider>,
  );
  const isShown = () => store.getState().globalUI.showLeftPanel;
  // The action carries no value and flips the visibility, so this opens the panel only when it is
  // closed.
  const open = () => act(() => store.dispatch(leftPanelVisibilityChanged()));
  // Mounting alone has closed it, by the effect in FloatingPanel.
  expect(isShown()).toBe(false);

  open();
  expect(screen.getByRole('navigation').contains(document.activeElement)).toBe(true);
  fireEvent.keyDown(document, { key: 'Escape' });
  expect(isShown()).toBe(false);

  open();
  // The same element is clicked twice on purpose: after the first click the backdrop is still
  // there while it fades, and a second flip would open the panel again.
  const beside = screen.getByRole('button', { name: 'actions/close' });
  fireEvent.click(beside);
  fireEvent.click(beside);
  expect(isShown()).toBe(false);
});
