import type { StatisticsScreenProps, StatisticsTab } from '../reports/StatisticsTabs';
import { ActivityTabs } from './ActivityTabs';
import { CustomersOccupationCalendars, CustomersOccupationServices } from './byItem/activityPages';
import { OccupationOverview } from './occupancy/OccupationOverview';

const TABS: readonly StatisticsTab[] = [
  { content: OccupationOverview, withComparison: true },
  { content: CustomersOccupationServices, withDays: true, withComparison: true },
  { content: CustomersOccupationCalendars, withDays: true, withComparison: true },
];

/** How full the agenda was. */
export const OccupationRate = (props: StatisticsScreenProps) => <ActivityTabs {...props} tabs={TABS} />;
