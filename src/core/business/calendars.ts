import { createSelector } from '@reduxjs/toolkit';
import { Map, OrderedMap } from 'immutable';
import { bySortThenName } from '../../helpers/ordering';
import { translate } from '../../i18n/translation';
import { action } from '../store/action';
import type { State } from '../store/state';
import type { Calendar, Keyed, LoadedSet } from './records';
import { currentBusiness } from './selectors';

/** A column of the agenda: somebody of the staff, or a cabin or device. */
export type CalendarType = 'people' | 'resources';

export interface TypedCalendar extends Calendar {
  /** That of its set. */
  readonly type?: CalendarType;
}

export interface CalendarSet extends Omit<LoadedSet<Calendar>, 'children'> {
  readonly children: OrderedMap<string, TypedCalendar>;
}

export type CalendarsTree = OrderedMap<string, CalendarSet>;

export const userUpdatedCalendarSetInfo = action<{
  calendarSetId: string;
  /** What was changed, as with a calendar. */
  calendarSet: { name?: string; color?: string | null };
}>('USER_UPDATED_CALENDAR_SET_INFO');
export const userDeletedCalendarSet = action<{ calendarSetId: string }>('USER_DELETED_CALENDAR_SET');
export const userRestoredCalendarSet = action<{ calendarSetId: string }>('USER_RESTORED_CALENDAR_SET');
export const userSortedCalendarSets = action<{ sort: readonly string[] }>('USER_SORTED_CALENDAR_SETS');
export const userCreatedCalendar = action<{
  calendarSetId: string;
  calendar: Calendar;
  /** The services that it can do. */
  services?: readonly string[];
}>('USER_CREATED_CALENDAR');
export const userUpdatedCalendarInfo = action<{
  initialCalendarSetId: string;
  calendarSetId: string;
  calendarId: string;
  calendar: Calendar;
  services?: readonly string[];
}>('USER_UPDATED_CALENDAR_INFO');
export const userDeletedCalendar = action<{ calendarSetId: string; calendarId: string; name?: string }>(
  'USER_DELETED_CALENDAR',
);
export const userRestoredCalendar = action<{ calendarSetId: string; calendarId: string }>('USER_RESTORED_CALENDAR');
export const userSortedCalendars = action<{ calendarSetId: string; sort: readonly string[] }>('USER_SORTED_CALENDARS');

const NO_SETS: Keyed<LoadedSet<Calendar>> = {};

const sets = (state: State): Keyed<LoadedSet<Calendar>> => currentBusiness(state)?.originalCalendars ?? NO_SETS;

const flat = (tree: CalendarsTree): OrderedMap<string, TypedCalendar> =>
  OrderedMap(tree.valueSeq().flatMap(({ children }) => children.entrySeq()));

const isKept = ({ deletedAt }: { readonly deletedAt?: number | null }): boolean => !deletedAt;
const isVisible = ({ appHidden }: Calendar): boolean => !appHidden;

/** Every calendar that the salon ever had, in its order. */
export const businessAllCalendarsTree = createSelector(
  [sets],
  (loaded): CalendarsTree =>
    OrderedMap(Object.entries(loaded))
      .sort(bySortThenName)
      .map(({ children = {}, ...set }) => ({
        ...set,
        children: OrderedMap<string, TypedCalendar>(
          Object.entries(children).map(([id, calendar]) => [id, { ...calendar, type: set.system }]),
        ).sort(bySortThenName),
      })),
);

const reduced = (tree: CalendarsTree, isWanted: (calendar: TypedCalendar) => boolean): CalendarsTree =>
  tree.map((set) => ({ ...set, children: set.children.filter(isWanted) }));

const withoutEmpty = (tree: CalendarsTree): CalendarsTree => tree.filter(({ children }) => children.size > 0);

export const businessAllCalendars = createSelector([businessAllCalendarsTree], flat);

export const businessCalendarsTree = createSelector([businessAllCalendarsTree], (tree) =>
  reduced(tree.filter(isKept), (calendar) => isKept(calendar) && isVisible(calendar)),
);

/** What the administration lists: deleted calendars can be restored. */
export const businessAllVisibleCalendarsTree = createSelector([businessAllCalendarsTree], (tree) =>
  reduced(tree, isVisible),
);

/** With those that the agenda hides. */
export const businessNonDeletedCalendars = createSelector([businessAllCalendarsTree], (tree) =>
  flat(reduced(tree.filter(isKept), isKept)),
);

export const businessHasDeletedCalendars = createSelector([businessAllCalendarsTree], (tree) =>
  tree.some((set) => !isKept(set) || !set.children.every(isKept)),
);

/** Deleted ones included: whoever has left still has a past. */
export const businessOrderedAllCalendarsTree = createSelector([businessAllCalendarsTree], (tree) =>
  withoutEmpty(reduced(tree, isVisible)),
);

export const businessOrderedCalendarsTree = createSelector([businessCalendarsTree], withoutEmpty);

const peopleOf = (tree: CalendarsTree): OrderedMap<string, TypedCalendar> | undefined => {
  const people = tree.filter(({ system }) => system === 'people');
  return (people.find(isKept) ?? people.first())?.children;
};

export const businessOrderedPeopleCalendars = createSelector([businessOrderedCalendarsTree], peopleOf);
export const businessOrderedAvailablePeopleCalendars = businessOrderedPeopleCalendars;
export const businessAllOrderedPeopleCalendars = createSelector([businessOrderedAllCalendarsTree], peopleOf);
export const businessOrderedPeopleCalendarsIncludingHidden = createSelector([businessAllCalendarsTree], (tree) =>
  peopleOf(withoutEmpty(reduced(tree.filter(isKept), isKept))),
);

/** Where sales of the online shop are counted like those of somebody. */
export const businessAllOrderedPeopleCalendarsWithClickAndCollect = createSelector(
  [businessAllOrderedPeopleCalendars, ({ localeReducer }: State) => localeReducer],
  (people) => people?.set('ClickAndCollect', { name: translate('onlineShop/settings/title') }),
);

/** Whether a calendar is of staff or of resources, for every calendar that the salon ever had. */
export const businessCalendarTypes = createSelector(
  [businessAllCalendars],
  (calendars): Map<string, CalendarType | undefined> => Map(calendars.map(({ type }) => type)),
);

export const getCalendarSet = (state: State, { calendarSetId }: { calendarSetId?: string | null }) =>
  sets(state)[calendarSetId ?? ''];

export const getCalendar = (
  state: State,
  { calendarSetId, calendarId }: { calendarSetId?: string | null; calendarId?: string | null },
): Calendar | undefined => getCalendarSet(state, { calendarSetId })?.children?.[calendarId ?? ''];

export const calendarBelongsToList = (list: Map<string, unknown> | undefined, calendarId: string): boolean =>
  Boolean(list?.get(calendarId));
