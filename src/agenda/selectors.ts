import { createSelector } from '@reduxjs/toolkit';
import { type OrderedMap, Set } from 'immutable';
import type { DateTime } from 'luxon';
import { attendancesOfDay, bindingsOfDay, mergeConsecutiveSubsteps, veventsOfDay } from '../calendar/merging';
import { DAYS, parseOpeningHours, type WeekHours } from '../calendar/openingHours';
import type { BindingItem, VeventItem } from '../calendar/records';
import {
  calendarAttendancesSelector,
  calendarBindingsSelector,
  calendarRecurringAttendancesSelector,
  calendarRecurringBindingsSelector,
  calendarRecurringVeventsSelector,
  calendarVeventsSelector,
} from '../calendar/state';
import { UI } from '../components/theme/ui';
import {
  businessAllCalendars,
  businessCalendarsTree,
  type CalendarSet,
  type TypedCalendar,
} from '../core/business/calendars';
import { businessOpeningHours, currentBusiness } from '../core/business/selectors';
import { getLeftPanelWidth, screenSize } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { type CheckState, checkStateOf } from '../helpers/checkState';
import { parseDate } from '../helpers/dates';
import { getIsDisplayingAttendancesMenu } from './attendance/menuState';
import {
  describePeriod,
  neighbour,
  type OpenDays,
  PERIOD_TYPE_DAY,
  PERIOD_TYPE_WEEK,
  type PeriodDescription,
} from './period';
import { alignedStart, diffHours, intervalsOf, rowsOf } from './timeAxis';

const view = ({ calendarUI }: State) => calendarUI;

export const getPeriodType = (state: State) => view(state).periodType;
export const periodTypeIsDay = (state: State): boolean => getPeriodType(state) === PERIOD_TYPE_DAY;
export const periodTypeIsWeek = (state: State): boolean => getPeriodType(state) === PERIOD_TYPE_WEEK;
export const getVisibleCalendars = (state: State) => view(state).visibleCalendars;
export const getHasWeekCalendarMode = (state: State): boolean => view(state).useMultiCalendarWeekMode;
export const getIsMultiWeekMode = (state: State): boolean => periodTypeIsWeek(state) && getHasWeekCalendarMode(state);
export const getTimeInterval = (state: State): number => view(state).timeInterval;
export const getUsesBindings = (state: State): boolean => Boolean(currentBusiness(state)?.usesBindings);
/** With their hours parsed. */
export const currentBusinessOpeningHoursExceptions = (state: State) => view(state).openingHoursExceptions;

// The shown period and its neighbours

const openDays = createSelector(
  [(state: State) => view(state).visibleDays, currentBusinessOpeningHoursExceptions],
  (visibleDays, openingHoursExceptions): OpenDays => ({ visibleDays, openingHoursExceptions }),
);

const ref = (state: State): string => view(state).ref;

export const getPeriodDescription = createSelector([ref, getPeriodType, openDays], describePeriod);

const neighbourDescription = (direction: 1 | -1) =>
  createSelector([ref, getPeriodType, openDays], (day, type, open) =>
    describePeriod(neighbour(day, type, direction, open), type, open),
  );
/** Where swiping leads. */
export const getPrevPeriodDescription = neighbourDescription(-1);
export const getNextPeriodDescription = neighbourDescription(1);

/** The day or the week, as the agenda shows them, in which today lies. */
export const getCurrentPeriod = createSelector(
  [(state: State) => view(state).today, getPeriodType, openDays],
  describePeriod,
);

/** Whether the badges of the staff, which tell of now, belong beside what is shown. */
export const getShowsNow = createSelector(
  [getPeriodDescription, periodTypeIsDay, (state: State) => view(state).today],
  ({ days: [first], refs }, isDay, today) =>
    isDay ? refs.includes(today) : first?.hasSame(parseDate(today, 'isoDay'), 'week') === true,
);

/** The shown days that are not followed live. */
export const passedDays = createSelector(
  [getPeriodDescription, (state: State) => view(state).loadingRef],
  ({ refs }, loadingRef) => refs.filter((day) => loadingRef !== null && day < loadingRef),
);

/** Whether there is something to show for every shown day. */
export const getCurrentPeriodLoadingState = (state: State): boolean =>
  passedDays(state).every((day) => view(state).loadedDays.includes(day));

// Calendars

