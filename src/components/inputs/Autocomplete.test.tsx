// @vitest-environment happy-dom
import { legacy_createStore } from '@reduxjs/toolkit';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { OrderedMap } from 'immutable';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { rootReducer } from '../../shell/store.fake';
import { DropdownWrapper } from '../layers/DropdownWrapper';
import { Autocomplete } from './Autocomplete';

vi.mock('../../core/environment', () => ({ env: {} }));

const customers = OrderedMap([
  ['a', { name: 'Zoé Martin', phone: '+33612345678' }],
  ['b', { name: 'Anna Martin', phone: '' }],
]);

const calls: unknown[][] = [];
const log =
  (name: string) =>
  (...args: unknown[]) =>
    calls.push([name, ...args]);

/** Opens the search, types into it, and leaves it. */
const search = (query: string, leave: (field: HTMLElement) => void) => {
  calls.length = 0;
  fireEvent.click(screen.getByRole('button', { name: 'customers' }));
  const field = screen.getByRole('combobox');
  // A tablet shows its keyboard only for a field that takes the focus while the tap lasts.
  expect(document.activeElement).toBe(field);
  fireEvent.change(field, { target: { value: query } });
  leave(field);
  expect(screen.queryByRole('combobox')).toBeNull();
  return [...calls];
};

beforeEach(() => {
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(100, 10, 200, 60));
  render(
    <Provider store={legacy_createStore(rootReducer)}>
      <Autocomplete
        source={customers}
        match={['name', 'phone']}
        placeholder="customers"
        onSelect={log('select')}
        onCreate={log('create')}
        onFocus={log('focus')}
        onBlur={log('blur')}
      />
      <DropdownWrapper />
    </Provider>,
  );
});
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

test('a choice is reported, and then that the search was left with nothing open', () => {
  const chosen = search('06 12', () => fireEvent.click(screen.getByText('Zoé Martin - 06 12 34 56 78')));
  expect(chosen).toEqual([['focus'], ['select', 'a'], ['blur', null]]);

  const chosenByKeys = search('martin', (field) => {
    for (const key of ['ArrowDown', 'ArrowDown', 'ArrowUp', 'Enter']) fireEvent.keyDown(field, { key });
  });
  expect(chosenByKeys).toEqual([['focus'], ['select', 'b'], ['blur', null]]);

  const created = search('Léa', () => fireEvent.click(screen.getByText('actions/create')));
  expect(created).toEqual([['focus'], ['create', 'Léa'], ['blur', null]]);
});

test('leaving without a choice reports what was typed', () => {
  const left = search('nobody', () => fireEvent.keyDown(document, { key: 'Escape' }));
  expect(left).toEqual([['focus'], ['blur', 'nobody']]);
});
