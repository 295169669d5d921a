import { useCallback } from 'react';
import { useSelector } from 'react-redux';
import { currentBusinessId } from '../../core/globalUI/state';
import { getAuthToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import { useServerAnswer } from '../../data/ServerAnswer';
import { formatPeriodId } from '../../helpers/periods';
import type { StatisticsPeriod } from '../../reports/period';

type Question = Readonly<Record<string, string | boolean>>;

/** Figures of the salon's customers in a period. Asked for again when the period or the question is another one. */
export function useCustomerFigures<Answer>(
  name: string,
  { periodId, periodType }: StatisticsPeriod,
  question: Question,
) {
  const businessId = useSelector(currentBusinessId) ?? '';
  const asked = JSON.stringify(question);
  const ask = useCallback(async () => {
    const token = await getAuthToken();
    const period = formatPeriodId(periodId, periodType);
    return callLambda<Answer>(name, { token, businessId, ...JSON.parse(asked), ...period });
  }, [name, businessId, periodId, periodType, asked]);
  return useServerAnswer(ask);
}
