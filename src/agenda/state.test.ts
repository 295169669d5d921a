import { DateTime, Settings } from 'luxon';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../core/business/actions';
import type { LoadedBusiness } from '../core/business/records';
import { currentBusinessChanged, currentDayHasChanged, userNavigatedToModuleTab } from '../core/globalUI/state';
import type { Action } from '../core/store/action';
import { stateAfter } from '../shell/store.fake';
import {
  calendarNavBackwards,
  calendarNavForward,
  calendarNavToDate,
  calendarPeriodTypeChanged,
  calendarsVisibilityChanged,
  calendarTimeIntervalChanged,
} from './actions';
import { PERIOD_TYPE_DAY, PERIOD_TYPE_WEEK } from './period';
import { getColumns, getIntervalDescription, getPeriodDescription, getTimeStart, nextCalendarIds } from './selectors';
import { calendarUI } from './state';

vi.mock('../core/environment', () => ({ env: {} }));

// A Friday
beforeEach(() => {
  Settings.defaultZone = 'Europe/Paris';
  vi.useFakeTimers({ now: DateTime.fromISO('2024-05-10T10:00').toJSDate() });
});
afterEach(() => {
  vi.useRealTimers();
  Settings.defaultZone = 'system';
});

const salon: LoadedBusiness = {
  timeZone: 'Europe/Paris',
  openingHours: 'Mo-Fr 09:05-12:00 14:00-19:00; Sa 10:00-12:00; Su',
  calendars: {
    rooms: { sort: 2, system: 'resources', children: { cabin: {} } },
    staff: { sort: 1, system: 'people', children: { max: { sort: 2 }, lea: { sort: 1 } } },
  },
};

const opened = (changes: Partial<LoadedBusiness> = {}) => [
  currentBusinessChanged({ businessId: 'salon' }),
  businessHasLoaded({ id: 'salon', business: { ...salon, ...changes } }),
];

const shown = (...actions: readonly Action[]) => getPeriodDescription(stateAfter(...actions)).refs;
const week = calendarPeriodTypeChanged({ periodType: PERIOD_TYPE_WEEK, calendarIds: ['lea'] });

describe('the shown period', () => {
  const openSunday = { openingHoursExceptions: { fair: { from: '2024-05-12', hours: 'Su 10:00-18:00' } } };
  const closedWeek = { openingHoursExceptions: { holidays: { from: '2024-05-13', to: '2024-05-19' } } };

  it.each<[string, readonly Action[], string[]]>([
    ['goes on from Friday to Saturday', [...opened(), calendarNavForward()], ['2024-05-11']],
    [
      'skips a Sunday that is named without hours',
      [...opened(), calendarNavForward(), calendarNavForward()],
      ['2024-05-13'],
    ],
    [
      'stops at a Sunday that is opened',
      [...opened(openSunday), calendarNavForward(), calendarNavForward()],
      ['2024-05-12'],
    ],
    [
      'skips days that an exception closes',
      [...opened(closedWeek), calendarNavForward(), calendarNavForward()],
      ['2024-05-20'],
    ],
    [
      'skips a day that an exception names without hours',
      [
        ...opened({ openingHoursExceptions: { fair: { from: '2024-05-11', hours: 'Su 10:00-18:00;Sa' } } }),
        calendarNavForward(),
      ],
      ['2024-05-13'],
    ],
    ['goes back', [...opened(), calendarNavToDate('2024-05-13'), calendarNavBackwards()], ['2024-05-11']],
    ['can be a closed day', [...opened(), calendarNavToDate('2024-05-12')], ['2024-05-12']],
    [
      'takes one step when the salon never opens',
      [...opened({ openingHours: 'closed' }), calendarNavForward()],
      ['2024-05-11'],
    ],
    [
      'as a week has the open days',
      [...opened(), week],
      ['2024-05-06', '2024-05-07', '2024-05-08', '2024-05-09', '2024-05-10', '2024-05-11'],
    ],
    [
      'of a Sunday is the coming week with its own exceptions',
      [
        ...opened({ openingHoursExceptions: { bridge: { from: '2024-05-14', to: '2024-05-18' } } }),
        calendarNavToDate('2024-05-12'),
        week,
      ],
      ['2024-05-13'],
    ],
    [
      'has a day that is opened in the middle of holidays',
      [
        ...opened({
          openingHoursExceptions: {
            holidays: { from: '2024-05-06', to: '2024-05-10' },
            reopened: { from: '2024-05-08', hours: 'We 10:00-18:00' },
          },
        }),
        week,
      ],
      ['2024-05-08', '2024-05-11'],
    ],
    [
      'is today again after a week',
      [...opened(), week, calendarPeriodTypeChanged({ periodType: PERIOD_TYPE_DAY, calendarIds: ['lea'] })],
      ['2024-05-10'],
    ],
    [
      'is the first open day of another week',
      [
        ...opened(),
        week,
        calendarNavBackwards(),
        calendarPeriodTypeChanged({ periodType: PERIOD_TYPE_DAY, calendarIds: ['lea'] }),
      ],
      ['2024-04-29'],
    ],
  ])('%s', (_, actions, days) => {
    expect(shown(...actions)).toEqual(days);
  });

  it('stays when the salon changes, unless another module covers it', () => {
    const elsewhere = [...opened(), calendarNavToDate('2024-06-03')];
    expect(shown(...elsewhere, ...opened())).toEqual(['2024-06-03']);
    expect(shown(...elsewhere, userNavigatedToModuleTab({ tab: 'ADMIN_MENU' }), ...opened())).toEqual(['2024-05-10']);
  });

  it('goes on at midnight when it was today', () => {
    const laterDay = (...actions: readonly Action[]) => {
      vi.setSystemTime(DateTime.fromISO('2024-05-10T23:59').toJSDate());
      const before = stateAfter(...actions);
      vi.setSystemTime(DateTime.fromISO('2024-05-11T00:00').toJSDate());
      return calendarUI(before.calendarUI, currentDayHasChanged()).ref;
    };
    expect(laterDay(...opened())).toBe('2024-05-11');
    expect(laterDay(...opened(), calendarNavToDate('2024-06-03'))).toBe('2024-06-03');
  });
});

