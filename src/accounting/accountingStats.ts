import { Map } from 'immutable';
import { presenceStatusChanged } from '../core/globalUI/state';
import { action, preparedAction } from '../core/store/action';
import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import type { AccountsQuestion } from './questions';

interface KeptAnswer {
  /** Each call has its own number, so that the answer to a forgotten one is known. */
  readonly call: number;
  readonly question: AccountsQuestion;
  /** Missing while it is on its way. */
  readonly answer?: { readonly value: unknown };
  readonly hasFailed?: boolean;
}

let calls = 0;

export const keyOf = (question: AccountsQuestion): string => JSON.stringify(question);

export const fetchDataForAccountingStats = preparedAction(
  'ACCOUNTING_STATS_IS_BEING_FETCHED',
  (question: AccountsQuestion) => {
    calls += 1;
    return { question, call: calls };
  },
);
/** Without an answer, the call has failed. */
export const accountingStateHasLoaded = action<KeptAnswer>('ACCOUNTING_STATS_HAS_LOADED');
/** Something was sold, or taken back: what holds one of these moments is asked for again. */
export const resetAccountingStatsForCurrentPeriods = action<{ moments: readonly number[] }>(
  'RESET_ACCOUNTING_STATS_FOR_CURRENT_PERIODS',
);
/** A ticket was deleted, perhaps one of a past day. */
export const resetAccountingStats = action('RESET_ACCOUNTING_STATS');

function holds({ body }: AccountsQuestion, moment: number): boolean {
  const { gte, lte, previousGte = 0, previousLte = 0 } = body;
  return (gte <= moment && moment <= lte) || (previousGte <= moment && moment <= previousLte);
}

/** What the server has told of the accounts, by what it was asked. */
export const accountingStats = reducer<Map<string, KeptAnswer>>(Map(), (slice) =>
  slice
    .on(fetchDataForAccountingStats, (state, { question, call }) => {
      const key = keyOf(question);
      const former = state.get(key);
      return former && !former.hasFailed ? state : state.set(key, { question, call });
    })
    .on(accountingStateHasLoaded, (state, loaded) => {
      const key = keyOf(loaded.question);
      return state.get(key)?.call === loaded.call ? state.set(key, loaded) : state;
    })
    .on(resetAccountingStatsForCurrentPeriods, (state, { moments }) =>
      state.filterNot(({ question }) => moments.some((moment) => holds(question, moment))),
    )
    .on(resetAccountingStats, (state) => state.clear())
    .on(presenceStatusChanged, (state, { connected }) =>
      connected ? state.filterNot(({ hasFailed = false }) => hasFailed) : state,
    ),
);

export const keptAnswerTo = (state: State, key: string): KeptAnswer | undefined => state.pos.accountingStats.get(key);
