import { createSelector } from '@reduxjs/toolkit';
import { Map } from 'immutable';
import { attendancesOfDay, veventsOfDay } from '../../calendar/merging';
import { checkAbsenceType } from '../../calendar/records';
import { weeklyHoursSelector } from '../../calendar/weeklyHours';
import { businessOrderedPeopleCalendars } from '../../core/business/calendars';
import { businessOpeningHoursExceptions } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { plannedMinutes } from '../../staff/plannedTime';
import { getCurrentPeriod } from '../selectors';

/** The minutes that everybody is to work today, or this week when the agenda shows weeks; absences are taken off. */
export const getEstimatedWorkingTimeByPeople = createSelector(
  [
    getCurrentPeriod,
    weeklyHoursSelector,
    businessOpeningHoursExceptions,
    businessOrderedPeopleCalendars,
    ({ vevents }: State) => vevents,
    ({ lastCreatedVevents }: State) => lastCreatedVevents,
    ({ attendances }: State) => attendances,
  ],
  ({ days, refs }, hoursOn, exceptions, people = Map(), vevents, highlighted, attendances): Map<string, number> => {
    const minutesOn = (calendarId: string, index: number): number => {
      const [date, day = ''] = [days[index], refs[index]];
      if (!date) return 0;
      const cell = { calendarId, day };
      const [visits, series] = [vevents.days.get(calendarId)?.get(day), vevents.series.get(calendarId)];
      return plannedMinutes({
        day: date,
        hours: hoursOn(day),
        exceptions: exceptions.values(),
        attendances: attendancesOfDay(
          cell,
          attendances.days.get(calendarId)?.get(day),
          attendances.series.get(calendarId),
        ),
        absences: veventsOfDay(cell, visits, series, highlighted).filter(({ abs }) => checkAbsenceType(abs)),
      });
    };
    return Map(people.map((_, id) => days.reduce((total, _day, index) => total + minutesOn(id, index), 0)));
  },
);
