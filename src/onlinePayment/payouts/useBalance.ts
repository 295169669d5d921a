import { useCallback } from 'react';
import { useSelector } from 'react-redux';
import { currentBusinessId } from '../../core/globalUI/state';
import { askOnlinePayment, type BalanceTransaction } from '../../data/paymentPlatform';
import { useServerAnswer } from '../../data/ServerAnswer';
import { selectStripeId } from '../account/state';

export interface AskedDays {
  /** As "2026-03-29", both included. */
  readonly startDate: string;
  readonly endDate: string;
  /** In place of the days. */
  readonly payoutId?: string;
}

const newestFirst = <Row extends { readonly created: number }>(rows: readonly Row[]) =>
  [...rows].sort((one, other) => other.created - one.created);

/** What changed the balance of the salon's account in some days, or made up a payout. Nothing is asked without days. */
export function useBalance({ startDate, endDate, payoutId }: Partial<AskedDays> = {}) {
  const businessId = useSelector(currentBusinessId);
  const accountId = useSelector(selectStripeId);
  const ask = useCallback(async (): Promise<readonly BalanceTransaction[]> => {
    if (!businessId || !accountId || startDate === undefined || endDate === undefined) return [];
    const request = { accountId, startDate, endDate, ...(payoutId && { payoutId }) };
    const { balances, message } = await askOnlinePayment('connect.retrieveStripe', businessId, request);
    if (!balances) throw new Error(message ?? 'The transactions did not come.');
    return newestFirst(balances);
  }, [businessId, accountId, startDate, endDate, payoutId]);
  return useServerAnswer(ask);
}

export function usePayouts() {
  const businessId = useSelector(currentBusinessId);
  const accountId = useSelector(selectStripeId);
  const ask = useCallback(async () => {
    if (!businessId || !accountId) return [];
    const { payouts = [] } = await askOnlinePayment('connect.getPayout', businessId, { accountId });
    return newestFirst(payouts);
  }, [businessId, accountId]);
  return useServerAnswer(ask);
}
