import { sumOf } from '../helpers/sums';
import { computeAttendancesHours } from './attendances';

type PlannedDay = Parameters<typeof computeAttendancesHours>[0] & {
  readonly absences: readonly { readonly duration: number }[];
};

/** The minutes that somebody is to work on a day: the own hours, or those of the salon, without absences. */
export const plannedMinutes = ({ absences, ...day }: PlannedDay): number =>
  Math.max(
    0,
    sumOf(computeAttendancesHours(day).map(([from, to]) => to - from)) -
      sumOf(absences.map(({ duration }) => duration)),
  );
