/*
 * Turns news about unsent writes into prompts, toasts and log lines, and has old notes of writes
 * removed once a day. A refused write goes to showRefusal, which first lets showLostReceipt try a
 * prompt and shows a toast only if that returns false. Changes of protection show or remove one
 * lasting notice, and a connection that returns starts another check of the offline storage. The
 * saga at the end connects these handlers to their actions, some of them only once the environment
 * is known.
 */
import { call, delay, fork, put, type SagaGenerator, select, takeEvery } from 'typed-redux-saga';
import { waitEnvToBeDefined } from '../core/environment';
import { isConnected, presenceStatusChanged, pushPromptToQueue } from '../core/globalUI/state';
import { checkOfflineSafe } from '../core/localSettings';
import { action } from '../core/store/action';
import { PopToastAction, PushToastAction } from '../core/toasts/state';
import { formatDate, parseDate } from '../helpers/dates';
import { ifPossible } from '../helpers/errors';
import { formatPrice } from '../helpers/prices';
import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import type { Stored } from '../platform/firebase/protocol';
import { askBeforeLeaving } from '../platform/leaving';
import type { StoredReceipt } from '../pos/receipt';
import type { JournalEntry } from './journal';
import { databaseAt } from './shards';
import {
  endWrite,
  forgetOldWrites,
  hasUnprotectedWrites,
  holdsWrites,
  WRITE_WAS_REFUSED,
  WRITES_PROTECTION_CHANGED,
  withWaiting,
} from './writing';

const committingOfflineWritesFromMemory = action('COMMITTING_OFFLINE_WRITES_FROM_MEMORY');

interface Refused extends Pick<JournalEntry, 'values' | 'shard'> {
  /** Absent of one that the tablet doesn't keep. */
  readonly write?: string;
  readonly reason: string;
}

const writeWasRefused = action<Refused>(WRITE_WAS_REFUSED);
const protectionChanged = action<{ isProtected: boolean }>(WRITES_PROTECTION_CHANGED);

/** What the first part of a path is called on screen, where people know it. */
const NAMES: readonly (readonly [path: RegExp, name: string])[] = [
  [/^pos_periods\/.*\/receipts\//, 'receipt'],
  [/^pos_/, 'register'],
  [/^calendar_/, 'calendar'],
  [/^business_customers\//, 'customer'],
  [/^business_(products|stock)/, 'product'],
  [/gift_vouchers|cures/, 'voucher'],
  [/^business/, 'salon'],
];

/**
 * The first match wins, so narrow patterns have to stand before wide ones: a receipt also begins
 * with "pos_", and a customer with "business".
 */
const nameOf = (path: string): string => NAMES.find(([pattern]) => pattern.test(path))?.[1] ?? 'other';

/**
 * Captures the day that holds the receipt: "pos_periods/salon/day/receipts/one" gives
 * "pos_periods/salon/day". A path to a single field inside a receipt does not match.
 */
const RECEIPT = /^(pos_periods\/[^/]+\/[^/]+)\/receipts\/[^/]+$/;

/** What a path will hold once everything has arrived. */
async function expected(path: string, shard: string): Promise<Stored> {
  // Index 0 never picks one of the calendar databases, so the read goes to the main database of
  // the shard noted with the write, even if another salon is open by now.
  return withWaiting(path, await BVFirebaseManager.call('read', await databaseAt(0, shard), path));
}

/**
 * After a backup was put back, the day of a receipt can be gone: no later attempt will succeed. The notice comes again
 * until somebody has read it.
 */
function* showLostReceipt({ values, shard, write }: Refused): SagaGenerator<boolean> {
  const [path = '', receipt] = Object.entries(values).find(([each]) => RECEIPT.test(each)) ?? [];
  const period = RECEIPT.exec(path)?.[1];
  // Without the name of the write, the button of the prompt would have nothing to end; a receipt
  // that was to be deleted has no amount to show.
  if (!period || !receipt || !write) return false;
  // Only null means that the day is gone. Any other result, a found day included, leaves the
  // refusal to the ordinary toast.
  if ((yield* call(ifPossible, expected(`${period}/createdAt`, shard))) !== null) return false;
  const { vatIncludedTotal, gdhTimestamp }: StoredReceipt = receipt;
  const time = formatDate(parseDate(gdhTimestamp, 'digitsSecond'), 'dayLongMonthTime');
  // The write is ended by the button and not here, so a prompt that nobody has confirmed does not
  // settle it.
  yield* put(
    pushPromptToQueue({
      localizedText: 'database/lostReceipt',
      localizedArgs: { amount: formatPrice(vatIncludedTotal), time },
      actions: [{ localizedText: 'actions/ok', onPress: () => endWrite(write) }],
    }),
  );
  return true;
}

function* showRefusal({ payload }: ReturnType<typeof writeWasRefused>) {
  const paths = Object.keys(payload.values);
  console.error(`The database refused to write ${paths.join(', ')}: ${payload.reason}`);
  if (yield* call(showLostReceipt, payload)) return;
  const names = new Set(paths.map(nameOf));
  // One toast covers the whole write, however many paths it has. The order of NAMES decides: a
  // write to a customer and a receipt is announced as a receipt. "other" remains when no path has
  // a name.
  const [, name = 'other'] = NAMES.find(([, each]) => names.has(each)) ?? [];
  yield* put(PushToastAction({ type: 'error', title: `database/refused/${name}`, body: 'database/refused/body' }));
}

/**
 * Shared by the push and the pop, so that the notice can be taken away again once writes are
 * protected.
 */
const NOTICE = 'writes-are-not-kept';
/** The longest that a timer can wait, some weeks. */
const LASTING = 2 ** 31 - 1;

function* showProtection({ payload: { isProtected } }: ReturnType<typeof protectionChanged>) {
  yield* put(
    isProtected
      ? PopToastAction(NOTICE)
      : PushToastAction({
          id: NOTICE,
          type: 'error',
          title: 'database/storageFull/title',
          body: 'database/storageFull/body',
          duration: LASTING,
        }),
  );
}

function* connectionHasChanged({ payload }: ReturnType<typeof presenceStatusChanged>) {
  if (!payload.connected) return;
  // The client sends by itself what it still holds.
  if (holdsWrites()) yield* put(committingOfflineWritesFromMemory());
  yield* call(checkOfflineSafe);
}

const PAUSE_BEFORE_TIDYING = 10 * 60_000;
const DAY = 24 * 3_600_000;

function* forgetWrites() {
  yield* delay(PAUSE_BEFORE_TIDYING);
  while (true) {
    // Caught inside the loop, because an error that left this fork would also end the saga that
    // started it, and its listeners with it.
    try {
      // A round without a connection is skipped, and the next one comes a day later.
      if (yield* select(isConnected)) yield* call(forgetOldWrites);
    } catch (error) {
      console.warn('Notes of earlier writes could not be removed.', error);
    }
    yield* delay(DAY);
  }
}

/** Tells what becomes of the writes that the tablet keeps until the server has them. */
export function* unsentWritesSideEffects(): Generator {
  // These two listen before the first wait, since an action dispatched while nobody listens is not
  // delivered later.
  yield* takeEvery(writeWasRefused, showRefusal);
  yield* takeEvery(protectionChanged, showProtection);
  yield* call(askBeforeLeaving, hasUnprotectedWrites);
  yield* call(waitEnvToBeDefined);
  yield* call(checkOfflineSafe);
  yield* takeEvery(presenceStatusChanged, connectionHasChanged);
  yield* fork(forgetWrites);
}
