import { useCallback } from 'react';
import { useSelector } from 'react-redux';
import { currentBusinessId } from '../../core/globalUI/state';
import { getUserToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import { useServerAnswer } from '../../data/ServerAnswer';
import { formatPeriodId } from '../../helpers/periods';
import type { StatisticsPeriod } from '../../reports/period';

const inWholeSeconds = (time: number): number => Math.floor(time / 1000) * 1000;

/** What a server function tells of the staff in a period. */
export function useStaffReport<Report>(name: string, { periodId, periodType }: StatisticsPeriod) {
  const businessId = useSelector(currentBusinessId);
  const ask = useCallback(async () => {
    const { start, end } = formatPeriodId(periodId, periodType);
    const period = { gte: inWholeSeconds(start), lte: inWholeSeconds(end), interval: periodType };
    const userToken = await getUserToken();
    return callLambda<Report>(name, { businessId, period, userToken });
  }, [name, businessId, periodId, periodType]);
  return useServerAnswer(ask);
}
