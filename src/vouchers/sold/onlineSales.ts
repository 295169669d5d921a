import type { Transfer } from '../../data/paymentPlatform';
import { formatPeriodId } from '../../helpers/periods';
import type { StatisticsPeriod } from '../../reports/period';

export const PAID = 'paid';
const REPAID = 'repaid';

/** A gift voucher that was bought online. */
export interface OnlineSale {
  readonly id: string;
  /** Seconds. */
  readonly date: number;
  readonly status: string;
  readonly amount: number;
  readonly customerName?: string;
  readonly last4?: string;
}

/** The vouchers among what the platform has sent to the salon, newest first. One with a reversal was given back. */
export function onlineSalesOf(
  transfers: readonly Transfer[],
  { periodId, periodType }: StatisticsPeriod,
): readonly OnlineSale[] {
  const { start, end } = formatPeriodId(periodId, periodType);
  return transfers
    .filter(({ metadata, date }) => metadata.isGiftVoucher && date * 1000 >= start && date * 1000 <= end)
    .sort((one, other) => other.created - one.created)
    .map(({ id, date, amount, status, reversals, metadata: { customerName, last4 } }) => ({
      ...{ id, date, amount, customerName, last4 },
      status: reversals.data.length > 0 ? REPAID : status,
    }));
}