export interface ShownCalendar extends TypedCalendar {
  readonly selected?: true;
}

export interface ShownSet extends Omit<CalendarSet, 'children'> {
  readonly selected: CheckState;
  readonly children: OrderedMap<string, ShownCalendar>;
}

const visibleIds = createSelector([getVisibleCalendars], (ids) => Set(ids));

/** What the left panel offers to show and to hide. */
export const getCalendarsTree = createSelector(
  [businessCalendarsTree, visibleIds],
  (tree, visible): OrderedMap<string, ShownSet> =>
    tree.map((set) => ({
      ...set,
      selected: checkStateOf(set.children.keySeq().map((id) => visible.has(id))),
      children: set.children.map((calendar, id) => (visible.has(id) ? { ...calendar, selected: true } : calendar)),
    })),
);

const shownIds = createSelector([businessCalendarsTree], (tree): readonly string[] =>
  tree
    .valueSeq()
    .flatMap(({ children }) => children.keySeq())
    .toArray(),
);

/** In the order of the calendar tree, as the columns stand. */
export const getOrderedVisibleCalendars = createSelector([shownIds, visibleIds], (ids, visible): readonly string[] =>
  ids.filter((id) => visible.has(id)),
);

export const getVisibleCalendarsCount = (state: State): number => getOrderedVisibleCalendars(state).length;
export const getVisibleDaysSize = (state: State): number => getPeriodDescription(state).days.length;

const ofSystem = (system: 'people' | 'resources') =>
  createSelector([getCalendarsTree], (tree) => tree.find((set) => set.system === system)?.children ?? null);
export const getPeopleCalendars = ofSystem('people');
export const getVisiblePeopleCalendars = getPeopleCalendars;
export const getResourcesCalendars = ofSystem('resources');

export const getCalendarBelongsToPeopleCalendars = (state: State, { calendarId }: { calendarId: string }): boolean =>
  Boolean(getPeopleCalendars(state)?.has(calendarId));

/** False for a salon of one person, who needs no names above the columns. */
export const getUsesCalendars = createSelector(
  [businessAllCalendars],
  (calendars) => calendars.count(({ deletedAt, appHidden }) => !deletedAt && !appHidden) !== 1,
);

const remembered = ({ auth }: State) => auth.localSettings;

/** What to show when the view changes. */
export const nextCalendarId = createSelector([shownIds, remembered], (ids, { calendar }): string | undefined =>
  calendar && ids.includes(calendar) ? calendar : ids[0],
);
export const nextCalendarIds = createSelector([shownIds, remembered], (ids, { calendars }): readonly string[] => {
  const known = (calendars ?? []).filter((id) => ids.includes(id));
  return known.length > 0 ? known : ids.slice(0, 1);
});

export interface Column {
  readonly key: string;
  readonly day: DateTime;
  /** "2026-05-10" */
  readonly ref: string;
  readonly calendarId: string;
  readonly isFirstOfDay: boolean;
}

const columnsOf = ({ days, refs }: PeriodDescription, calendarIds: readonly string[]): readonly Column[] =>
  days.flatMap((day, index) =>
    calendarIds.map((calendarId, place) => ({
      key: `${refs[index]}_${calendarId}`,
      day,
      ref: refs[index] ?? '',
      calendarId,
      isFirstOfDay: place === 0,
    })),
  );

/** Day by day, in each the visible calendars. */
export const getColumns = createSelector([getPeriodDescription, getOrderedVisibleCalendars], columnsOf);
export const getPrevColumns = createSelector([getPrevPeriodDescription, getOrderedVisibleCalendars], columnsOf);
export const getNextColumns = createSelector([getNextPeriodDescription, getOrderedVisibleCalendars], columnsOf);

// What the columns hold. The same list comes again as long as nothing in it has changed

export interface Cell {
  readonly calendarId: string;
  /** "2026-05-10" */
  readonly day: string;
}

/** The visits and absences of a calendar on a day, in the order of time. */
export const veventsOfCell = (state: State, { calendarId, day }: Cell): readonly VeventItem[] =>
  veventsOfDay(
    { calendarId, day },
    calendarVeventsSelector(state).get(calendarId)?.get(day),
    calendarRecurringVeventsSelector(state).get(calendarId),
    state.lastCreatedVevents,
  );

