import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DateTime } from 'luxon';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { getCalendarsShardIndex } from '../../src/data/shards';
import { type Database, openDatabase } from '../database/database';
import { defaultDatabase, timeclockDatabase, veventsDatabases } from '../database/names';
import { readSalon } from '../salons';
import { absenceReport } from './absences';
import { withFirstEnds } from './clocks';
import { absencesTable, workedTimeTable } from './tables';
import { workedTimeReport } from './workedTime';

const businessId = 'salon';
const zone = 'Europe/Paris';
const at = (text: string) => DateTime.fromSQL(text, { zone }).toMillis();
let folder: string;
let database: Database;

const clock = (calendar: string, start: string, end?: string) => ({
  calendar,
  start: at(start),
  ...(end && { end: at(end) }),
});
const absence = (day: string, code: string, more: object = {}) => ({
  s: `${day} 00:00`,
  d: 1440,
  abs: { code, duration: 1 },
  ...more,
});

beforeAll(async () => {
  // A Tuesday
  vi.useFakeTimers({ now: at('2026-03-31 15:00'), toFake: ['Date'] });
  folder = await mkdtemp(join(tmpdir(), 'brivane-staff-'));
  database = await openDatabase(folder);
  const children = {
    lea: { name: 'Léa', sort: 1 },
    max: { name: 'Max', sort: 2 },
    new: { name: 'Nina', sort: 3 },
    hidden: { name: 'Hugo', appHidden: true },
    gone: { name: 'Gil', deletedAt: 1 },
  };
  await database.update(defaultDatabase, '', {
    [`businesses/${businessId}`]: {
      timeZone: zone,
      openingHours: 'Mo-Su 10:00-12:00',
      formerOpeningHours: { '2026-03-30': 'Mo-Fr 09:00-19:00' },
      openingHoursExceptions: { holiday: { from: '2026-03-27' } },
      calendars: { staff: { system: 'people', children } },
    },
    'absence_reasons/FR_NO_WORK': { is_no_work: true, category_id: 'FR_GROUP_NO_WORK' },
    'calendar_recurring_vevents/lea/lunch': {
      duration: 60,
      abs: { code: 'FR_NO_WORK', duration: 0.5 },
      rrule: { freq: 'DAILY', dtStart: '2026-01-01 12:00' },
    },
    // Leave that is still to come, from the noon of 28 December to that of 2 February.
    'calendar_recurring_vevents/new/leave': {
      duration: 1440,
      abs: { code: 'FR_PAID_LEAVE', duration: 1 },
      rrule: { freq: 'DAILY', dtStart: '2026-12-29 00:00', until: '2027-02-01 00:00' },
    },
  });
  await database.update(timeclockDatabase, '', {
    [`timeclock_codes/${businessId}`]: {
      lea: { code: '1204', createdAt: at('2026-01-05 08:00') },
      max: { code: '1293', createdAt: at('2026-03-25 08:00') },
      new: { code: '1382', createdAt: at('2026-04-01 08:00') },
    },
    [`timeclocks_businesses/${businessId}`]: {
      a: clock('lea', '2026-03-30 09:00', '2026-03-30 12:00'),
      b: clock('lea', '2026-03-30 13:00', '2026-03-30 18:30'),
      deleted: { ...clock('lea', '2026-03-30 19:00', '2026-03-30 23:00'), deletedAt: 1 },
      // Ids don't follow the time: a correction adds clocks of past days.
      '-removed': { ...clock('max', '2025-12-01 09:00', '2025-12-01 12:00'), deletedAt: 1 },
      forgotten: clock('lea', '2026-03-26 09:00'),
      late: clock('max', '2026-03-30 22:00', '2026-03-31 01:30'),
      early: clock('max', '2026-03-31 09:00'),
      again: clock('max', '2026-03-31 14:00'),
      // What another program has left there harms no report.
      odd: { calendar: 'gone', start: at('2026-03-31 14:00'), end: { at: 1 } },
      odder: { calendar: 'new', start: { at: 1 } },
    },
    'calendar_attendances/max/short': { start: '2026-03-31 10:00', duration: 240 },
    'calendar_recurring_attendances/max/weekly': {
      duration: 480,
      rrule: { freq: 'WEEKLY', dtStart: '2026-03-03 09:00' },
    },
  });
  const halfLeave = { s: '2026-12-28 14:00', d: 240, abs: { code: 'FR_PAID_LEAVE', duration: 0.5 } };
  for (const [calendarId, vevents] of Object.entries({
    new: { first: halfLeave, last: { ...halfLeave, s: '2027-02-02 09:00' } },
    lea: {
      visit: { s: '2026-03-10 10:00', d: 60, cu: { id: 'anna' } },
      ill: absence('2026-03-30', 'FR_SICK_LEAVE', {
        s: '2026-02-26 14:00',
        abs: { code: 'FR_SICK_LEAVE', duration: 0.5 },
      }),
      ill2: absence('2026-02-27', 'FR_SICK_LEAVE'),
      undone: absence('2026-02-25', 'FR_SICK_LEAVE', { dat: 1 }),
    },
    max: Object.fromEntries(
      ['2026-02-27', '2026-02-28', '2026-03-01', '2026-03-03'].map((day) => [day, absence(day, 'FR_PAID_LEAVE')]),
    ),
  })) {
    const path = `calendar_vevents/${calendarId}`;
    await database.write(veventsDatabases[getCalendarsShardIndex(path) - 1] ?? '', path, vevents);
  }
});
afterAll(async () => {
  vi.useRealTimers();
  await database.close();
  await rm(folder, { recursive: true });
});

