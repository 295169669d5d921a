import { useCallback } from 'react';
import { useSelector } from 'react-redux';
import { businessTimeZone } from '../core/business/selectors';
import { currentBusinessId } from '../core/globalUI/state';
import { getAuthToken } from '../data/accounts';
import { callLambda } from '../data/functions';
import { type Answered, useServerAnswer } from '../data/ServerAnswer';
import type {
  ActivityById,
  AppointmentStats,
  AppointmentsByTime,
  CalendarStats,
  NewCustomersCount,
  OccupancyStats,
  ServiceStats,
} from '../reports/answers';
import { rangesOf, type StatisticsPeriod } from '../reports/period';
import { drawnAs } from '../reports/steps';

/** What the server functions of the agenda's figures answer. */
export interface ActivityAnswers {
  getAppointmentStats: AppointmentStats;
  getAppointmentStatsComparison: AppointmentsByTime;
  getNewCustomers: NewCustomersCount;
  getNewCustomersComparison: NewCustomersCount;
  getServiceStats: ServiceStats;
  getServiceStatsComparison: ActivityById;
  getCalendarStats: CalendarStats;
  getCalendarStatsComparison: ActivityById;
  getOccupancyRateStats: OccupancyStats;
  getOccupancyRateStatsComparison: OccupancyStats;
}

/** What else a function is told. */
export interface ActivityFilter {
  readonly calendarId?: string | null;
  readonly serviceId?: string;
  readonly honored?: boolean;
  readonly filter?: 'count';
  /** Of a slot, in minutes. */
  readonly span?: number;
}

/** The question about a period, and about what it is compared with when there is something. */
export function activityBody(period: StatisticsPeriod, filter: ActivityFilter = {}) {
  const { current, compared } = rangesOf(period);
  const asked = compared
    ? {
        currentGte: current.start,
        currentLte: current.end,
        previousGte: compared.start,
        previousLte: compared.end,
      }
    : current;
  return { ...asked, interval: drawnAs(period).interval, ...filter };
}

/**
 * What the server tells of the appointments of a period. The functions that compare have names of their own; without a
 * name nothing is asked.
 */
export function useActivity<Name extends keyof ActivityAnswers>(
  name: Name | undefined,
  period: StatisticsPeriod,
  filter?: ActivityFilter,
): Answered<ActivityAnswers[Name]> {
  const businessId = useSelector(currentBusinessId);
  const timeZone = useSelector(businessTimeZone);
  const asked = JSON.stringify(activityBody(period, filter));
  const ask = useCallback(async () => {
    const token = await getAuthToken();
    return callLambda<ActivityAnswers[Name]>(name ?? '', { ...JSON.parse(asked), timeZone, businessId, token });
  }, [name, asked, timeZone, businessId]);
  return useServerAnswer(name === undefined ? undefined : ask).answer;
}

/** The appointments of each hour, day or month, of customers who came or who stayed away. */
export function useAppointments(period: StatisticsPeriod, honored: boolean): Answered<AppointmentsByTime> {
  const name = period.comparedWith === undefined ? 'getAppointmentStats' : 'getAppointmentStatsComparison';
  const answer = useActivity(name, period, { honored });
  if (typeof answer === 'string' || !answer.value) return typeof answer === 'string' ? answer : { value: null };
  return { value: 'byPeriod' in answer.value ? answer.value.byPeriod : answer.value };
}
