import { useDispatch } from 'react-redux';
import { openModal } from '../core/modals';
import { type StatisticsScreenProps, type StatisticsTab, StatisticsTabs } from '../reports/StatisticsTabs';
import { useStatisticsPeriod } from '../reports/useStatisticsPeriod';
import { CustomersOtherIndicators } from './cards/CustomersOtherIndicators';

/** By the `tabId` of their menu entries. */
const TABS: Readonly<Record<number, StatisticsTab>> = {
  1: { content: CustomersOtherIndicators, withDays: true },
};

/** How many appointments there were, and how they were booked. */
export function AppointmentStats(props: StatisticsScreenProps) {
  const dispatch = useDispatch();
  const shown = useStatisticsPeriod('byMonth');
  const { periodId, periodType } = shown.period;
  return (
    <StatisticsTabs
      {...props}
      shown={shown}
      tabs={TABS}
      asksForMasterCode
      onExport={() => dispatch(openModal('AccountingPeriodAppointmentsStatsExport', { periodId, periodType }))}
    />
  );
}