const report = (from: string, to: string, isDetailed = true) =>
  workedTimeReport(database, businessId, { from: at(from), to: at(`${to} 23:59:59`), isDetailed });

test('a day tells what everybody has clocked and was to work', async () => {
  const week = await report('2026-03-30', '2026-04-05');
  expect(Object.keys(week).map(Number)).toEqual(
    Array.from({ length: 7 }, (_, days) => at('2026-03-30') + days * 86_400_000),
  );
  const monday = week[at('2026-03-30')];
  expect(Object.keys(monday ?? {})).toEqual(['lea', 'max', 'new']);
  expect(monday?.['lea']).toEqual({
    start: at('2026-03-30 09:00'),
    end: at('2026-03-30 18:30'),
    breakDuration: 60,
    workingHours: 510,
    // Ten hours without the lunch
    estimation: 540,
    difference: -30,
    details: {
      a: [at('2026-03-30 09:00'), at('2026-03-30 12:00')],
      b: [at('2026-03-30 13:00'), at('2026-03-30 18:30')],
    },
  });
  // Night work belongs to the day on which it began.
  expect(monday?.['max']).toMatchObject({ workingHours: 210, end: at('2026-03-31 01:30') });
  // Of two clocks without an end the later one runs; hours for the day alone replace weekly ones.
  const { end, ...tuesday } = week[at('2026-03-31')]?.['max'] ?? {};
  expect(end).toBeUndefined();
  expect(tuesday).toMatchObject({ workingHours: 60, breakDuration: 0, estimation: 240 });
  expect(week[at('2026-03-31')]?.['new']).toEqual({ breakDuration: 0, workingHours: 0, difference: 0, details: {} });
  // Tomorrow nobody is late.
  expect(week[at('2026-04-01')]?.['lea']).not.toHaveProperty('estimation');
});

test('a clock-out that was forgotten counts no time, and a month is the sum of its days', async () => {
  const thursday = (await report('2026-03-26', '2026-03-26'))[at('2026-03-26')]?.['lea'];
  expect(thursday).toMatchObject({
    workingHours: 0,
    estimation: 540,
    details: { forgotten: [at('2026-03-26 09:00'), 0] },
  });
  expect(thursday).not.toHaveProperty('end');
  const month = await report('2026-03-01', '2026-03-31', false);
  // Since today the salon opens for two hours, one of which is her lunch.
  const ofLea = 20 * 540 + 60;
  // From the 25th on: three days of ten hours, one of which is a holiday, and today's four.
  expect(month).toEqual({
    [at('2026-03-01')]: expect.objectContaining({
      lea: expect.objectContaining({ workingHours: 510, estimation: ofLea, details: {} }),
      max: expect.objectContaining({ workingHours: 270, estimation: 3 * 600 + 240, difference: 270 - 2040 }),
    }),
  });
});

