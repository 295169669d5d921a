import { useCallback, useEffect, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { currentBusinessId } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { getUserToken } from '../data/accounts';
import { callLambda } from '../data/functions';
import { type Answered, useServerAnswer } from '../data/ServerAnswer';
import { formatPeriodId, type TimeRange } from '../helpers/periods';
import type { RevenueEvolution } from '../reports/answers';
import type { StatisticsPeriod } from '../reports/period';
import { fetchDataForAccountingStats, keptAnswerTo, keyOf } from './accountingStats';
import {
  type AccountsAnswers,
  type AccountsFunction,
  type AccountsQuestion,
  evolutionQuestion,
  type QuestionDetails,
  questionOf,
} from './questions';

/** The answer to a question, which is asked unless the answer is kept. What is shown stays while it is asked again. */
function useKeptAnswer(question: AccountsQuestion | undefined): Answered<unknown> {
  const { getState, dispatch } = useStore<State>();
  const key = question && keyOf(question);
  const kept = useSelector((state: State) => (key === undefined ? undefined : keptAnswerTo(state, key)));
  const [shown, setShown] = useState<{ readonly key?: string; readonly answer: { readonly value: unknown } }>();
  if (kept?.answer && kept.answer !== shown?.answer) setShown({ key, answer: kept.answer });

  const isMissing = kept === undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was forgotten is asked again at once
  useEffect(() => {
    if (key === undefined) return;
    const known = keptAnswerTo(getState(), key);
    if (!known || known.hasFailed) dispatch(fetchDataForAccountingStats(JSON.parse(key)));
  }, [key, isMissing, getState, dispatch]);

  if (key === undefined) return NOTHING;
  if (kept?.answer) return kept.answer;
  if (shown?.key === key) return shown.answer;
  return kept?.hasFailed ? 'failed' : 'loading';
}

const NOTHING = { value: null };

/** What the server tells of the accounts of a period, and of what it is compared with. */
export const useAccounts = <Name extends AccountsFunction>(
  name: Name,
  period: StatisticsPeriod,
  details?: QuestionDetails,
) =>
  // The function's name tells what it answers.
  useKeptAnswer(questionOf(name, period, details)) as Answered<AccountsAnswers[Name]>;

/** The revenue of each hour, day or month of a range. */
export const useEvolution = (range: TimeRange | undefined, interval: string) =>
  useKeptAnswer(range && evolutionQuestion(range, interval)) as Answered<RevenueEvolution>;

/** What happened to the cash or the tips of a period, asked for anew each time. Without a name nothing is asked. */
export function useRegisterAccounts<Reply>(name: string | undefined, { periodId, periodType }: StatisticsPeriod) {
  const businessId = useSelector(currentBusinessId);
  const ask = useCallback(async () => {
    const { start: gte, end: lte } = formatPeriodId(periodId, periodType);
    const userToken = await getUserToken();
    return callLambda<Reply>(name ?? '', { gte, lte, businessId, userToken });
  }, [name, businessId, periodId, periodType]);
  return useServerAnswer(name === undefined ? undefined : ask).answer;
}