it('columns stand in the order of the calendars, whatever the order in which they were shown', () => {
  const show = calendarsVisibilityChanged({ calendarIds: ['cabin', 'max', 'lea'], visible: true, exclusive: true });
  const columns = (...actions: readonly Action[]) =>
    getColumns(stateAfter(...opened(), show, ...actions)).map(({ calendarId }) => calendarId);
  expect(columns()).toEqual(['lea', 'max', 'cabin']);
  expect(columns(calendarsVisibilityChanged({ calendarId: 'max' }))).toEqual(['lea', 'cabin']);
  const hidden = ['lea', 'max', 'cabin'].map((calendarId) => calendarsVisibilityChanged({ calendarId }));
  expect(columns(...hidden)).toEqual(['cabin']);
  const gone = { rooms: { children: { cabin: { appHidden: true } } }, staff: salon.calendars?.['staff'] ?? {} };
  expect(columns(...hidden, ...opened({ calendars: gone }))).toEqual(['lea']);
  expect(nextCalendarIds(stateAfter(...opened()))).toEqual(['lea']);
});

it.each([
  [15, 540, 4],
  [60, 540, 1],
  [45, 510, 1],
  [120, 540, 2],
])('with %i minutes a row the hours begin at minute %i, and every %ith line is stronger', (interval, start, every) => {
  const state = stateAfter(...opened(), calendarTimeIntervalChanged({ interval }));
  expect(getTimeStart(state)).toBe(start);
  const strong = getIntervalDescription(state).flatMap(({ isMajor }, index) => (isMajor ? [index] : []));
  expect(strong.slice(0, 2)).toEqual([0, every]);
});

it('the day that is shown may begin at midnight, also when the salon never opens', () => {
  const settings = { appOpeningHours: { from: 0, to: 1200 } };
  for (const openingHours of [salon.openingHours, '']) {
    expect(stateAfter(...opened({ openingHours, settings })).calendarUI).toMatchObject({ timeStart: 0, timeEnd: 1200 });
  }
});

it('an interval of none reads as 15 minutes, an impossible one is refused', () => {
  expect(stateAfter(calendarTimeIntervalChanged({ interval: 0 })).calendarUI.timeInterval).toBe(15);
  expect(() => stateAfter(calendarTimeIntervalChanged({ interval: 1441 }))).toThrow('Invalid interval');
});
