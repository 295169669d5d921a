import { DateTime, Settings } from 'luxon';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { clockedRanges, convertHoursToTimeclocks, editedRanges, latestDetails, rangesError } from './dayEditing';
import { type ClockDetails, workedDay } from './workedDay';

const at = (text: string) => DateTime.fromSQL(text).toMillis();

beforeAll(() => {
  Settings.defaultZone = 'Europe/Paris';
  vi.useFakeTimers({ now: at('2026-10-26 15:00'), toFake: ['Date'] });
});
afterAll(() => {
  vi.useRealTimers();
  Settings.defaultZone = 'system';
});

const day = (text: string) => DateTime.fromSQL(text);
const save = (details: ClockDetails, date: DateTime, edit: (ranges: number[][]) => number[][]) => {
  const ranges = clockedRanges(edit(editedRanges(details, date)), details, date);
  const ids = [...Object.keys(details), 'new'];
  const error = rangesError(ranges, date);
  return { error, ...convertHoursToTimeclocks({ ranges, details, ids, calendarId: 'lea', now: 7 }) };
};

test.each([
  [
    'on the day on which the clocks go back',
    '2026-10-25',
    { a: [at('2026-10-25 09:00:20'), at('2026-10-25 18:00:40')] },
  ],
  [
    'within the hour that it has twice',
    '2026-10-25',
    { a: [at('2026-10-25 02:10'), at('2026-10-25 02:10') + 5_400_000] },
  ],
  [
    'from the first time of that hour to an earlier one of the second',
    '2026-10-25',
    { a: [at('2026-10-25 02:50'), at('2026-10-25 02:50') + 1_200_000] },
  ],
  [
    'in and out within a minute, and in again',
    '2026-10-20',
    {
      a: [at('2026-10-20 09:00:10'), at('2026-10-20 09:00:20')],
      b: [at('2026-10-20 09:00:40'), at('2026-10-20 12:00')],
    },
  ],
  ['over midnight', '2026-10-20', { a: [at('2026-10-20 22:00'), at('2026-10-21 01:30')] }],
] as const)('what is saved unchanged stays as it was: %s', (_, date, details) => {
  const saved = save(details, day(date), (ranges) => ranges);
  expect(saved).toEqual({ error: null, values: {}, details });
});

test('without its middle range a day keeps two clocks, when each was made, and the times of the third', () => {
  const hours = [
    [9, 12],
    [13, 15],
    [16, 18],
  ].map(
    ([from, to]) => [at(`2026-10-12 ${String(from).padStart(2, '0')}:00:30`), at(`2026-10-12 ${to}:00:10`)] as const,
  );
  const [first, second, third] = hours;
  if (!first || !second || !third) throw new Error('Three ranges are needed');
  const { values, details } = save({ a: first, b: second, c: third }, day('2026-10-12'), (ranges) =>
    ranges.filter((_, index) => index !== 1),
  );
  expect(values).toEqual({
    'b/start': third[0],
    'b/end': third[1],
    'b/updatedAt': 7,
    'c/deletedAt': 7,
    'c/updatedAt': 7,
  });
  expect(workedDay(details, { estimation: 240 })).toMatchObject({
    breakDuration: 240,
    workingHours: 299,
    difference: 59,
  });
});

test('three times within a minute are in no way of a correction', () => {
  const details = {
    a: [at('2026-10-12 08:50'), at('2026-10-12 09:00:05')],
    b: [at('2026-10-12 09:00:20'), at('2026-10-12 09:00:40')],
  } as const;
  const corrected = (edit: (ranges: number[][]) => number[][]) => save(details, day('2026-10-12'), edit);
  expect(corrected(([, second = []]) => [second])).toMatchObject({ error: null, details: { a: details.b } });
  expect(corrected(([, second = []]) => [[530, 535], second])).toMatchObject({
    error: null,
    details: { a: [details.a[0], at('2026-10-12 08:55')], b: details.b },
  });
});

test('a forgotten end must be given, and a new range is a clock of its own', () => {
  const details = { a: [at('2026-10-12 09:00'), 0] } as const;
  const date = day('2026-10-12');
  expect(save(details, date, (ranges) => ranges).error).toBe('INVALID_RANGE_ERROR');
  const { error, values } = save(details, date, () => [
    [540, 720],
    [780, 1080],
  ]);
  expect(error).toBeNull();
  expect(values).toEqual({
    'a/start': at('2026-10-12 09:00'),
    'a/end': at('2026-10-12 12:00'),
    'a/updatedAt': 7,
    'new/calendar': 'lea',
    'new/start': at('2026-10-12 13:00'),
    'new/end': at('2026-10-12 18:00'),
    'new/createdAt': 7,
    'new/updatedAt': 7,
  });
});

test('a range that is typed has a length', () => {
  const details = { a: [at('2026-10-12 09:00:10'), at('2026-10-12 09:00:20')] } as const;
  expect(save(details, day('2026-10-12'), (ranges) => [...ranges, [540, 540]]).error).toBe('INVALID_RANGE_ERROR');
});

test('a day begins with its first clock, also when that came after one of less than a minute', () => {
  const clocks = { a: [at('2026-10-12 18:30:10'), at('2026-10-12 18:30:20')] } as const;
  const { error, details } = save(clocks, day('2026-10-12'), (ranges) => [...ranges, [540, 720]]);
  expect(error).toBeNull();
  expect(workedDay(details)).toMatchObject({ start: at('2026-10-12 09:00'), end: at('2026-10-12 18:30:20') });
});

test('today no range ends later than now', () => {
  expect(save({}, day('2026-10-26'), () => [[540, 901]]).error).toBe('FUTUR_RANGES_ERROR');
  expect(save({}, day('2026-10-26'), () => [[540, 900]]).error).toBeNull();
});

test('what the tablet knows of a day is newer than an answer', () => {
  const of = { calendarId: 'lea', day: day('2026-10-26') };
  const clock = (calendar: string, start: string, end?: string) => ({
    calendar,
    start: at(start),
    end: end ? at(end) : undefined,
  });
  const known = Object.entries({
    b: clock('lea', '2026-10-26 13:00'),
    a: clock('lea', '2026-10-26 09:00', '2026-10-26 12:00'),
    gone: { ...clock('lea', '2026-10-26 07:00', '2026-10-26 08:00'), deletedAt: 1 },
    other: clock('max', '2026-10-26 09:00'),
    before: clock('lea', '2026-10-25 09:00'),
  });
  const answered = { gone: [at('2026-10-26 07:00'), at('2026-10-26 08:00')], a: [at('2026-10-26 09:00'), 0] } as const;
  expect(latestDetails(answered, known, of)).toEqual({
    a: [at('2026-10-26 09:00'), at('2026-10-26 12:00')],
    b: [at('2026-10-26 13:00'), 0],
  });
});
