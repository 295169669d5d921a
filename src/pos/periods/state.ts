import { Map } from 'immutable';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import { CANCELLED_RECEIPT_STATUS } from '../../core/vocabulary';
import { keepEqual } from '../../helpers/keepEqual';
import { asList } from '../../helpers/lists';
import { withReadableReceipts } from '../readableReceipt';
import type { ReceiptReference, StoredReceipt } from '../receipt';
import { receiptWasCancelled, userRequestedReceipt } from '../sale/actions';
import {
  currentPOSPeriodHasChanged,
  openPOSPeriodsHaveChanged,
  posPeriodHasLoaded,
  posPeriodNavigationFailed,
  posStatusHasSwitched,
  receiptWasDuplicated,
  updateReceiptStatus,
  userNavigatedInVisiblePOSPeriod,
  userNavigatedToAbsolutePOSPeriod,
} from './actions';
import type { CurrentPosPeriod, Direction, HeldPosPeriod, PosPeriod } from './records';

interface CurrentPeriod {
  readonly period: CurrentPosPeriod | null;
  /** Whether the database has told which it is, or that there is none. */
  readonly hasArrived: boolean;
  readonly posStatusHasSwitched: boolean;
}

const noCurrentPeriod: CurrentPeriod = { period: null, hasArrived: false, posStatusHasSwitched: false };

/** The latest period of the salon, open or closed. */
export const currentPeriod = reducer<CurrentPeriod>(noCurrentPeriod, (slice) =>
  slice
    .on(currentPOSPeriodHasChanged, (state, { period, periodId }) =>
      keepEqual(state, {
        ...state,
        hasArrived: true,
        period: period && periodId ? { ...withReadableReceipts(period), id: periodId } : null,
      }),
    )
    .on(posStatusHasSwitched, (state) => ({ ...state, posStatusHasSwitched: true })),
);

export type HeldPosPeriods = Map<string, HeldPosPeriod>;

function changeReceipt(
  periods: HeldPosPeriods,
  { periodId, receiptId }: ReceiptReference,
  changes: Partial<StoredReceipt>,
): HeldPosPeriods {
  const period = periods.get(periodId);
  const receipt = period?.receipts?.[receiptId];
  if (!receipt) return periods;
  return periods.set(periodId, {
    ...period,
    receipts: { ...period.receipts, [receiptId]: { ...receipt, ...changes } },
  });
}

function removeReceipt(periods: HeldPosPeriods, periodId: string | undefined, receiptId: string | undefined) {
  const period = periods.get(periodId ?? '');
  if (!period?.receipts || !receiptId || !(receiptId in period.receipts)) return periods;
  const { [receiptId]: _, ...receipts } = period.receipts;
  return periods.set(periodId ?? '', { ...period, receipts });
}

/** Marks the sales that a period cancels: all of them, or those of one other period. */
const withCancelled = (periods: HeldPosPeriods, periodId: string, soldIn?: string): HeldPosPeriods =>
  Object.entries(periods.get(periodId)?.receipts ?? {}).reduce(
    (held, [receiptId, { cancelling }]) =>
      cancelling && (soldIn === undefined || cancelling.periodId === soldIn)
        ? changeReceipt(held, cancelling, { status: CANCELLED_RECEIPT_STATUS, cancelledBy: { periodId, receiptId } })
        : held,
    periods,
  );

/** Takes a period in, with what it says of receipts in other periods, and what those say of its own. */
function holdPeriod(periods: HeldPosPeriods, periodId: string, stored: PosPeriod): HeldPosPeriods {
  const period = withReadableReceipts(stored);
  const others = [...periods.keys()].filter((id) => id !== periodId);
  const marked = others.reduce(
    (held, id) => withCancelled(held, id, periodId),
    withCancelled(periods.set(periodId, period), periodId),
  );
  const left = asList(period.deletedReceipts).reduce(
    (held, deleted) =>
      removeReceipt(
        removeReceipt(held, deleted.posPeriodId, deleted.receiptId),
        deleted.cancelledByPosPeriodId,
        deleted.cancelledByReceiptId,
      ),
    marked,
  );
  return left.map((each, id) => keepEqual(periods.get(id), each));
}

const soundPeriods = (periods: Readonly<Record<string, PosPeriod>> | null): [string, PosPeriod][] =>
  Object.entries(periods ?? {}).filter(([, { createdAt }]) => createdAt);

