import { useDispatch } from 'react-redux';
import { openModal } from '../core/modals';
import { type StatisticsScreenProps, type StatisticsTab, StatisticsTabs } from '../reports/StatisticsTabs';
import { AccountingDashboard } from './AccountingDashboard';
import { AccountingPayments } from './AccountingPayments';
import { AccountingPOSPeriods } from './AccountingPOSPeriods';
import { AccountingRevenue } from './AccountingRevenue';
import { AccountingTips } from './AccountingTips';
import { AccountingVAT } from './AccountingVAT';
import { CalendarsTable } from './CalendarsTable';
import { OtherIndicatorsDashboard } from './OtherIndicatorsDashboard';
import { CuresTable, GiftVouchersTable, ProductsTable, ServicesTable } from './SoldItemsTable';
import { useVisibleAccountingPeriod } from './useVisibleAccountingPeriod';

const all = { withDays: true, withComparison: true };

const TABS: readonly StatisticsTab[] = [
  { content: AccountingDashboard, ...all },
  { content: OtherIndicatorsDashboard, withDays: true },
  { content: AccountingRevenue, ...all },
  { content: CalendarsTable, ...all },
  { content: ServicesTable, ...all },
  { content: ProductsTable, ...all },
  { content: AccountingVAT, ...all },
  { content: AccountingPayments, ...all },
  { content: AccountingPOSPeriods },
  { content: GiftVouchersTable, ...all },
  { content: CuresTable, ...all },
  { content: AccountingTips },
];

/** The accounts of the salon. */
export function Overview(props: StatisticsScreenProps) {
  const dispatch = useDispatch();
  const shown = useVisibleAccountingPeriod();
  return (
    <StatisticsTabs
      {...props}
      shown={shown}
      tabs={TABS}
      onExport={() => dispatch(openModal('AccountingPeriodExport', {}))}
    />
  );
}
