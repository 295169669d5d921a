import { createVevent, deleteVevent, updateVevent } from '../../calendar/actions';
import { atTime } from '../../calendar/floatingTime';
import { RRULE_UPDATE_FUTURE, type RRULE_UPDATE_INSTANCE, type VeventRequest } from '../../calendar/requests';
import type { AgendaItem } from '../../core/modalScreens';
import { computeSubSteps, type EditedAttendance } from './attendanceHours';

/** For the day alone, or for it and the same day of all later weeks. */
export type AttendanceScope = typeof RRULE_UPDATE_INSTANCE | typeof RRULE_UPDATE_FUTURE;

const WEEKLY = { freq: 'WEEKLY', interval: 1 } as const;

interface Saved {
  readonly item: AgendaItem;
  /** "2026-05-10" */
  readonly day: string;
  /** As it was when the form opened. */
  readonly opened: EditedAttendance;
  readonly attendance: EditedAttendance;
  readonly scope: AttendanceScope;
}

/** Whether a save means something else for the day alone than for the following weeks too. */
export const hasScope = ({ item, attendance }: Pick<Saved, 'item' | 'attendance'>): boolean =>
  attendance.type !== 'BUSINESS_OPENED_HOURS' || Boolean(item.occurence);

/** What saving asks for. Who works the opening hours of the salon has no attendance: one that was stored goes. */
export function attendanceRequest({ item, day, opened, attendance, scope }: Saved) {
  const { id, sequence = [], occurence, calendarId = '' } = item;
  const of = { isAttendance: true, isUsingOpeningHours: attendance.type === 'BUSINESS_OPENED_HOURS' };
  const change = {
    initialSequence: sequence,
    ...(occurence && { rruleUpdateType: scope, initialOccurence: occurence }),
  };
  if (of.isUsingOpeningHours) return id ? deleteVevent({ veventId: id, ...change, ...of }) : undefined;

  const requestOf = (edited: EditedAttendance, isWeekly: boolean): VeventRequest => {
    const { startTime, steps } = computeSubSteps({ attendance: edited, calendarId, ids: sequence });
    return {
      start: atTime(day, startTime),
      steps,
      rrule: isWeekly ? WEEKLY : null,
      attendanceIsDayOff: edited.type === 'DAY_OFF',
    };
  };
  const vevent = requestOf(attendance, Boolean(occurence) || scope === RRULE_UPDATE_FUTURE);
  if (!id) return createVevent({ vevent, ...of });
  const loaded = requestOf(opened, Boolean(occurence));
  return updateVevent({ vevent, veventId: id, loaded, ...change, ...of });
}
