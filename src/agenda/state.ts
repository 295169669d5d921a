import { DateTime } from 'luxon';
import { localSettingsHaveLoaded } from '../auth/state';
import { passedDaysHaveLoaded } from '../calendar/actions';
import { DAYS, openSpan, parseOpeningHours } from '../calendar/openingHours';
import { businessHasLoaded } from '../core/business/actions';
import type { LoadedBusiness } from '../core/business/records';
import { currentDayHasChanged, userNavigatedToModuleTab } from '../core/globalUI/state';
import { reducer } from '../core/store/reducer';
import { FALLBACK_TIME_ZONE, formatDate } from '../helpers/dates';
import { keepEqual } from '../helpers/keepEqual';
import { bySortThenName, compareTexts } from '../helpers/ordering';
import {
  calendarLoadingRefHasBeenSet,
  calendarPeriodTypeChanged,
  calendarsVisibilityChanged,
  calendarTimeIntervalChanged,
  NAV_INTENT_DATE,
  NAV_INTENT_FUTURE,
  navInCalendar,
  userToggledWeekCalendarMode,
} from './actions';
import { type AgendaPeriodType, anchor, neighbour, type OpenDays, PERIOD_TYPE_DAY } from './period';

export const DEFAULT_INTERVAL = 15;

/** What the agenda shows. Days are texts, "2026-05-10"; times are minutes after midnight. */
export interface CalendarUI extends OpenDays {
  readonly periodType: AgendaPeriodType;
  /** The day that the shown period contains. */
  readonly ref: string;
  readonly today: string;
  /** False until the salon's record has come, which tells what day it is there. */
  readonly isOpened: boolean;
  /** Another module covers the agenda. */
  readonly isCovered: boolean;
  readonly timeStart: number;
  readonly timeEnd: number;
  readonly timeInterval: number;
  /** In the order in which they were made visible. */
  readonly visibleCalendars: readonly string[];
  /** The first day that is followed live. */
  readonly loadingRef: string | null;
  /** Days before it that have been fetched. */
  readonly loadedDays: readonly string[];
  /** The week shows several calendars side by side. */
  readonly useMultiCalendarWeekMode: boolean;
}

const todayIn = (zone?: string | null): string =>
  formatDate(DateTime.now().setZone(zone || FALLBACK_TIME_ZONE), 'isoDay');

const initialState = (): CalendarUI => ({
  periodType: PERIOD_TYPE_DAY,
  ref: formatDate(DateTime.now(), 'isoDay'),
  today: formatDate(DateTime.now(), 'isoDay'),
  isOpened: false,
  isCovered: false,
  visibleDays: DAYS,
  openingHoursExceptions: [],
  timeStart: 540,
  timeEnd: 1200,
  timeInterval: DEFAULT_INTERVAL,
  visibleCalendars: [],
  loadingRef: null,
  loadedDays: [],
  useMultiCalendarWeekMode: false,
});

/** The hours and days that the agenda shows of a salon; without opening hours they stay as they were. */
function openingOf({ openingHours, openingHoursExceptions = {}, settings }: LoadedBusiness): Partial<CalendarUI> {
  const hours = parseOpeningHours(openingHours);
  const { from, to } = { ...openSpan(hours), ...settings?.appOpeningHours };
  return {
    // The newest first, as everywhere: a day can be open in the middle of holidays.
    openingHoursExceptions: Object.values(openingHoursExceptions)
      .sort((one, other) => compareTexts(one.from, other.from))
      .reverse()
      .map(({ from, to, hours: text }) => ({ from, to, hours: parseOpeningHours(text) })),
    ...(hours && { visibleDays: DAYS.filter((day) => hours[day]?.length) }),
    ...(from !== undefined && { timeStart: from }),
    ...(to !== undefined && { timeEnd: to }),
  };
}

