// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DropdownWrapper } from '../../components/layers/DropdownWrapper';
import { globalUI } from '../../core/globalUI/state';
import { type EditedRange, OpeningHoursEditorRanges } from './OpeningHoursEditorRanges';

/**
 * Day refreshes this at each render, so a test reads here what the editor handed to onChange or
 * onDelete.
 */
let hours: readonly EditedRange[];

/**
 * The editor keeps no ranges itself, so this parent holds them and feeds every change back in.
 */
function Day({ initial, allowRemoveLastRange }: { initial: readonly EditedRange[]; allowRemoveLastRange?: boolean }) {
  const [ranges, setRanges] = useState(initial);
  hours = ranges;
  return <OpeningHoursEditorRanges {...{ hours, allowRemoveLastRange }} onChange={setRanges} onDelete={setRanges} />;
}

const draw = (initial: readonly EditedRange[], allowRemoveLastRange?: boolean) =>
  render(
    <Provider store={legacy_createStore(combineReducers({ globalUI }))}>
      <Day {...{ initial, allowRemoveLastRange }} />
      <DropdownWrapper />
    </Provider>,
  );

/** Fields stand in the order hour, minutes of the start, hour, minutes of the end. */
const pick = async (field: number, value: string) => {
  // A field that isn't there sends the click to the body, where it opens no picker, and the search
  // for the radio below then fails the test.
  fireEvent.click(screen.getAllByRole('button', { name: /^controls/ })[field] ?? document.body);
  fireEvent.click(await screen.findByRole('radio', { name: value }));
};

// happy-dom does no layout, so elements would measure zero. Each one gets the same box instead.
beforeEach(() => {
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(100, 60, 50, 60));
});
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

const addLink = () => screen.queryByText('openingHours/addRange');

test('a range is added, picked and removed, and a new one only follows complete ones', async () => {
  draw([[545, 720]]);
  expect(screen.queryByRole('button', { name: 'actions/delete' })).toBeNull();
  // 545 is 9:05. Only the hour is replaced, so the five minutes stay: 10 * 60 + 5 = 605.
  await pick(0, '10');
  expect(hours).toEqual([[605, 720]]);
  fireEvent.click(addLink() ?? document.body);
  expect(hours).toEqual([[605, 720], []]);
  expect(addLink()).toBeNull();
  // Each range has four fields, so number 6 is the end hour of the second one. Its start was never
  // picked and becomes 0.
  await pick(6, '14');
  expect(hours).toEqual([
    [605, 720],
    [0, 840],
  ]);
  fireEvent.click(screen.getAllByRole('button', { name: 'actions/delete' })[0] ?? document.body);
  expect(hours).toEqual([[0, 840]]);
});

test('the last range goes only where the day may stay without any', () => {
  // With one range there is a delete button only because of this flag; the test above finds none.
  draw([[540, 720]], true);
  fireEvent.click(screen.getByRole('button', { name: 'actions/delete' }));
  expect(hours).toEqual([]);
  expect(addLink()).not.toBeNull();
});
