import { DateTime } from 'luxon';
import { all, call, fork, join, put, type SagaGenerator, select, take } from 'typed-redux-saga';
import { calendarLoadingRefHasBeenSet, calendarsVisibilityChanged } from '../agenda/actions';
import { localSettingsHaveLoaded } from '../auth/state';
import { followCalendars } from '../calendar/loading';
import { businessHasLoaded } from '../core/business/actions';
import { businessAllCalendars } from '../core/business/calendars';
import type { Business } from '../core/business/records';
import { currentBusiness } from '../core/business/selectors';
import { patiently } from '../core/connection/patience';
import { waitForConnection } from '../core/connection/waitForConnection';
import { appLoadedStateChanged, currentBusinessChanged, currentTimeChanged } from '../core/globalUI/state';
import {
  getIntervals,
  getLastVisitedCalendar,
  getLastVisitedCalendars,
  getWeekCalendarMode,
} from '../core/localSettings';
import { businessCustomersHaveLoaded } from '../customers/state';
import { currentDatabaseWasSet, resolveAndSetCurrentDatabase } from '../data/currentDatabase';
import { fetchBusinessCustomers, monitorBusiness, monitorBusinessCustomers } from '../data/monitors';
import { formatDate, setTimeZone } from '../helpers/dates';
import { ifPossible } from '../helpers/errors';

export interface Loading {
  readonly businessId: string;
  /** First day whose appointments are followed live. */
  readonly from: string;
  readonly business: Business;
}

/** Every kind of data that is followed while a salon is open, one line each. The customers, who are many, come apart. */
const MONITORED: readonly ((loading: Loading) => Promise<unknown>)[] = [
  ({ business, from }) =>
    followCalendars({
      calendarIds: calendarsOf(business).map(([id]) => id),
      from,
      hasTimeClock: Boolean(business.modules?.timeClock),
    }),
];

/** Two weeks before the current one: earlier days are fetched when the agenda moves back to them. */
export const windowStart = (now: DateTime): string => formatDate(now.startOf('week').minus({ weeks: 2 }), 'isoDay');

function* businessLoaded(businessId: string) {
  while (true) {
    const { payload } = yield* take(businessHasLoaded);
    if (payload.id === businessId) return;
  }
}

function* monitoredBusiness(businessId: string): SagaGenerator<Business> {
  const database = yield* call(resolveAndSetCurrentDatabase, businessId);
  yield* put(currentDatabaseWasSet({ database }));
  yield* put(currentBusinessChanged({ businessId }));
  // Waiting begins before the call, so that no first delivery is missed.
  const loaded = yield* fork(businessLoaded, businessId);
  yield* call(monitorBusiness, businessId);
  yield* join(loaded);
  const business = yield* select(currentBusiness);
  if (!business) throw new Error(`The salon ${businessId} was left while it was loading`);
  return business;
}

interface CalendarState {
  readonly deletedAt?: number | null;
  readonly appHidden?: boolean;
}

const calendarsOf = ({ originalCalendars }: Business): readonly (readonly [string, CalendarState])[] =>
  Object.values(originalCalendars).flatMap(({ children = {} }) => Object.entries(children));

/** The calendars to show at first: those remembered that still can be shown, else all that can. */
export function visibleCalendars(business: Business, remembered: readonly string[] | null): readonly string[] {
  const calendars = calendarsOf(business);
  const isShown = ({ deletedAt, appHidden }: CalendarState) => !deletedAt && !appHidden;
  const hidden = new Set(calendars.filter(([, calendar]) => !isShown(calendar)).map(([id]) => id));
  const kept = (remembered ?? []).filter((id) => !hidden.has(id));
  return kept.length > 0 ? kept : calendars.map(([id]) => id).filter((id) => !hidden.has(id));
}

function* loadLocalSettings(businessId: string, business: Business) {
  const remembered = yield* call(() =>
    ifPossible(
      Promise.all([
        getLastVisitedCalendar({ businessId }),
        getLastVisitedCalendars({ businessId }),
        getIntervals(),
        getWeekCalendarMode(),
      ]),
    ),
  );
  const [calendar, calendars = null, intervals, hasWeekCalendarMode] = remembered ?? [];
  const visible = visibleCalendars(business, calendars);
  const inOrder = (yield* select(businessAllCalendars)).keySeq();
  yield* put(
    localSettingsHaveLoaded({
      business: businessId,
      calendar: calendar || inOrder.find((id) => visible.includes(id)),
      calendars: visible,
      intervals: intervals ? Number.parseInt(intervals, 10) : null,
      hasWeekCalendarMode,
    }),
  );
  yield* put(calendarsVisibilityChanged({ calendarIds: visible, visible: true, exclusive: true, fromHistory: true }));
}

/** Opens a salon, from its record to the last kind of data that is followed; then the main screen can show. */
export function* openBusiness(businessId: string) {
  // Without a connection nothing tells where the salon is kept.
  yield* call(waitForConnection);
  const business = yield* patiently(() => monitoredBusiness(businessId));
  setTimeZone(business.timeZone);
  yield* put(currentTimeChanged());
  yield* call(loadLocalSettings, businessId, business);
  const from = windowStart(DateTime.now());
  const { customers } = yield* all({
    customers: call(fetchBusinessCustomers, businessId),
    followed: all(MONITORED.map((monitor) => call(monitor, { businessId, from, business }))),
  });
  if (customers) yield* put(businessCustomersHaveLoaded({ businessId, customers }));
  else yield* call(monitorBusinessCustomers, businessId);
  yield* put(calendarLoadingRefHasBeenSet({ ref: from }));
  yield* put(appLoadedStateChanged({ hasLoaded: true }));
  if (customers) yield* call(monitorBusinessCustomers, businessId, customers);
}
