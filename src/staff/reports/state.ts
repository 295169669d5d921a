import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import type { StatisticsPeriod } from '../../reports/period';

export const timeClockReportingUserChangePeriod = action<StatisticsPeriod>('CLOCK_IN_REPORTING_USER_CHANGE_PERIOD');
export const absenceReportingUserChangePeriod = action<StatisticsPeriod>(
  'TIMECLOCK_ABSENCES_REPORTING_USER_CHANGE_PERIOD',
);

type Period = StatisticsPeriod | null;

/** The periods last shown; null until somebody has chosen one. That of the clocks outlasts a sign-out. */
export const clockInReporting = reducer<Period>(null, (slice) =>
  slice.on(timeClockReportingUserChangePeriod, (_, period) => period),
);
export const absenceReporting = reducer<Period>(null, (slice) =>
  slice.on(absenceReportingUserChangePeriod, (_, period) => period),
);

export const clockInPeriod = (state: State): Period => state.clockInReporting;
export const absencePeriod = (state: State): Period => state.absenceReporting;
