import { call, put, select, takeEvery } from 'typed-redux-saga';
import type { ActionCreator } from '../../core/store/action';
import { PushToastAction } from '../../core/toasts/state';
import {
  fetchAbsolutePeriod,
  fetchCancelledReceiptPeriod,
  fetchFirstPeriod,
  fetchRelatedPeriod,
} from '../../data/database';
import {
  cancelledReceiptPeriodId,
  posPeriodHasLoaded,
  posPeriodNavigationFailed,
  userNavigatedInVisiblePOSPeriod,
  userNavigatedToAbsolutePOSPeriod,
} from './actions';
import type { PosPeriod } from './records';
import { visiblePeriodCreatedAt, visiblePeriodId } from './selectors';
import { nextPosPeriodIdSelector, prevPosPeriodIdSelector } from './state';

/** Reads the periods that the screens need and that nobody follows: one at a time, when they are asked for. */

type Found = Readonly<Record<string, PosPeriod>> | null;

const firstOf = (found: Found) => {
  const [entry] = Object.entries(found ?? {});
  return { periodId: entry?.[0] ?? null, period: entry?.[1] ?? null };
};

const neighbourIds = { prev: prevPosPeriodIdSelector(), next: nextPosPeriodIdSelector() };

function* loadNeighbourPosPeriod(
  businessId: string,
  { rel }: ReturnType<typeof userNavigatedInVisiblePOSPeriod>['payload'],
) {
  const periodId = yield* select(visiblePeriodId);
  if (!rel || !periodId) return;
  const isKnown = (yield* select(neighbourIds[rel], { periodId })) !== undefined;
  const createdAt = yield* select(visiblePeriodCreatedAt);
  // A step towards a neighbour that is known to be missing ends here.
  const found =
    isKnown || createdAt === undefined
      ? null
      : yield* call(fetchRelatedPeriod, {
          businessId,
          createdAt: rel === 'prev' ? createdAt - 1 : createdAt + 1,
          rel,
        });
  yield* put(posPeriodHasLoaded({ ...firstOf(found), rel: { periodId, rel } }));
}

function* loadPosPeriodOfDay(
  businessId: string,
  { date }: ReturnType<typeof userNavigatedToAbsolutePOSPeriod>['payload'],
) {
  const day = { businessId, date: date.startOf('day').toMillis() };
  const found = (yield* call(fetchAbsolutePeriod, day)) ?? (yield* call(fetchFirstPeriod, { businessId }));
  yield* put(posPeriodHasLoaded(firstOf(found)));
}

function* loadCancelledReceiptPosPeriod(
  businessId: string,
  { periodId }: ReturnType<typeof cancelledReceiptPeriodId>['payload'],
) {
  if (!periodId) return;
  const period = yield* call(fetchCancelledReceiptPeriod, { businessId, periodId });
  yield* put(posPeriodHasLoaded({ periodId, period }));
}

export function* posPeriodNavigationSideEffects({ businessId }: { businessId: string }): Generator {
  const answer = <Payload>(
    creator: ActionCreator<never, Payload>,
    load: (businessId: string, payload: Payload) => Generator,
    isVisible: boolean,
  ) =>
    takeEvery(creator.type, function* ({ payload }: { type: string; payload: Payload }) {
      try {
        yield* call(load, businessId, payload);
      } catch (error) {
        console.warn('A period of the register could not be read.', error);
        if (!isVisible) return;
        yield* put(posPeriodNavigationFailed());
        yield* put(PushToastAction({ type: 'error', body: 'pos/period/manager/notLoaded' }));
      }
    });
  yield* answer(userNavigatedInVisiblePOSPeriod, loadNeighbourPosPeriod, true);
  yield* answer(userNavigatedToAbsolutePOSPeriod, loadPosPeriodOfDay, true);
  yield* answer(cancelledReceiptPeriodId, loadCancelledReceiptPosPeriod, false);
}
