import { Map } from 'immutable';
import { checkAbsenceType, type VeventItem } from '../../calendar/records';
import { businessOpeningHoursExceptions } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { computeAttendancesHours } from '../../staff/attendances';
import { attendancesOfCell, getActivePeriod, getOpeningHours, getPeopleCalendars, veventsOfCell } from '../selectors';

interface Cell {
  readonly calendarId: string;
  /** "2026-05-10" */
  readonly day: string;
}

export const absencesOfCell = (state: State, cell: Cell): readonly VeventItem[] =>
  veventsOfCell(state, cell).filter(({ abs }) => checkAbsenceType(abs));

const sum = (minutes: readonly number[]): number => minutes.reduce((total, one) => total + one, 0);

/** The minutes that everybody is to work today, or this week when the agenda shows weeks; absences are taken off. */
export function getEstimatedWorkingTimeByPeople(state: State): Map<string, number> {
  const { days, refs } = getActivePeriod(state, { ref: state.calendarUI.today });
  const hours = getOpeningHours(state);
  const exceptions = businessOpeningHoursExceptions(state);
  const minutesOn = (calendarId: string, index: number): number => {
    const [date, cell] = [days[index], { calendarId, day: refs[index] ?? '' }];
    if (!date) return 0;
    const attendances = attendancesOfCell(state, cell);
    const worked = computeAttendancesHours({ day: date, hours, exceptions: exceptions.values(), attendances });
    const away = absencesOfCell(state, cell).map(({ duration }) => duration);
    return Math.max(0, sum(worked.map(([from, to]) => to - from)) - sum(away));
  };
  return Map(
    [...(getPeopleCalendars(state)?.keys() ?? [])].map((id) => [id, sum(days.map((_, index) => minutesOn(id, index)))]),
  );
}
