import { computeAttendancesHours } from './attendances';

const sum = (minutes: readonly number[]): number => minutes.reduce((total, one) => total + one, 0);

type PlannedDay = Parameters<typeof computeAttendancesHours>[0] & {
  readonly absences: readonly { readonly duration: number }[];
};

/** The minutes that somebody is to work on a day: the own hours, or those of the salon, without absences. */
export const plannedMinutes = ({ absences, ...day }: PlannedDay): number =>
  Math.max(
    0,
    sum(computeAttendancesHours(day).map(([from, to]) => to - from)) - sum(absences.map(({ duration }) => duration)),
  );
