import { Settings } from 'luxon';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  attendanceAddedOrUpdated,
  recurringAttendanceAddedOrUpdated,
  veventAddedOrUpdated,
} from '../../calendar/actions';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged, routeHasChanged } from '../../core/globalUI/state';
import { startStore, stateAfter } from '../../shell/store.fake';
import { calendarPeriodTypeChanged, userToggledWeekCalendarMode } from '../actions';
import { PERIOD_TYPE_WEEK } from '../period';
import { attendancesMenuSideEffects } from './menuSideEffects';
import { getIsDisplayingAttendancesMenu, toggleAttendancesMenu } from './menuState';
import { getEstimatedWorkingTimeByPeople } from './workingTime';

vi.mock('../../core/environment', () => ({ env: {} }));

beforeEach(() => {
  // A Tuesday
  vi.useFakeTimers({ now: new Date('2026-03-10T08:00:00Z'), toFake: ['Date'] });
  Settings.defaultZone = 'Europe/Paris';
});
afterEach(() => {
  vi.useRealTimers();
  Settings.defaultZone = 'system';
});

const children = Object.fromEntries(['lea', 'max', 'zoe'].map((id) => [id, { name: id }]));
const opened = [
  currentBusinessChanged({ businessId: 'salon' }),
  businessHasLoaded({
    id: 'salon',
    business: {
      openingHours: 'Mo-We 09:00-12:00,14:00-18:00',
      // Yesterday, on a Monday, the salon was still closed.
      formerOpeningHours: { '2026-03-09': 'Tu-We 09:00-12:00' },
      calendars: { staff: { system: 'people', children } },
    },
  }),
];

test('who has hours of their own works these, all others those of the salon, both without absences', () => {
  const presence = { duration: 240, startTime: 600, start: '2026-03-10 10:00' };
  const absence = { start: '2026-03-10 09:00', duration: 60, abs: { code: 'FR_TRAINING' } };
  const actions = [
    ...opened,
    attendanceAddedOrUpdated({ calendarId: 'lea', attendanceId: 'a', attendance: presence }),
    veventAddedOrUpdated({ calendarId: 'lea', veventId: 'away', vevent: absence }),
    veventAddedOrUpdated({ calendarId: 'lea', veventId: 'visit', vevent: { ...absence, abs: null } }),
    veventAddedOrUpdated({ calendarId: 'max', veventId: 'ill', vevent: { ...absence, duration: 1440 } }),
    recurringAttendanceAddedOrUpdated({
      calendarId: 'zoe',
      attendanceId: 'r',
      attendance: { duration: 0, attendanceIsDayOff: true, rrule: { freq: 'WEEKLY', dtStart: '2026-03-03 09:00' } },
    }),
  ];
  const weekly = (attendanceId: string, from: string, fields: object) =>
    recurringAttendanceAddedOrUpdated({
      calendarId: 'lea',
      attendanceId,
      attendance: { sequence: 'old', rrule: { freq: 'WEEKLY', dtStart: from }, ...fields },
    });
  const minutes = (state: ReturnType<typeof stateAfter>) => getEstimatedWorkingTimeByPeople(state).toObject();
  expect(minutes(stateAfter(...actions))).toEqual({ lea: 180, max: 0, zoe: 0 });
  const week = calendarPeriodTypeChanged({ periodType: PERIOD_TYPE_WEEK, calendarIds: ['lea'] });
  expect(minutes(stateAfter(...actions, week))).toEqual({ lea: 180 + 420, max: 420, zoe: 420 });

  // Hours for the day alone replace weekly ones; of these, those that began later count, with all their ranges.
  const old = [weekly('a', '2026-02-24 08:00', { duration: 600 }), weekly('b', '2026-02-25 08:00', { duration: 600 })];
  const later = ['2026-03-04 09:00', '2026-03-04 14:00'].map((from, index) =>
    weekly(`new${index}`, from, { duration: 120, sequence: 'new0,new1' }),
  );
  expect(minutes(stateAfter(...actions, ...old))['lea']).toBe(180);
  expect(minutes(stateAfter(...actions, ...old, week))['lea']).toBe(180 + 600);
  expect(minutes(stateAfter(...actions, ...later, ...old, week))['lea']).toBe(180 + 240);
});

test('the menu of attendances closes with every change of screen, and for a week of several calendars', () => {
  const store = startStore(attendancesMenuSideEffects);
  const isOpen = () => getIsDisplayingAttendancesMenu(store.getState());
  for (const close of [
    () => toggleAttendancesMenu(),
    () => routeHasChanged(null),
    () => userToggledWeekCalendarMode(),
    () => calendarPeriodTypeChanged({ periodType: PERIOD_TYPE_WEEK }),
  ]) {
    store.dispatch(toggleAttendancesMenu());
    expect(isOpen()).toBe(true);
    store.dispatch(close());
    expect(isOpen()).toBe(false);
  }
  store.stop();
});
