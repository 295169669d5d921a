import { OrderedMap } from 'immutable';
import { useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { SortForm } from '../../components/forms/SortForm';
import {
  businessAllCalendarsTree,
  type CalendarSet,
  type TypedCalendar,
  userSortedCalendarSets,
  userSortedCalendars,
} from '../calendars';

interface SortCalendarsProps {
  /** Of the calendars to sort; without it the sets themselves are sorted. */
  calendarSetId?: string;
  dismiss: () => void;
}

/** The order of the columns in the agenda. */
export function SortCalendars({ calendarSetId, dismiss }: SortCalendarsProps) {
  const dispatch = useDispatch();
  const tree = useSelector(businessAllCalendarsTree);
  const entries = useMemo(() => {
    const all = calendarSetId ? tree.get(calendarSetId)?.children : tree;
    return OrderedMap<string, CalendarSet | TypedCalendar>([...(all ?? [])]).filter(({ deletedAt }) => !deletedAt);
  }, [tree, calendarSetId]);
  return (
    <SortForm
      entries={entries}
      dismiss={dismiss}
      onSort={(sort) =>
        dispatch(calendarSetId ? userSortedCalendars({ calendarSetId, sort }) : userSortedCalendarSets({ sort }))
      }
    />
  );
}