test('days that follow each other are one absence, which ends with the month and goes on in the next', async () => {
  const absences = async (from: string, to: string) => {
    const period = { from: at(from), to: at(`${to} 23:59:59`) };
    const day = (time: number | string = '') => DateTime.fromMillis(Number(time), { zone }).toISODate();
    return Object.entries(await absenceReport(database, businessId, period)).flatMap(([month, ofMonth]) =>
      Object.entries(ofMonth).flatMap(([calendarId, items]) =>
        items.map(({ reason, startTimestamp: start, endTimestamp: end, duration }) =>
          [day(month), calendarId, reason, day(start), end && day(end), duration].join(' '),
        ),
      ),
    );
  };
  const february = [
    '2026-02-01 lea FR_SICK_LEAVE 2026-02-26 2026-02-27 1.5',
    '2026-02-01 max FR_PAID_LEAVE 2026-02-27 2026-02-28 2',
  ];
  const march = ['2026-03-01 max FR_PAID_LEAVE 2026-03-01  1', '2026-03-01 max FR_PAID_LEAVE 2026-03-03  1'];
  const december = ['2026-12-01 new FR_PAID_LEAVE 2026-12-28 2026-12-31 3.5'];
  const january = ['2027-01-01 new FR_PAID_LEAVE 2027-01-01 2027-01-31 31'];
  const nextFebruary = ['2027-02-01 new FR_PAID_LEAVE 2027-02-01 2027-02-02 1.5'];
  expect(await absences('2026-02-01', '2026-02-28')).toEqual(february);
  expect(await absences('2026-03-01', '2026-03-31')).toEqual(march);
  expect(await absences('2026-12-01', '2026-12-31')).toEqual(december);
  expect(await absences('2027-01-01', '2027-01-31')).toEqual(january);
  expect(await absences('2026-01-01', '2026-12-31')).toEqual([...february, ...march, ...december]);
  expect(await absences('2027-01-01', '2027-12-31')).toEqual([...january, ...nextFebruary]);
});

test('both reports become tables in the language of the salon', async () => {
  const salon = readSalon(database, businessId);
  const about = { calendars: { lea: { name: 'Léa' }, max: { name: 'Max' } }, firstDay: '2026-03-30' };
  const day = { data: { ...(await report('2026-03-30', '2026-03-30')) }, period: 'byDay', ...about } as const;
  const { name, columns, rows } = await workedTimeTable(day, salon);
  expect([name, columns[4]?.title, rows[0]]).toEqual([
    'Pointages 2026-03-30',
    'Pause',
    ['2026-03-30', 'Léa', '09:00', '18:30', '01:00', '08:30', '09:00', '-00:30'],
  ]);
  const names = (['byWeek', 'byMonth', 'byYear'] as const).map(async (period) => {
    const table = await workedTimeTable({ ...day, period }, salon);
    return table.name;
  });
  expect(await Promise.all(names)).toEqual([
    'Pointages 2026-03-30 – 2026-04-05',
    'Pointages 2026-03',
    'Pointages 2026',
  ]);
  const month = { from: at('2026-02-01'), to: at('2026-02-28') };
  const absences = {
    data: { ...(await absenceReport(database, businessId, month)) },
    period: 'byMonth',
    ...about,
  } as const;
  const reasons = { FR_SICK_LEAVE: { text: 'veventForm.absence.sickLeave' } };
  expect(await absencesTable(absences, reasons, salon)).toMatchObject({
    name: 'Absences 2026-03',
    rows: [
      ['Léa', '26/02/2026 - 27/02/2026', 1.5, 'Arrêts maladie'],
      ['Max', '27/02/2026 - 28/02/2026', 2, ''],
    ],
  });
});

test('of two ends that were typed for one clock the earlier stays, and a correction in any case', async () => {
  const place = `timeclocks_businesses/${businessId}/lunch`;
  const typed = (time: string) => ({ end: at(`2026-03-31 ${time}`), updatedAt: at(`2026-03-31 ${time}`) });
  const corrected = (time: string) => ({ ...typed(time), start: at('2026-03-31 08:45'), updatedAt: at('2026-04-01') });
  const cases: [stored: object, written: object, isTaken: boolean][] = [
    [{}, typed('12:00'), true],
    [typed('12:00'), typed('13:00'), false],
    [typed('13:00'), typed('12:00'), true],
    [corrected('12:30'), typed('12:00'), false],
    [typed('12:00'), corrected('13:00'), true],
    [typed('12:00'), { deletedAt: 1, updatedAt: 1 }, true],
  ];
  for (const [stored, written, isTaken] of cases) {
    await database.write(timeclockDatabase, place, { ...clock('lea', '2026-03-31 09:00'), ...stored });
    const writes = Object.entries(written).map(([field, value]) => [[...place.split('/'), field], value] as const);
    expect(withFirstEnds(database, timeclockDatabase, writes)).toEqual(isTaken ? writes : []);
  }
  await database.write(timeclockDatabase, place, null);
});
