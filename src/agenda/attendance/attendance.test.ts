import { expect, test } from 'vitest';
import { createVevent, deleteVevent, updateVevent } from '../../calendar/actions';
import { RRULE_UPDATE_FUTURE, RRULE_UPDATE_INSTANCE } from '../../calendar/requests';
import { type EditedAttendance, hoursErrorOf, openedAttendance, withType } from './attendanceHours';
import { attendanceRequest, hasScope } from './attendanceRequest';

const opening = [
  [540, 720],
  [840, 1140],
] as const;
const custom = (...hours: number[][]): EditedAttendance => ({ type: 'CUSTOM', hours });

test('an attendance opens with what is stored, else with the hours of the salon', () => {
  const opened = (stored: Parameters<typeof openedAttendance>[0]['stored'], isDayOff = false) =>
    openedAttendance({ stored, isDayOff, openingHours: opening });
  expect(opened([])).toEqual({ type: 'BUSINESS_OPENED_HOURS', hours: [[540, 1140]] });
  expect(openedAttendance({ stored: [], openingHours: [] }).hours).toEqual([[540, 1020]]);
  const afternoon = { startTime: 840, duration: 300 };
  expect(opened([afternoon])).toEqual(custom([840, 1140]));
  expect(opened([afternoon, { rrule: { dtStart: '2026-03-03 09:00' }, duration: 180 }])).toEqual({
    type: 'BUSINESS_OPENED_HOURS',
    hours: opening,
  });
  const dayOff = opened([{ startTime: 540, duration: 0 }], true);
  expect(dayOff.type).toBe('DAY_OFF');
  expect(withType(dayOff, 'CUSTOM', opening)).toEqual(custom([540, 720], [840, 1140]));
  expect(withType(custom([600, 660]), 'BUSINESS_OPENED_HOURS', opening).hours).toEqual([[600, 660]]);
});

test('only hours of their own are checked', () => {
  expect(hoursErrorOf(custom([600, 600]))).toBe('INVALID_RANGE_ERROR');
  expect(hoursErrorOf(custom([600, 960], [900, 1000]))).toBe('OVERLAPPING_RANGES_ERROR');
  expect(hoursErrorOf({ type: 'DAY_OFF', hours: [[600, 600]] })).toBeNull();
});

const item = { calendarId: 'lea' };
const day = '2026-03-10';
const opened = custom([540, 1140]);
const request = (attendance: EditedAttendance, more: object = {}) =>
  attendanceRequest({ item: { ...item, ...more }, day, opened, attendance, scope: RRULE_UPDATE_INSTANCE });

test('each range becomes a step, whose pause before it counts', () => {
  const weekly = attendanceRequest({
    item,
    day,
    opened,
    attendance: custom([840, 1080], [540, 720]),
    scope: RRULE_UPDATE_FUTURE,
  });
  expect(weekly).toEqual({
    type: createVevent.type,
    payload: {
      isAttendance: true,
      isUsingOpeningHours: false,
      vevent: {
        start: '2026-03-10 09:00',
        steps: [
          { duration: 180, calendars: ['lea'] },
          { duration: 240, calendars: ['lea'], offset: 120 },
        ],
        rrule: { freq: 'WEEKLY', interval: 1 },
        attendanceIsDayOff: false,
      },
    },
  });
  expect(request({ type: 'DAY_OFF', hours: [[540, 1140]] })).toMatchObject({
    payload: { vevent: { steps: [{ duration: 0, calendars: ['lea'] }], rrule: null, attendanceIsDayOff: true } },
  });
});

test('a stored attendance is changed in place, and goes when the hours of the salon count again', () => {
  const stored = { id: 'a', sequence: ['a', 'b'] };
  const salonHours: EditedAttendance = { type: 'BUSINESS_OPENED_HOURS', hours: [] };
  expect(request(custom([600, 960]), stored)).toMatchObject({
    type: updateVevent.type,
    payload: {
      veventId: 'a',
      initialSequence: ['a', 'b'],
      vevent: { steps: [{ id: 'a', duration: 360 }], rrule: null },
    },
  });
  const dayOff = openedAttendance({ stored: [{ startTime: 780, duration: 0 }], isDayOff: true, openingHours: opening });
  const worksAfterAll = { day, opened: dayOff, attendance: custom([540, 1020]), scope: RRULE_UPDATE_INSTANCE };
  expect(attendanceRequest({ item: { ...item, id: 'a', sequence: ['a'] }, ...worksAfterAll })).toMatchObject({
    payload: { loaded: { start: '2026-03-10 13:00' }, vevent: { start: '2026-03-10 09:00' } },
  });
  expect(request(salonHours, stored)).toEqual({
    type: deleteVevent.type,
    payload: { veventId: 'a', initialSequence: ['a', 'b'], isAttendance: true, isUsingOpeningHours: true },
  });
  expect(request(salonHours)).toBeUndefined();

  const occurrence = { ...stored, occurence: '2026-03-10 09:00' };
  expect(request(salonHours, occurrence)).toMatchObject({
    payload: { rruleUpdateType: RRULE_UPDATE_INSTANCE, initialOccurence: '2026-03-10 09:00' },
  });
  expect([stored, occurrence].map((of) => hasScope({ item: of, attendance: salonHours }))).toEqual([false, true]);
});
