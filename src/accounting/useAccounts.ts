import { useCallback } from 'react';
import { useSelector } from 'react-redux';
import { currentBusinessId } from '../core/globalUI/state';
import { getUserToken } from '../data/database';
import { callLambda } from '../data/functions';
import { useServerAnswer } from '../data/ServerAnswer';
import { formatPeriodId } from '../helpers/periods';
import type { StatisticsPeriod } from '../reports/period';

/** What a server function tells of a period of the accounts. Without a name nothing is asked. */
export function useAccounts<Reply>(
  name: string | undefined,
  { periodId = '', periodType = 'byDay' }: Partial<StatisticsPeriod>,
  interval: string = periodType,
) {
  const businessId = useSelector(currentBusinessId);
  const ask = useCallback(async () => {
    const { start: gte, end: lte } = formatPeriodId(periodId, periodType);
    const userToken = await getUserToken();
    return callLambda<Reply>(name ?? '', { gte, lte, interval, businessId, userToken });
  }, [name, businessId, periodId, periodType, interval]);
  return useServerAnswer(name === undefined ? undefined : ask).answer;
}
