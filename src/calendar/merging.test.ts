/*
 * Checks how a calendar's day is put together from single visits and series, how parts of a
 * composite service are joined, how boxes are laid out and when a calendar counts as free. The
 * helpers build minimal items for one calendar and one fixed day, and the tests pass them straight
 * to the functions. Several expectations concern identity as well as content, so it matters which
 * objects a test reuses and which it makes anew.
 */
import { Map } from 'immutable';
import { expect, it } from 'vitest';
import { calendarIsAvailableAtTime, mergeConsecutiveSubsteps, veventsOfDay } from './merging';
import type { RecurringVevent, VeventItem } from './records';
import { boxesOf } from './stacking';

const day = '2024-05-10';

/**
 * Derives `startTime` from the clock time, so "10:30" gives 630. The id serves as `sequence`,
 * which makes each item a visit of its own unless `fields` says otherwise.
 */
const visit = (id: string, from: string, duration: number, fields: Partial<VeventItem> = {}): VeventItem => {
  const [hours = 0, minutes = 0] = from.split(':').map(Number);
  const startTime = hours * 60 + minutes;
  return { id, start: `${day} ${from}`, startTime, duration, calendars: 'lea', sequence: id, ...fields };
};

const singles = (...items: VeventItem[]) => Map(items.map((item) => [item.id, item]));

/**
 * Daily since 1 May at 09:00, so the rule has an occurrence on the tested day, at minute 540.
 */
const series = (id: string, fields: Partial<RecurringVevent> = {}): RecurringVevent => ({
  id,
  calendars: 'lea',
  sequence: id,
  duration: 60,
  rrule: { freq: 'DAILY', dtStart: '2024-05-01 09:00' },
  ...fields,
});

const lea = { calendarId: 'lea', day };

it('a day holds single visits and occurrences in the order of time', () => {
  const repeated = Map({ r: series('r', { customer: { id: 'anna', d: false } }) });
  const items = veventsOfDay(lea, singles(visit('late', '11:00', 30), visit('early', '08:00', 30)), repeated);
  expect(items.map(({ id }) => id)).toEqual(['early', 'r-2024-05-10-09-00', 'late']);
  expect(items[1]).toMatchObject({
    start: '2024-05-10 09:00',
    startTime: 540,
    recurringVeventId: 'r',
    customer: { id: 'anna' },
  });
});

// `later` starts in June and adds nothing to the day. Dropping it changes the map of series but no
// item, so the former list must come back.
it('a day in which nothing changed stays the same list', () => {
  const visits = singles(visit('a', '10:00', 30));
  const first = veventsOfDay(lea, visits, Map({ r: series('r') }));
  const later = series('new', { rrule: { freq: 'DAILY', dtStart: '2024-06-01 09:00' } });
  // The same `r` object has to be in both maps: occurrences are remembered by series object, and
  // an equal copy would yield new items and a new list.
  const r = Map({ r: series('r') }).get('r') ?? series('r');
  const again = veventsOfDay(lea, Map(visits), Map({ r, later }));
  expect(veventsOfDay(lea, visits, Map({ r }))).toBe(again);
  expect(again).toEqual(first);
  // The occurrence at 09:00 comes before the visit at 10:00, hence undefined first.
  const lit = veventsOfDay(lea, visits, Map({ r }), new Set(['a']));
  expect(lit.map(({ highlight }) => highlight)).toEqual([undefined, true]);
});

it('parts of a composite service that follow each other become one block', () => {
  const part = (id: string, from: string, duration: number, index: number, sequence = 'colour') =>
    visit(id, from, duration, { serviceOriginIndex: index, sequence, service: `s${index}` });
  const joined = (...items: VeventItem[]) =>
    mergeConsecutiveSubsteps(items).map(({ id, duration, mergedServices = [] }) => [id, duration, ...mergedServices]);
  // 10:00 plus 30 minutes meets part b, and the grown block of 45 minutes meets part c at 10:45.
  // The first service isn't listed among the merged ones.
  expect(joined(part('a', '10:00', 30, 1), part('b', '10:30', 15, 2), part('c', '10:45', 15, 3))).toEqual([
    ['a', 60, 's2', 's3'],
  ]);
  // The pause from 10:30 to 10:45 starts a new block at b, and c then joins b instead of a.
  expect(joined(part('a', '10:00', 30, 1), part('b', '10:45', 15, 2), part('c', '11:00', 15, 3))).toEqual([
    ['a', 30],
    ['b', 30, 's3'],
  ]);
  expect(joined(part('a', '10:00', 30, 1), part('b', '10:30', 15, 2, 'other'))).toHaveLength(2);
});

// Left and width are in thirds of the column, start and end in minutes. In the first case d begins
// at 570, when b and c have ended, so it takes both of their thirds beside a.
it.each<[string, VeventItem[], number[], Record<string, [left: number, width: number, start: number, end: number]>]>([
  [
    'overlapping ones share the width, and widen where it is free',
    [visit('a', '09:00', 60), visit('b', '09:00', 30), visit('c', '09:00', 20), visit('d', '09:30', 30)],
    [540, 1200],
    { a: [0, 1, 540, 600], b: [1, 1, 540, 570], c: [2, 1, 540, 560], d: [1, 2, 570, 600] },
  ],
  [
    'touching ones have the whole width',
    [visit('a', '10:00', 60), visit('b', '11:00', 60)],
    [540, 1200],
    { a: [0, 3, 600, 660], b: [0, 3, 660, 720] },
  ],
  [
    'what lies outside the shown hours is cut off',
    [visit('a', '08:30', 60), visit('b', '07:00', 60), visit('c', '19:30', 60), visit('d', '10:00', 0)],
    [540, 1200],
    { a: [0, 3, 540, 570], c: [0, 3, 1170, 1200] },
  ],
])('boxes: %s', (_, items, [from, to], thirds) => {
  const boxes = boxesOf(items, from, to).map(({ item, left, width, start, end }) => [
    item.id,
    [Math.round(left * 3), Math.round(width * 3), start, end],
  ]);
  expect(Object.fromEntries(boxes)).toEqual(thirds);
});

it('a calendar is free where nothing overlaps', () => {
  const items = [visit('a', '10:00', 60)];
  const isFree = (from: string, skip?: (id: string) => boolean) =>
    calendarIsAvailableAtTime(`${day} ${from}`, 59, items, skip);
  // From 09:00, 59 minutes end at 599, before the visit begins at 600. From 11:00 the stretch
  // begins just as the visit ends, which is no overlap.
  expect(['09:00', '09:30', '10:30', '11:00'].map((from) => isFree(from))).toEqual([true, false, false, true]);
  expect(isFree('10:30', (id) => id === 'a')).toBe(true);
});
