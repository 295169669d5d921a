import { useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { entriesToSort } from '../../catalogue/sets';
import { SortForm } from '../../components/forms/SortForm';
import { businessAllCalendarsTree, userSortedCalendarSets, userSortedCalendars } from '../../core/business/calendars';

interface SortCalendarsProps {
  /** Of the calendars to sort; without it the sets themselves are sorted. */
  calendarSetId?: string;
  dismiss: () => void;
}

/** The order of the columns in the agenda. */
export function SortCalendars({ calendarSetId, dismiss }: SortCalendarsProps) {
  const dispatch = useDispatch();
  const tree = useSelector(businessAllCalendarsTree);
  const entries = useMemo(() => entriesToSort(tree, calendarSetId), [tree, calendarSetId]);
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
