// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { cleanup, fireEvent, render, screen, within } from '@testing-library/react';
import { DateTime } from 'luxon';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { globalUI } from '../../core/globalUI/state';
import { formatDate, setTimeZone } from '../../helpers/dates';
import { DropdownWrapper } from '../layers/DropdownWrapper';
import { dayMarks } from './dayMarks';
import { Minical } from './Minical';
import { RangeDatePicker } from './RangeDatePicker';

const march = (day: number): DateTime => DateTime.local(2024, 3, day);
const picked: string[] = [];
const pick = (...dates: DateTime[]) => picked.push(dates.map((date) => formatDate(date, 'isoMinute')).join(' to '));

const draw = (element: ReactElement) => {
  const store = legacy_createStore(combineReducers({ globalUI }));
  return render(element, {
    wrapper: ({ children }) => (
      <Provider store={store}>
        {children}
        <DropdownWrapper />
      </Provider>
    ),
  });
};

/** The month in view; its neighbours are hidden. */
const month = () => screen.getByRole('grid');
/** A day such as "31" or, where two of that number are in view, "1er février". */
const day = (name: string) => within(month()).getByLabelText(new RegExp(`^\\S+ ${name} `));

beforeEach(() => {
  setTimeZone('Europe/Brussels');
  picked.length = 0;
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(100, 10, 200, 60));
});
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

test.each([
  ['three days and no today', ['01', '02', '03'], undefined, '01:start,strong 02: 03:end,strong'],
  ['three days and another today', ['01', '02', '03'], '09', '01:start 02: 03:end 09:start,end,strong'],
  ['one day that is not today', ['01'], '09', '01:start,end 09:start,end,strong'],
  ['one day and no today', ['01'], undefined, '01:start,end,strong'],
  ['today among them', ['01', '02'], '02', '01:start 02:end,strong'],
])('marks %s', (_, days, today, expected) => {
  const written = [...dayMarks(days, today)].map(([key, { starts, ends, isStrong }]) =>
    [key, [starts && 'start', ends && 'end', isStrong && 'strong'].filter(Boolean).join()].join(':'),
  );
  expect(written.join(' ')).toBe(expected);
});

test('a picked day is its start in the zone of the salon, and none is picked outside the bounds', () => {
  draw(<Minical date={march(31)} minDate={march(5)} maxDate={DateTime.local(2024, 4, 10, 18)} onSelect={pick} />);
  fireEvent.click(day('31'));
  fireEvent.click(day('4'));
  fireEvent.click(screen.getByRole('button', { name: 'controls/nextMonth' }));
  fireEvent.click(day('10'));
  fireEvent.click(day('11'));
  expect(picked).toEqual(['2024-03-31 00:00', '2024-04-10 00:00']);
});

test('the keyboard starts on a day that can be picked', () => {
  draw(<Minical date={march(4)} minDate={march(5)} onSelect={pick} />);
  const reached = within(month()).getAllByRole('gridcell');
  expect(reached.filter(({ tabIndex }) => tabIndex === 0)).toEqual([day('5')]);
});

test('another date moves the calendar only when it lies in another month, and so does the keyboard', () => {
  const { rerender } = draw(<Minical date={march(10)} onSelect={pick} />);
  const name = () => month().getAttribute('aria-label');
  fireEvent.click(screen.getByRole('button', { name: 'controls/nextMonth' }));
  rerender(<Minical date={march(10)} onSelect={pick} />);
  expect(name()).toBe('Avril 2024');
  rerender(<Minical date={DateTime.local(2024, 1, 31)} onSelect={pick} />);
  expect(name()).toBe('Janvier 2024');
  fireEvent.keyDown(day('31'), { key: 'ArrowRight' });
  expect([name(), document.activeElement]).toEqual(['Février 2024', day('1er février')]);
});

test.each([
  ['a week', 9, 7],
  ['one day', 3, 1],
])('after a range of %s, two taps in either order pick another and close the calendar', async (_, end, count) => {
  draw(<RangeDatePicker startDate={march(3)} endDate={march(end)} onSelect={pick} />);
  fireEvent.click(screen.getByRole('button', { name: `03 mars - 0${end} mars 2024` }));
  await screen.findByRole('grid');
  const marked = () => within(month()).getAllByRole('gridcell', { selected: true });
  expect(marked()).toHaveLength(count);
  fireEvent.click(day('12'));
  expect(picked).toEqual([]);
  await vi.waitFor(() => expect(marked()).toEqual([day('12')]));
  fireEvent.click(day('5'));
  expect(picked).toEqual(['2024-03-05 00:00 to 2024-03-12 00:00']);
  expect(screen.queryByRole('grid')).toBeNull();
  // One day alone, and a press beside the calendar: the range stays.
  fireEvent.click(screen.getByRole('button', { name: '05 mars - 12 mars 2024' }));
  await screen.findByRole('grid');
  fireEvent.click(day('20'));
  await vi.waitFor(() => expect(marked()).toEqual([day('20')]));
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(screen.getByRole('button', { name: '05 mars - 12 mars 2024' })).toBeTruthy();
  expect(picked).toHaveLength(1);
});
