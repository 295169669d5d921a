// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Provider } from 'react-redux';
import { afterEach, expect, test } from 'vitest';
import type { HoursError } from '../../calendar/openingHours';
import { globalUI } from '../../core/globalUI/state';
import { OpeningHoursEditor } from './OpeningHoursEditor';

let told: { text: string; error?: HoursError | null };
let setFromOutside: (text: string) => void;

function Week({ initial, namesClosedDays }: { initial: string; namesClosedDays?: boolean }) {
  const [text, setText] = useState(initial);
  setFromOutside = setText;
  const take = (next: string, error: HoursError | null) => {
    told = { text: next, error };
    setText(next);
  };
  return <OpeningHoursEditor openingHours={text} onChange={take} namesClosedDays={namesClosedDays} />;
}

const draw = (initial: string, namesClosedDays?: boolean) =>
  render(
    <Provider store={legacy_createStore(combineReducers({ globalUI }))}>
      <Week {...{ initial, namesClosedDays }} />
    </Provider>,
  );
const press = (day: string) =>
  fireEvent.click(screen.getByRole('checkbox', { name: `openingHours/days/short/${day}` }));
const openDays = () => screen.queryAllByText(/days\/long/).map(({ textContent }) => textContent?.slice(-2));

afterEach(cleanup);

test('a range that was just added outlasts changes of other days', () => {
  draw('Mo-Tu 09:00-12:00');
  fireEvent.click(screen.getAllByText('openingHours/addRange')[0] ?? document.body);
  expect(told.error).toBe('MISSING_HOUR_ERROR');
  press('Tu');
  expect(told).toEqual({ text: 'Mo 09:00-12:00,00:00', error: 'MISSING_HOUR_ERROR' });
  expect(screen.getAllByText('-')).toHaveLength(2);
});

test('a day that is switched on comes last and needs hours', () => {
  draw('Tu 09:00-12:00');
  press('Mo');
  expect(told).toEqual({ text: 'Tu 09:00-12:00;Mo 00:00-00:00', error: 'INVALID_RANGE_ERROR' });
  press('Mo');
  press('Tu');
  expect(told).toEqual({ text: '', error: null });
});

test('an exception names the days that it closes, as long as another one is open', () => {
  draw('Mo-We 09:00-12:00', true);
  press('Tu');
  expect(told.text).toBe('Mo 09:00-12:00;We 09:00-12:00;Tu');
  expect(openDays()).toEqual(['Mo', 'We']);
  press('Mo');
  press('We');
  expect(told.text).toBe('');
});

test('other hours from outside are shown', async () => {
  draw('Mo 09:00-12:00');
  setFromOutside('Fr 10:00-12:00;Sa');
  await screen.findByText('openingHours/days/long/Fr');
  expect(openDays()).toEqual(['Fr']);
});
