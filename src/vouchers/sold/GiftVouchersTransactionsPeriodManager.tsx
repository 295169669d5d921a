import { type ComponentProps, useEffect } from 'react';
import { AccountingPeriodManager } from '../../accounting/AccountingPeriodManager';
import { useVisibleAccountingPeriod } from '../../accounting/useVisibleAccountingPeriod';

const TYPES = ['byDay', 'byMonth', 'byYear'] as const;

/** The period of the accounts as a day, a month or a year; a week that was chosen there becomes its month. */
export function GiftVouchersTransactionsPeriodManager(props: ComponentProps<typeof AccountingPeriodManager>) {
  const { period, showType } = useVisibleAccountingPeriod();
  const isOffered = !period.days && TYPES.some((type) => type === period.periodType);
  useEffect(() => {
    if (!isOffered) showType('byMonth');
  });
  return isOffered && <AccountingPeriodManager {...props} types={TYPES} />;
}
