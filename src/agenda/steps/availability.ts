import { createSelector } from '@reduxjs/toolkit';
import type { DateTime } from 'luxon';
import { dayOf } from '../../calendar/floatingTime';
import { calendarIsAvailableAtTime, occurrenceId } from '../../calendar/merging';
import { idsOf } from '../../calendar/records';
import { businessCalendarTypes } from '../../core/business/calendars';
import type { State } from '../../core/store/state';
import { formatDate } from '../../helpers/dates';
import { bindingsOfCell, veventsOfCell } from '../selectors';

/** What is known of the calendars during a stretch of time. */
export interface Availability {
  readonly isFree: (calendarId: string) => boolean;
  /** The calendars of the other kind that are tied to it, for each binding that has some. */
  readonly ties: (calendarId: string) => readonly (readonly string[])[];
}

export interface EditedItem {
  readonly sequence?: readonly string[];
  readonly occurence?: string | null;
}

/** The visit that is being edited doesn't stand in its own way. */
export function isEdited({ sequence = [], occurence }: EditedItem = {}): (id: string) => boolean {
  if (!occurence) return (id) => sequence.includes(id);
  // Each of its services has a time of its own.
  const ofDay = sequence.map((id) => occurrenceId(id, dayOf(occurence)));
  return (id) => ofDay.some((beginning) => id.startsWith(beginning));
}

const NOTHING: Availability = { isFree: () => false, ties: () => [] };

/** Reads who is free from a start on. Without a duration nobody counts as free or tied. */
export const availabilityReader = createSelector(
  [(state: State) => state],
  (state) =>
    (start: DateTime, duration: number, edited?: EditedItem): Availability => {
      if (duration <= 0) return NOTHING;
      const types = businessCalendarTypes(state);
      const [day, time] = [formatDate(start, 'isoDay'), formatDate(start, 'isoMinute')];
      const minute = start.hour * 60 + start.minute;
      const skip = isEdited(edited);
      return {
        isFree: (calendarId) =>
          calendarIsAvailableAtTime(time, duration, veventsOfCell(state, { calendarId, day }), skip),
        ties: (calendarId) =>
          bindingsOfCell(state, { calendarId, day })
            .filter((binding) => binding.startTime < minute + duration && binding.startTime + binding.duration > minute)
            .map(({ calendars }) => idsOf(calendars).filter((id) => types.get(id) !== types.get(calendarId)))
            .filter((tied) => tied.length > 0),
      };
    },
);
