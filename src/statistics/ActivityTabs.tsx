import { useDispatch } from 'react-redux';
import { openModal } from '../core/modals';
import { type StatisticsScreenProps, type StatisticsTab, StatisticsTabs } from '../reports/StatisticsTabs';
import { useStatisticsPeriod } from '../reports/useStatisticsPeriod';

interface ActivityTabsProps extends StatisticsScreenProps {
  /** By the `tabId` of their menu entries. */
  tabs: readonly StatisticsTab[];
}

/** What the agenda tells, of a period of its own that begins with this month. */
export function ActivityTabs(props: ActivityTabsProps) {
  const dispatch = useDispatch();
  const shown = useStatisticsPeriod('byMonth');
  const { periodId, periodType } = shown.period;
  return (
    <StatisticsTabs
      {...props}
      shown={shown}
      asksForMasterCode
      onExport={() => dispatch(openModal('AccountingPeriodAppointmentsStatsExport', { periodId, periodType }))}
    />
  );
}
