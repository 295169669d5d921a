/*
 * Checks how a point becomes a cell, how a minute in a column becomes a visit, and what the forms
 * are told of that visit. All of it runs on plain values, without a store or a drawn grid.
 */
import { DateTime } from 'luxon';
import { expect, it } from 'vitest';
import type { VeventItem } from '../../calendar/records';
import type { Column } from '../selectors';
import { cellAt, type GridPlace, itemOf, veventAt } from './cells';

const column = (calendarId: string): Column => ({
  key: calendarId,
  day: DateTime.fromISO('2026-03-10'),
  ref: '2026-03-10',
  calendarId,
  isFirstOfDay: false,
});
const rows = [540, 600, 660].map((start) => ({ start, end: start + 60, isMajor: true }));
const place: GridPlace = {
  columns: [column('lea'), column('max')],
  columnWidth: 100,
  rows,
  rowHeight: 50,
  headerHeight: 44,
  scrolled: 30,
};

// With a header of 44 and 30 scrolled away, y 65 gives (65 - 44 + 30) / 50 = 1.02, so row 1. At y
// 20 the header is hit and no row is named. A point far outside falls to the last column and row.
it.each([
  [{ x: 59, y: 100 }, undefined],
  [{ x: 61, y: 20 }, { column: 0 }],
  [
    { x: 165, y: 44 },
    { column: 1, row: 0 },
  ],
  [
    { x: 165, y: 65 },
    { column: 1, row: 1 },
  ],
  [
    { x: 999, y: 999 },
    { column: 1, row: 2 },
  ],
])('under %o lies %o', (point, cell) => {
  expect(cellAt(point, place)).toEqual(cell);
});

const visit = (id: string, startTime: number, duration: number): VeventItem => ({
  id,
  startTime,
  duration,
  start: '',
  sequence: id,
  calendars: 'lea',
});
const shown = { timeStart: 540, timeEnd: 1200 };

it('a tap finds what is drawn at the very minute, also in a row that began earlier', () => {
  const items = [visit('late', 630, 30), visit('early', 600, 5), visit('a', 720, 60), visit('b', 720, 60)];
  // `part` is how far across the column the tap lies, from 0 to 1; the row begins at the full
  // hour.
  const at = (minute: number, part = 0.5) =>
    veventAt(items, { minute, rowStart: Math.floor(minute / 60) * 60, part }, shown)?.id;
  // 615 is past the five minutes of `early`, yet its row begins at 600, where it is found. 665
  // finds nothing, as `late` ends at 660 and an end is exclusive. `a` and `b` share their time, so
  // `part` decides.
  expect([at(640), at(615), at(665), at(745, 0.2), at(745, 0.7), at(800)]).toEqual([
    'late',
    'early',
    undefined,
    'a',
    'b',
    undefined,
  ]);
});

it('an occurrence is opened by its series and its start', () => {
  const occurrence = { ...visit('s-1', 600, 30), recurringVeventId: 's', start: '2026-03-10 10:00' };
  // The sequence of the series, where given, goes before the occurrence's own.
  expect(itemOf(occurrence, 'lea', 's,t')).toEqual({
    id: 's',
    calendarId: 'lea',
    sequence: ['s', 't'],
    occurence: '2026-03-10 10:00',
  });
  expect(itemOf(visit('x', 600, 30), 'lea')).toEqual({ id: 'x', calendarId: 'lea', sequence: ['x'] });
});
