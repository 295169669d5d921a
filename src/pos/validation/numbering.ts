import { buffers } from 'redux-saga';
import { actionChannel, call, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { currentBusinessId, isConnected, presenceStatusChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { freePOSSequence, getPOSSequence, waiting } from '../../data/database';
import { windowName } from '../../data/thisWindow';
import { currentPOSPeriodHasChanged } from '../periods/actions';
import type { CurrentPosPeriod, PosPeriod } from '../periods/records';
import { currentPOSPeriod, isOutdated } from '../periods/selectors';
import type { StoredReceipt } from '../receipt';
import { receiptsSequenceWasSet } from '../sale/actions';
import { receiptsSequenceIn } from './receiptsSequence';

/** The sequence under which a window stands in a period. Whoever opened it has the first. */
export function sequenceOf({ sequences }: Pick<PosPeriod, 'sequences'>, window: string): number | undefined {
  const [sequence] = Object.entries(sequences ?? {}).find(([, holder]) => holder === window) ?? [];
  return sequence === undefined ? undefined : Number(sequence);
}

/** The period to which a sale of now belongs. */
export const openPeriodOfToday = (state: State): CurrentPosPeriod | undefined => {
  const period = currentPOSPeriod(state);
  return period?.createdAt && !period.closedAt && !isOutdated(period) ? period : undefined;
};

function* ownSequence(period: CurrentPosPeriod): SagaGenerator<number | undefined> {
  const reserved = sequenceOf(period, yield* call(windowName));
  return reserved ?? (yield* select(receiptsSequenceIn, period.id))?.sequence ?? undefined;
}

export interface NextReceipt {
  readonly periodId: string;
  readonly sequence: number;
  readonly number: number;
  /** Of the receipt before it in the sequence. */
  readonly lastSignature: string | null;
  /** With which signature the period before ended. */
  readonly lastPeriodSignature: string | null;
}

type Numbered = Pick<StoredReceipt, 'sequence' | 'number' | 'signature'>;

/**
 * The place of the next receipt of this window in a period, or nothing while it has no sequence there. It follows the
 * last one of the sequence, whether the store has it or it still waits on this tablet.
 */
export function* nextReceiptIn(
  period: CurrentPosPeriod,
  known?: NextReceipt['sequence'],
): SagaGenerator<NextReceipt | undefined> {
  const sequence = known ?? (yield* call(ownSequence, period));
  if (sequence === undefined) return undefined;
  const businessId = yield* select(currentBusinessId);
  const unsent: Readonly<Record<string, Numbered>> = yield* call(
    waiting,
    `pos_periods/${businessId}/${period.id}/receipts`,
  );
  const latest = (yield* select(receiptsSequenceIn, period.id))?.lastReceipt;
  const last = [...Object.values(period.receipts ?? {}), ...Object.values(unsent), ...(latest ? [latest] : [])]
    .filter((receipt) => receipt.sequence === sequence && receipt.number > 0)
    .reduce<Numbered | undefined>((one, other) => (one && one.number >= other.number ? one : other), undefined);
  return {
    periodId: period.id,
    sequence,
    number: (last?.number ?? 0) + 1,
    lastSignature: last?.signature || null,
    lastPeriodSignature: period.lastReceiptLastPeriodSignature ?? null,
  };
}

const FIRST_RANDOM_SEQUENCE = 100_000;
const RANDOM_SEQUENCES = 900_000;

/** Six digits, which no reservation reaches: two tablets without a connection hardly ever draw the same. */
const randomSequence = (): number => FIRST_RANDOM_SEQUENCE + Math.floor(Math.random() * RANDOM_SEQUENCES);

const PAUSE_AFTER_FAILURE = 5_000;

/** Nothing when the connection goes before the answer comes, or the server refuses. */
function* reserveSequence(businessId: string, periodId: string): SagaGenerator<number | undefined> {
  try {
    const { sequence } = yield* race({
      sequence: call(getPOSSequence, { businessId, periodId }),
      lost: take(presenceStatusChanged),
    });
    return sequence;
  } catch (error) {
    console.warn('No sequence of receipts could be reserved.', error);
    yield* delay(PAUSE_AFTER_FAILURE);
    return undefined;
  }
}

function* ensureSequence(businessId: string, window: string) {
  const period = yield* select(currentPOSPeriod);
  if (!period || period.closedAt) return true;
  const held = yield* select(receiptsSequenceIn, period.id);
  const reserved = sequenceOf(period, window);
  if (reserved !== undefined) {
    if (held?.sequence !== reserved) yield* put(receiptsSequenceWasSet({ sequence: reserved, periodId: period.id }));
    return true;
  }
  if (yield* select(isConnected)) {
    const sequence = yield* call(reserveSequence, businessId, period.id);
    if (sequence === undefined) return false;
    yield* put(receiptsSequenceWasSet({ sequence, periodId: period.id }));
    return true;
  }
  if (!held) yield* put(receiptsSequenceWasSet({ sequence: randomSequence(), periodId: period.id }));
  return true;
}

/** Gives this window a sequence of receipts in each period that is open, with or without a connection. */
export function* receiptsSequenceSideEffects({ businessId }: { businessId: string }): Generator {
  const window = yield* call(windowName);
  // Another period can open while the server is asked.
  const changes = yield* actionChannel([currentPOSPeriodHasChanged, presenceStatusChanged], buffers.sliding(1));
  while (true) {
    const isDone = yield* call(ensureSequence, businessId, window);
    if (isDone) yield* take(changes);
  }
}

/** Gives the sequence back when the salon is left, unless it has receipts or gets some that are on their way. */
export function* releaseReceiptsSequence(open: State) {
  const businessId = currentBusinessId(open);
  const period = currentPOSPeriod(open);
  const periodId = period?.id;
  const { sequence, lastReceipt } = receiptsSequenceIn(open, periodId) ?? {};
  if (!businessId || !periodId || !sequence || sequence >= FIRST_RANDOM_SEQUENCE || !isConnected(open)) return;
  if (lastReceipt || Object.values(period.receipts ?? {}).some((receipt) => receipt.sequence === sequence)) return;
  const unsent = yield* call(waiting, `pos_periods/${businessId}`);
  if (Object.keys(unsent).length === 0) yield* call(freePOSSequence, { businessId, periodId, sequence });
}