/** The calendars that go on being shown; when none can, the first that is there. */
function keptCalendars(visible: readonly string[], { calendars = {} }: LoadedBusiness): readonly string[] {
  const all = Object.values(calendars)
    .sort(bySortThenName)
    .flatMap(({ children = {} }) => Object.entries(children).sort(([, a], [, b]) => bySortThenName(a, b)));
  const gone = new Set(all.filter(([, { deletedAt, appHidden }]) => deletedAt || appHidden).map(([id]) => id));
  const kept = visible.filter((id) => !gone.has(id));
  if (kept.length === visible.length) return visible;
  const first = all.find(([id]) => !gone.has(id))?.[0];
  return kept.length > 0 || !first ? kept : [first];
}

interface Visibility {
  readonly calendarId?: string | null;
  readonly calendarIds?: readonly string[];
  readonly visible?: boolean;
  readonly exclusive?: boolean;
}

/** Hiding the last calendar is refused. */
function changedVisibility(current: readonly string[], change: Visibility): readonly string[] {
  const { calendarId, calendarIds = [], visible, exclusive } = change;
  const ids = calendarId ? [calendarId] : calendarIds;
  if (exclusive && !visible) return current;
  const others = exclusive ? [] : current.filter((id) => visible || !ids.includes(id));
  const changed = visible ? [...new Set([...others, ...ids])] : others;
  return changed.length > 0 ? changed : current;
}

const only = (current: readonly string[], calendars: Visibility): readonly string[] =>
  changedVisibility(current, { ...calendars, visible: true, exclusive: true });

export const calendarUI = reducer<CalendarUI>(initialState(), (slice) =>
  slice
    .on(localSettingsHaveLoaded, (state, { intervals, hasWeekCalendarMode }) => ({
      ...state,
      timeInterval: intervals || state.timeInterval,
      useMultiCalendarWeekMode: Boolean(hasWeekCalendarMode),
    }))
    .on(businessHasLoaded, (state, { business, isCurrent }) => {
      if (isCurrent === false) return state;
      const today = todayIn(business.timeZone);
      return keepEqual(state, {
        ...state,
        ...openingOf(business),
        visibleCalendars: keptCalendars(state.visibleCalendars, business),
        today,
        isOpened: true,
        // The day on the screen stays while somebody works with it.
        ref: state.isOpened && !state.isCovered ? state.ref : today,
      });
    })
    .on(userNavigatedToModuleTab, (state, { tab }) => ({ ...state, isCovered: tab !== 'CALENDAR' }))
    .on(currentDayHasChanged, (state) => {
      const today = formatDate(DateTime.now(), 'isoDay');
      return { ...state, today, ref: state.ref === state.today ? today : state.ref };
    })
    .on(calendarPeriodTypeChanged, (state, { periodType, ...calendars }) =>
      periodType === state.periodType
        ? state
        : {
            ...state,
            periodType,
            ref: anchor(state.ref, periodType, state.today, state),
            visibleCalendars: only(state.visibleCalendars, calendars),
          },
    )
    .on(calendarsVisibilityChanged, (state, change) =>
      keepEqual(state, { ...state, visibleCalendars: changedVisibility(state.visibleCalendars, change) }),
    )
    .on(navInCalendar, (state, navigation) => ({
      ...state,
      ref:
        navigation.intent === NAV_INTENT_DATE
          ? navigation.date
          : neighbour(state.ref, state.periodType, navigation.intent === NAV_INTENT_FUTURE ? 1 : -1, state),
    }))
    .on(calendarTimeIntervalChanged, (state, { interval }) => {
      if (!(interval >= 0 && interval <= 1440)) throw new Error('Invalid interval');
      return { ...state, timeInterval: Math.trunc(interval) || DEFAULT_INTERVAL };
    })
    .on(calendarLoadingRefHasBeenSet, (state, { ref }) => ({ ...state, loadingRef: ref }))
    .on(passedDaysHaveLoaded, (state, { period }) => ({
      ...state,
      loadedDays: [...new Set([...state.loadedDays, ...period])],
    }))
    .on(userToggledWeekCalendarMode, (state, calendars) => ({
      ...state,
      useMultiCalendarWeekMode: !state.useMultiCalendarWeekMode,
      visibleCalendars: only(state.visibleCalendars, calendars),
    })),
);