/** As `veventsOfCell`, with the parts of a composite service joined as the agenda draws them. */
export const mergedVeventsOfCell = (state: State, cell: Cell): readonly VeventItem[] =>
  mergeConsecutiveSubsteps(veventsOfCell(state, cell));

export const bindingsOfCell = (state: State, { calendarId, day }: Cell): readonly BindingItem[] =>
  bindingsOfDay(
    { calendarId, day },
    calendarBindingsSelector(state).get(calendarId)?.get(day),
    calendarRecurringBindingsSelector(state).get(calendarId),
    state.lastCreatedBindings,
  );

/** The hours of somebody's own on a day; who has none works the opening hours. */
export const attendancesOfCell = (state: State, { calendarId, day }: Cell): readonly VeventItem[] =>
  attendancesOfDay(
    { calendarId, day },
    calendarAttendancesSelector(state).get(calendarId)?.get(day),
    calendarRecurringAttendancesSelector(state).get(calendarId),
  );

// Opening hours

const NO_HOURS: WeekHours = {};

export const getOpeningHours = createSelector(
  [businessOpeningHours],
  (text): WeekHours => parseOpeningHours(text) ?? NO_HOURS,
);

/** The closed ranges of each weekday. */
export const getClosedHours = createSelector([getOpeningHours], (hours) =>
  Object.fromEntries(DAYS.map((day) => [day, diffHours(hours[day])])),
);

// The time axis, and the size of the grid in points

export const getTimeStart = createSelector([(state: State) => view(state).timeStart, getTimeInterval], alignedStart);
export const getIntervals = createSelector(
  [getTimeStart, (state: State) => view(state).timeEnd, getTimeInterval],
  intervalsOf,
);
/** The end of the last row. */
export const getTimeEnd = createSelector(
  [getTimeStart, getIntervals],
  (start, { count, minor, major }) => start + count * (minor ?? major),
);
export const getIntervalDescription = createSelector([getTimeStart, getIntervals], rowsOf);

export const getCalendarWidth = (state: State): number => {
  const { showLeftPanel, leftPanelShouldFloat } = state.globalUI;
  const width = screenSize(state).width ?? 0;
  return showLeftPanel && !leftPanelShouldFloat ? width - getLeftPanelWidth(state) : width;
};

/** Below this width, the bar of the agenda has no room for its buttons: they stand in a row of their own. */
const NARROW_BELOW = 600;

export const getHasToolbarRow = (state: State): boolean => getCalendarWidth(state) < NARROW_BELOW;

export function getCalendarHeaderHeight(state: State): number {
  const hasNoNames = !getUsesCalendars(state) && periodTypeIsDay(state) && getVisibleCalendarsCount(state) === 0;
  const main = hasNoNames ? 0 : UI.calendarMainHeaderHeight;
  if (getIsDisplayingAttendancesMenu(state)) return main + UI.calendarAttendancesHeaderHeight;
  return getUsesBindings(state) || getIsMultiWeekMode(state) ? main + UI.calendarBindingsHeaderHeight : main;
}

export const getCalendarVisibleHeight = (state: State): number =>
  (screenSize(state).height ?? 0) -
  UI.toolbarHeight * (getHasToolbarRow(state) ? 2 : 1) -
  getCalendarHeaderHeight(state);

/** Whether all rows are high enough without scrolling. */
export const getFitCalendarToScreen = (state: State): boolean =>
  getCalendarVisibleHeight(state) / getIntervals(state).count >= UI.minCellHeight;

export const getCalendarHeight = (state: State): number =>
  getFitCalendarToScreen(state) ? getCalendarVisibleHeight(state) : getIntervals(state).count * UI.optimalCellHeight;

export const getIntervalHeight = (state: State): number => getCalendarHeight(state) / getIntervals(state).count;

/** Turns minutes after midnight into points from the top of the grid. */
export const getTimeRatio = createSelector(
  [getTimeStart, getTimeEnd, getCalendarHeight],
  (start, end, height) =>
    (minutes: number): number =>
      ((minutes - start) * height) / (end - start),
);

export const getColumnWidth = (state: State): number => {
  const columns = getVisibleCalendarsCount(state) * getVisibleDaysSize(state);
  return columns === 0 ? 1 : (getCalendarWidth(state) - UI.timelineWidth) / columns;
};
export const getDayColumnWidth = (state: State): number => getColumnWidth(state) * getVisibleCalendarsCount(state);
