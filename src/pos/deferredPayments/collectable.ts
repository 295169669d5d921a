import { DateTime } from 'luxon';
import { CASH_IN, COMING, OUTDATED } from '../../core/vocabulary';
import type { EnhancedDeferredPayment } from './records';

type Plans = readonly EnhancedDeferredPayment[];

const remainingAmount = (plans: Plans): number => plans.reduce((sum, { remainingToPay }) => sum + remainingToPay, 0);
const nextAmount = (plans: Plans): number =>
  plans.reduce((sum, { nextAmountDeadline }) => sum + (nextAmountDeadline ?? 0), 0);

/** What customers still owe, and when it comes. Of each plan, the next instalment tells its month. */
export function collectableAmounts(plans: Plans, today: DateTime) {
  const total = remainingAmount(plans);
  const thisMonth = nextAmount(
    plans.filter(
      ({ nextDeadline, status }) =>
        nextDeadline &&
        DateTime.fromMillis(nextDeadline).hasSame(today, 'month') &&
        [COMING, CASH_IN, OUTDATED].some((awaited) => awaited === status),
    ),
  );
  const outdated = nextAmount(plans.filter(({ status }) => status === OUTDATED));
  return { total, thisMonth, outdated, later: total - thisMonth };
}
