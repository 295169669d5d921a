/*
 * Defines the actions that change what the agenda shows: its period type, calendars, interval and
 * date. Every move in time goes through navInCalendar, so whoever handles NAV_IN_CALENDAR sees
 * steps back, steps forward and jumps to a date in one place, told apart by their intent.
 */
import { DateTime } from 'luxon';
import { action, preparedAction } from '../core/store/action';
import { formatDate } from '../helpers/dates';
import type { AgendaPeriodType } from './period';

export const NAV_INTENT_PAST = 'NAV_INTENT_PAST';
export const NAV_INTENT_FUTURE = 'NAV_INTENT_FUTURE';
export const NAV_INTENT_DATE = 'NAV_INTENT_DATE';

/** One calendar or several. */
interface OfCalendars {
  /**
   * Both are optional and the type does not demand either, so the sender has to give the one that
   * suits the mode.
   */
  readonly calendarId?: string | null;
  readonly calendarIds?: readonly string[];
}

export const calendarPeriodTypeChanged = action<OfCalendars & { periodType: AgendaPeriodType }>(
  'CALENDAR_PERIOD_TYPE_CHANGED',
);
export const calendarsVisibilityChanged = action<
  OfCalendars & {
    visible?: boolean;
    /** No others stay. */
    exclusive?: boolean;
    /** Restored from the last visit. */
    fromHistory?: boolean;
  }
>('CALENDARS_VISIBILITY_CHANGED');
export const calendarTimeIntervalChanged = action<{ interval: number }>('CALENDAR_TIME_INTERVAL_CHANGED');
export const calendarLoadingRefHasBeenSet = action<{ ref: string }>('CALENDAR_LOADING_REF_HAS_BEEN_SET');
export const userToggledWeekCalendarMode = action<OfCalendars>('USER_TOGGLED_WEEK_CALENDAR_MODE');

/**
 * The compiler asks for a date with NAV_INTENT_DATE and with no other intent. It is always text,
 * so a DateTime is formatted before it goes into the action.
 */
type Navigation =
  | { readonly intent: typeof NAV_INTENT_PAST | typeof NAV_INTENT_FUTURE }
  | { readonly intent: typeof NAV_INTENT_DATE; readonly date: string };

export const navInCalendar = preparedAction('NAV_IN_CALENDAR', (navigation: Navigation) => navigation);
export const calendarNavBackwards = () => navInCalendar({ intent: NAV_INTENT_PAST });
export const calendarNavForward = () => navInCalendar({ intent: NAV_INTENT_FUTURE });
/** A date or its text, "2026-05-10". */
export const calendarNavToDate = (date: DateTime | string) =>
  navInCalendar({ intent: NAV_INTENT_DATE, date: typeof date === 'string' ? date : formatDate(date, 'isoDay') });
/**
 * The clock is read at each call, so a page left open past midnight still goes to the right day.
 */
export const calendarNavToToday = () => calendarNavToDate(DateTime.now());
