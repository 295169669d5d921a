import { createSelector } from '@reduxjs/toolkit';
import { Map } from 'immutable';
import { DateTime } from 'luxon';
import { currentDayHasChanged } from '../core/globalUI/state';
import { action } from '../core/store/action';
import { type Reducer, reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import { formatDate } from '../helpers/dates';
import {
  type CustomPeriod,
  PERIOD_TYPE_CUSTOM_DATE,
  PERIOD_TYPE_DAY,
  type PeriodType,
  type RegularPeriodType,
} from '../helpers/periods';
import type { StatisticsPeriod } from '../reports/period';
import { periodIdOf, startOfPeriod } from '../reports/periodIds';

/** A step back or forward, or the type that was chosen. */
export type Step = 'prev' | 'next' | PeriodType;

/** A step, or a jump to a period. */
export const userNavigatedInVisibleAccountingPeriod = action<{
  rel?: 'prev' | 'next';
  periodId?: string;
  periodType?: RegularPeriodType;
}>('USER_NAVIGATED_IN_VISIBLE_ACCOUNTING_PERIOD');
export const userSwitchedAccountingPeriodType = action<{
  periodId: string;
  periodType: RegularPeriodType;
  rel: PeriodType;
}>('USER_SWITCHED_ACCOUNTING_PERIOD_TYPE');
export const accountingPeriodHasLoaded = action<{
  periodId: string;
  periodType: PeriodType;
  /** From which period the step began. */
  rel?: { readonly periodId: string; readonly rel: Step };
}>('ACCOUNTING_PERIOD_HAS_LOADED');
export const userSelectYear = action<{ periodId: DateTime; periodType: PeriodType }>('USER_SELECT_YEAR');
export const navAccountingPeriodByCustomDate = action<{ periodId: CustomPeriod; periodType: PeriodType }>(
  'NAV_ACCOUNTING_PERIOD_BY_CUSTOM_DATE',
);
/** The range follows from it, wherever the period moves. */
export const userChoseYearToCompare = action<{ year: number }>('USER_CHOSE_YEAR_TO_COMPARE');
export const userSelectedComparingStats = action<{ isComparing: boolean }>('USER_SELECTED_COMPARING_STATS');
export const userSwitchedPayout = action<{ payoutId: string }>('USER_SWITCHED_PAYOUT');

export interface ExportRecipient {
  readonly email: string;
  readonly selected: boolean;
  readonly undeletable?: boolean;
}

export type ExportFormat = 'csv' | 'xls' | 'archive' | 'datev';

export interface ExportRequest {
  readonly emails: readonly ExportRecipient[];
  readonly format: ExportFormat;
  readonly exportStock?: boolean;
  /** The past day whose stock is wanted, as 8 digits. */
  readonly stocksStateAtDate?: string | null;
}

export const userRequestedAccountingPeriodExport = action<ExportRequest>('USER_REQUESTED_ACCOUNTING_PERIOD_EXPORT');
/** Only the recipients are remembered here: the payments of the online shop are exported elsewhere. */
export const userRequestedAccountingStripeExport = action<ExportRequest>('USER_REQUESTED_ACCOUNTING_STRIPE_EXPORT');

interface VisibleAccountingPeriod {
  readonly id: string;
  readonly type: RegularPeriodType;
  /** The id of the current day. */
  readonly today: string;
  /** The week that held today when the salon was opened. */
  readonly ids: { readonly startDate: DateTime; readonly endDate: DateTime };
  /** As it was chosen: chosen days have no id, and leave those of the period before. */
  readonly periodType: PeriodType;
  readonly periodByCustomDate: CustomPeriod;
  /** What is under way. */
  readonly intent?: { readonly rel: Step };
  readonly payoutId?: string;
  readonly comparingYear?: number;
  readonly isComparing?: boolean;
}

function today(): VisibleAccountingPeriod {
  const now = DateTime.now();
  const [startDate, endDate] = [now.startOf('week'), now.endOf('week')];
  const id = periodIdOf(now, PERIOD_TYPE_DAY);
  return {
    id,
    type: PERIOD_TYPE_DAY,
    today: id,
    ids: { startDate, endDate },
    periodType: PERIOD_TYPE_DAY,
    periodByCustomDate: { startDate, endDate: endDate.startOf('day') },
  };
}

const isRegular = (type: PeriodType): type is RegularPeriodType => type !== PERIOD_TYPE_CUSTOM_DATE;

const answered = reducer<VisibleAccountingPeriod>(today(), (slice) =>
  slice
    .on(currentDayHasChanged, (state) => {
      const day = periodIdOf(DateTime.now(), PERIOD_TYPE_DAY);
      return { ...state, today: day, id: state.id === state.today ? day : state.id };
    })
    .on(userSelectYear, ({ intent: _, ...state }, { periodId }) => ({ ...state, id: formatDate(periodId, 'year') }))
    .on(userNavigatedInVisibleAccountingPeriod, ({ intent: _, ...state }, { rel, periodId }) =>
      periodId ? { ...state, id: periodId } : { ...state, ...(rel && { intent: { rel } }) },
    )
    .on(userSwitchedPayout, (state, { payoutId }) => ({ ...state, payoutId }))
    .on(accountingPeriodHasLoaded, (state, { periodId, periodType, rel }) => {
      // The answer to a step that another one has overtaken counts no more.
      if (!rel || rel.rel !== state.intent?.rel || rel.periodId !== state.id || !isRegular(periodType)) return state;
      const { intent: _, ...settled } = state;
      return { ...settled, id: periodId, type: periodType };
    })
    .on(navAccountingPeriodByCustomDate, (state, { periodId }) => {
      const { startDate, endDate } = state.periodByCustomDate;
      const isComplete = periodId.startDate && periodId.endDate;
      return { ...state, periodByCustomDate: isComplete ? periodId : { ...periodId, startDate, endDate } };
    })
    .on(userSwitchedAccountingPeriodType, (state, { rel }) => ({
      ...state,
      periodType: rel,
      ...(isRegular(rel) && { intent: { rel } }),
    }))
    .on(userChoseYearToCompare, (state, { year }) => ({ ...state, comparingYear: year }))
    .on(userSelectedComparingStats, (state, { isComparing }) => ({ ...state, isComparing })),
);

/** The period that the dashboards show: today, whenever a salon is opened. */
export const visibleAccountingPeriod: Reducer<VisibleAccountingPeriod> = (state, action) =>
  answered(state ?? today(), action);

interface Neighbours {
  readonly prev?: string;
  readonly next?: string;
}

/** The neighbours of the periods that were shown, by the type and id of these. */
export const accountingPeriodSequences = reducer<Map<string, Neighbours>>(Map(), (slice) =>
  slice.on(accountingPeriodHasLoaded, (state, { periodId, periodType, rel }) => {
    if (!rel || (rel.rel !== 'prev' && rel.rel !== 'next')) return state;
    const [from, to] = [`${periodType}/${rel.periodId}`, `${periodType}/${periodId}`];
    const back = rel.rel === 'prev' ? 'next' : 'prev';
    return state
      .set(from, { ...state.get(from), [rel.rel]: periodId })
      .set(to, { ...state.get(to), [back]: rel.periodId });
  }),
);

const neighbour =
  (direction: keyof Neighbours) =>
  () =>
  (state: State, { periodId, periodType }: { periodId: string; periodType: PeriodType }): string | undefined =>
    state.pos.accountingPeriodSequences.get(`${periodType}/${periodId}`)?.[direction];

export const prevAccountingPeriodIdSelector = neighbour('prev');
export const nextAccountingPeriodIdSelector = neighbour('next');

export const visibleAccountingPeriodSelector = (state: State): VisibleAccountingPeriod =>
  state.pos.visibleAccountingPeriod;
export const visibleAccountingPeriodId = (state: State) => visibleAccountingPeriodSelector(state).id;
export const visibleAccountingPeriodType = (state: State) => visibleAccountingPeriodSelector(state).type;
export const visibleAccountingPeriods = (state: State) => visibleAccountingPeriodSelector(state).ids;
export const visibleAccountingPayout = (state: State) => visibleAccountingPeriodSelector(state).payoutId;
export const visibleAccountingPeriodIsLoading = (state: State): boolean =>
  Boolean(visibleAccountingPeriodSelector(state).intent);
/** With the days that are shown in its place, and what it is compared with. */
export const visibleStatisticsPeriod = createSelector(
  [visibleAccountingPeriodSelector],
  ({ id, type, periodType, periodByCustomDate, isComparing, comparingYear }): StatisticsPeriod => {
    const { startDate, endDate, comparingStartDate, comparingEndDate } = periodByCustomDate;
    const days = !isRegular(periodType) && startDate && endDate && { startDate, endDate };
    const comparedDays = comparingStartDate &&
      comparingEndDate && { startDate: comparingStartDate, endDate: comparingEndDate };
    return {
      periodId: id,
      periodType: type,
      ...(days && { days }),
      ...(isComparing && { comparedWith: (days && comparedDays) || comparingYear }),
    };
  },
);
/** The first instant of the period on screen. */
export const visibleAccountingPeriodDates = createSelector(
  [visibleAccountingPeriodId, visibleAccountingPeriodType],
  startOfPeriod,
);