/** The ids of the periods that are open, the first one first. */
export const openPeriods = reducer<readonly string[]>([], (slice) =>
  slice.on(openPOSPeriodsHaveChanged, (state, { periods: open }) =>
    keepEqual(
      state,
      soundPeriods(open)
        .sort(([, one], [, other]) => (one.createdAt ?? 0) - (other.createdAt ?? 0))
        .map(([periodId]) => periodId),
    ),
  ),
);

/** The periods that screens show, by id. */
export const periods = reducer<HeldPosPeriods>(Map(), (slice) =>
  slice
    .on(currentPOSPeriodHasChanged, (state, { periodId, period }) =>
      periodId && period ? holdPeriod(state, periodId, period) : state,
    )
    .on(openPOSPeriodsHaveChanged, (state, { periods: open }) =>
      soundPeriods(open).reduce((held, [periodId, period]) => holdPeriod(held, periodId, period), state),
    )
    .on(posPeriodHasLoaded, (state, { periodId, period }) => {
      if (periodId && period) return holdPeriod(state, periodId, period);
      // Nothing was there: what waits for it must see that.
      return periodId && state.get(periodId)?.loading ? state.delete(periodId) : state;
    })
    .on(userRequestedReceipt, (state, { periodId }) =>
      state.has(periodId) ? state : state.set(periodId, { loading: true }),
    )
    .on(receiptWasCancelled, (state, receipt) => changeReceipt(state, receipt, { status: CANCELLED_RECEIPT_STATUS }))
    .on(receiptWasDuplicated, (state, { duplicateNumber, ...receipt }) =>
      changeReceipt(state, receipt, { duplicateNumber }),
    )
    .on(updateReceiptStatus, (state, { status, ...receipt }) => changeReceipt(state, receipt, { status })),
);

interface VisiblePeriod {
  readonly id?: string;
  /** What is being looked for: a neighbour, or the period of a day. */
  readonly intent?: { readonly rel?: Direction; readonly date?: unknown };
}

/** The period that the screens show. It follows the register when a new period opens. */
export const visiblePeriod = reducer<VisiblePeriod>({}, (slice) =>
  slice
    .on(currentPOSPeriodHasChanged, (state, { periodId, wasJustOpened }) =>
      (state.id && !wasJustOpened) || !periodId ? state : { ...state, id: periodId },
    )
    .on(userNavigatedInVisiblePOSPeriod, (state, { rel, periodId }) =>
      periodId ? { id: periodId } : { ...state, intent: { rel } },
    )
    .on(userNavigatedToAbsolutePOSPeriod, (state, { date }) => ({ ...state, intent: { ...state.intent, date } }))
    .on(posPeriodNavigationFailed, ({ id }) => ({ id }))
    .on(posPeriodHasLoaded, (state, { periodId, rel }) => {
      const { id, intent } = state;
      const isWanted = intent?.date || (intent?.rel && rel?.rel === intent.rel && rel.periodId === id);
      if (!isWanted) return state;
      return { id: periodId ?? id };
    }),
);

interface Neighbours {
  /** The id of the neighbour; null when there is none. Missing until somebody has looked. */
  readonly prev?: { readonly periodId: string | null };
  readonly next?: { readonly periodId: string | null };
}

const opposite: Readonly<Record<Direction, Direction>> = { prev: 'next', next: 'prev' };

export const periodSequences = reducer<Map<string, Neighbours>>(Map(), (slice) =>
  slice
    .on(posPeriodHasLoaded, (state, { periodId, rel }) => {
      if (!rel) return state;
      const from = state.set(rel.periodId, { ...state.get(rel.periodId), [rel.rel]: { periodId } });
      return periodId
        ? from.set(periodId, { ...from.get(periodId), [opposite[rel.rel]]: { periodId: rel.periodId } })
        : from;
    })
    // What was the last period has a successor now.
    .on(currentPOSPeriodHasChanged, (state, { wasJustOpened }) =>
      wasJustOpened ? state.map(({ prev, next }) => (next?.periodId === null ? { prev } : { prev, next })) : state,
    ),
);

const neighbour =
  (direction: Direction) =>
  () =>
  (state: State, { periodId }: { periodId?: string | null }): string | null | undefined =>
    state.pos.periodSequences.get(periodId ?? '')?.[direction]?.periodId;

/** The id of the neighbour, null when there is none, and nothing while nobody has looked. */
export const prevPosPeriodIdSelector = neighbour('prev');
export const nextPosPeriodIdSelector = neighbour('next');
