import type { StatisticsScreenProps, StatisticsTab } from '../reports/StatisticsTabs';
import { ActivityTabs } from './ActivityTabs';
import { AppointmentKeyIndicators } from './AppointmentKeyIndicators';
import { DishonoredAppointmentsStats, HonoredAppointmentsStats } from './AppointmentsByPeriodTable';
import { AppointmentsCalendarsStats, AppointmentsServicesStats } from './byItem/activityPages';
import { CustomersOtherIndicators } from './cards/CustomersOtherIndicators';

const all = { withDays: true, withComparison: true };

const TABS: readonly StatisticsTab[] = [
  { content: AppointmentKeyIndicators, ...all },
  { content: CustomersOtherIndicators, withDays: true },
  { content: AppointmentsServicesStats, ...all },
  { content: AppointmentsCalendarsStats, ...all },
  { content: HonoredAppointmentsStats, ...all },
  { content: DishonoredAppointmentsStats, ...all },
];

/** How many appointments there were, and how they were booked. */
export const AppointmentStats = (props: StatisticsScreenProps) => <ActivityTabs {...props} tabs={TABS} />;
