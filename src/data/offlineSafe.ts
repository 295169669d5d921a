import { buffers } from 'redux-saga';
import {
  actionChannel,
  call,
  delay,
  fork,
  put,
  race,
  type SagaGenerator,
  select,
  take,
  takeEvery,
} from 'typed-redux-saga';
import { authStatusChanged, currentUserId } from '../auth/state';
import { waitEnvToBeDefined } from '../core/environment';
import { currentBusinessId, isConnected, presenceStatusChanged } from '../core/globalUI/state';
import { getOfflineSafe, getOfflineSafePlaces, setOfflineSafe } from '../core/localSettings';
import { action } from '../core/store/action';
import { PushToastAction } from '../core/toasts/state';
import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import type { Stored } from '../platform/firebase/protocol';
import { signInCount } from './accounts';
import * as database from './database';
import { raise } from './events';
import { isJournalEntry, Journal, type JournalEntry } from './journal';
import { currentShard } from './shards';
import { type Inheritance, inheritances, lookAfter, windowName, windowPlace } from './thisWindow';
import { INVALID_WRITE, observed, WRITE_WAS_REFUSED } from './writing';

export const committingOfflineWrites = action('COMMITTING_OFFLINE_WRITES');
export const committingOfflineWritesFromMemory = action('COMMITTING_OFFLINE_WRITES_FROM_MEMORY');
const availabilitiesWereInvalidated = action('AVAILABILITIES_WERE_INVALIDATED');
const writeWasRefused = action<{ paths: readonly string[]; reason: string }>(WRITE_WAS_REFUSED, ['paths', 'reason']);

const journalHasGrown = action('JOURNAL_HAS_GROWN');

/** What the journal keeps, and all that it ever carries out. */
const WRITES = {
  updateMap: database.updateMap,
  updateNode: database.updateNode,
  persist: database.persist,
  persistMap: database.persistMap,
  persistMapWithEvent: database.persistMapWithEvent,
  updateMapWithEvent: database.updateMapWithEvent,
  persistMapWithTimestamp: database.persistMapWithTimestamp,
  updateMapWithTimestamp: database.updateMapWithTimestamp,
  remove: database.remove,
  persistVevent: database.persistVevent,
  removeVevent: database.removeVevent,
  updateVeventHonored: database.updateVeventHonored,
  markVeventAsUpdated: database.markVeventAsUpdated,
  persistBinding: database.persistBinding,
  removeBinding: database.removeBinding,
  persistAttendance: database.persistAttendance,
  persistInTimeclock: database.persistInTimeclock,
  updateMapFromTimeclock: database.updateMapFromTimeclock,
  removeFromTimeClock: database.removeFromTimeClock,
  persistTimeClock: database.persistTimeClock,
  persistTimeClockCode: database.persistTimeClockCode,
  deleteTimeClockCode: database.deleteTimeClockCode,
} as const;

const READS = { pushId: database.pushId, pushIds: database.pushIds, getTimestamp: database.getTimestamp } as const;

type WriteName = keyof typeof WRITES;
type Operations = typeof WRITES & typeof READS;

/** Operations of a domain that are made of several writes, each of which goes through here by itself. */
type Compound = (...args: never[]) => Generator;
const compounds = new Map<string, Compound>();

export function offerCompounds(operations: Readonly<Record<string, Compound>>): void {
  for (const [name, operation] of Object.entries(operations)) compounds.set(name, operation);
}

const journal = new Journal();
let opened = (): void => undefined;
const opening = new Promise<void>((resolve) => {
  opened = resolve;
});

/** Writes that the client holds, with the sign-in under which they were handed to it. */
const underway = new Map<JournalEntry, number>();

const nameOf = (entry: JournalEntry): string => entry.write[0];

const REFUSALS = ['PERMISSION_DENIED', 'INVALID_DATA', INVALID_WRITE];

/** Anything else, such as a full disk of the server, leaves the write for the next attempt. */
const isRefused = (reason: string): boolean => REFUSALS.some((refusal) => reason.includes(refusal));

function settle(entry: JournalEntry, error?: unknown): void {
  if (!underway.has(entry)) return;
  const isSameSignIn = underway.get(entry) === signInCount();
  underway.delete(entry);
  if (error !== undefined && !(isSameSignIn && isRefused(String(error)))) {
    console.warn(`The write "${nameOf(entry)}" waits for another attempt.`, error);
    return;
  }
  journal.remove(entry);
  if (error !== undefined) {
    raise(WRITE_WAS_REFUSED, { paths: entry.write.slice(1, 2).map(String), reason: String(error) });
  }
}

/** Calls an operation whose arguments were checked where the call was written. */
const perform = (operation: object, args: readonly unknown[]) =>
  typeof operation === 'function' ? Reflect.apply(operation, undefined, args) : undefined;

/** Hands an entry to the database client, which sends it now or when there is a connection. */
function commit(entry: JournalEntry, name: WriteName): [taken: Promise<unknown>, settled: Promise<void>] {
  const { shard, at, user, writer, number } = entry;
  const [taken, confirmed] = observed({ shard, at, mark: { user, writer, number } }, () =>
    perform(WRITES[name], entry.write.slice(1)),
  );
  underway.set(entry, signInCount());
  return [
    taken,
    confirmed.then(
      () => settle(entry),
      (error: unknown) => settle(entry, error),
    ),
  ];
}

/** With a connection, a confirmation mostly comes before it would be worth the trouble to store anything. */
const QUICK_ANSWER = 30;

async function keep(entry: JournalEntry, settled: Promise<void>, isConnected: boolean): Promise<void> {
  if (isConnected) await Promise.race([settled, new Promise((resolve) => setTimeout(resolve, QUICK_ANSWER))]);
  if (underway.has(entry)) await Promise.race([settled, journal.save()]);
  // Not written now, and so left for the next attempt.
  if (!underway.has(entry) && journal.all().includes(entry)) await journal.save();
}

/** Resolves when the write was taken and closing the page loses it no more. */
async function make(name: WriteName, write: Omit<JournalEntry, 'writer' | 'number'>, isConnected: boolean) {
  await opening;
  // What waits for another attempt is older, and must not replace this.
  for (const earlier of leftFor(write.user)) repeat(earlier);
  const entry = journal.add(write);
  try {
    const [taken, settled] = commit(entry, name);
    const result = await taken;
    await keep(entry, settled, isConnected);
    return result;
  } catch (error) {
    underway.delete(entry);
    journal.remove(entry);
    throw error;
  }
}

function* performOther(operation: object, args: readonly unknown[]): SagaGenerator<Stored> {
  return yield* call(perform, operation, args);
}

function* performWrite(name: WriteName, args: readonly unknown[]): SagaGenerator<Stored> {
  const user = yield* select(currentUserId);
  // Nobody could make the write again.
  if (!user) return yield* call(() => perform(WRITES[name], args));
  const business = yield* select(currentBusinessId);
  const write = { write: [name, ...args], user, business, shard: currentShard(), at: Date.now() } as const;
  // No task: one that is cancelled, as when the salon is left, would leave the write unprotected.
  return yield* call(make, name, write, yield* select(isConnected));
}

type CompoundName = readonly [name: string, module: 'vevents' | 'firebase'];
type Operation = keyof Operations | CompoundName;
type Arguments<Name> = Name extends keyof Operations ? Parameters<Operations[Name]> : unknown[];
type Result<Name> = Name extends keyof Operations ? Awaited<ReturnType<Operations[Name]>> : unknown;

const isWrite = (name: string): name is WriteName => Object.hasOwn(WRITES, name);
const isRead = (name: string): name is keyof typeof READS => Object.hasOwn(READS, name);

/**
 * Performs an operation of the database. A write is sent at once, connected or not; when this returns, closing the page
 * loses it no more.
 */
export function* offlineSafe<Name extends Operation>(
  operation: Name,
  ...args: Arguments<Name>
): SagaGenerator<Result<Name>> {
  const name = typeof operation === 'string' ? operation : operation[0];
  const compound = compounds.get(name);
  if (isWrite(name)) return yield* performWrite(name, args);
  if (isRead(name)) return yield* performOther(READS[name], args);
  if (compound) return yield* performOther(compound, args);
  throw new Error(`There is no operation "${name}".`);
}

function* readJournal(place: number) {
  try {
    const list = yield* call(getOfflineSafe, place);
    return Array.isArray(list) ? list.filter(isJournalEntry) : [];
  } catch (error) {
    console.error('The journal of unsent writes cannot be read.', error);
    return [];
  }
}

/** Entries of earlier runs, and those that were refused while somebody else was signed in. */
const leftFor = (user: string): readonly JournalEntry[] =>
  journal.all().filter((entry) => entry.user === user && !underway.has(entry));

/** For writes that the server could not take, though there is a connection. */
const PAUSE_BETWEEN_ATTEMPTS = 60_000;

async function repeat(entry: JournalEntry): Promise<void> {
  const name = nameOf(entry);
  try {
    if (!isWrite(name)) throw new Error('It is no write.');
    const [taken, settled] = commit(entry, name);
    await taken;
    await settled;
  } catch (error) {
    console.error(`The journal names "${name}", which cannot be carried out.`, error);
    journal.remove(entry);
  }
}

function* commitLeftWrites() {
  const user = yield* select(currentUserId);
  if (!user || !(yield* select(isConnected))) return;
  const left = leftFor(user);
  if (left.length === 0) return;
  yield* put(committingOfflineWrites());
  // In their order, and none waits for the answer to another: what is written from now on must come after them all.
  yield* call(() => Promise.all(left.map(repeat)));
  yield* put(availabilitiesWereInvalidated());
}

const PAUSE_BETWEEN_LOOKS = 60_000;

/** When the browser is opened again, fewer windows may be opened than were closed. */
function* lookAfterOtherWindows() {
  while (true) {
    try {
      yield* call(lookAfter, yield* call(getOfflineSafePlaces));
    } catch (error) {
      console.error('What other windows have left cannot be read.', error);
    }
    yield* race([take(presenceStatusChanged), delay(PAUSE_BETWEEN_LOOKS)]);
  }
}

/** What another window has left goes into the own journal first, and only then out of the other. */
function* takeOver({ place, isOlder }: Inheritance) {
  // A window that was closed just now may be opened again and write on. What it has left must be sent before that, and so
  // waits there until there is a connection.
  if (!isOlder && !(yield* select(isConnected))) return;
  const left = yield* call(readJournal, place);
  if (left.length > 0 && (yield* call(() => journal.inherit(left)))) yield* call(setOfflineSafe, null, place);
}

function* inheritJournals() {
  while (true) {
    const inheritance = yield* take(inheritances);
    try {
      yield* call(takeOver, inheritance);
    } catch (error) {
      console.error('What another window has left stays there as well.', error);
    }
    inheritance.isTakenOver();
    yield* put(journalHasGrown());
  }
}

const PAUSE_BETWEEN_TIDYING = 10 * 60_000;

/** The notes that the database has of this window's writes serve only as long as the writes are kept here. */
function* forgetArrivedWrites() {
  while (true) {
    yield* delay(PAUSE_BETWEEN_TIDYING);
    const arrived = journal.arrived(yield* select(currentUserId));
    if (arrived === undefined || !(yield* select(isConnected)) || !(yield* call(() => journal.save()))) continue;
    try {
      yield* call(async () =>
        BVFirebaseManager.call('forgetWrites', `${await windowName()}-`, journal.writer, arrived),
      );
    } catch (error) {
      console.warn('Notes of earlier writes could not be removed.', error);
    }
  }
}

function* connectionHasChanged({ payload }: ReturnType<typeof presenceStatusChanged>) {
  if (!payload.connected) return;
  // The client sends by itself what it still holds.
  if (underway.size > 0) yield* put(committingOfflineWritesFromMemory());
  yield* call(readJournal, yield* call(windowPlace));
}

function* showRefusal({ payload: { paths, reason } }: ReturnType<typeof writeWasRefused>) {
  console.error(`The database refused to write ${paths.join(', ')}: ${reason}`);
  yield* put(PushToastAction({ type: 'error', title: 'database/refused/title', body: 'database/refused/body' }));
}

export function* offlineSafeSideEffects(): Generator {
  yield* call(waitEnvToBeDefined);
  yield* takeEvery(writeWasRefused, showRefusal);
  const chances = yield* actionChannel([presenceStatusChanged, authStatusChanged, journalHasGrown], buffers.sliding(1));
  if (!journal.writer) {
    const left = yield* call(readJournal, yield* call(windowPlace));
    yield* call(() => journal.open(left));
    opened();
  }
  yield* takeEvery(presenceStatusChanged, connectionHasChanged);
  yield* fork(inheritJournals);
  yield* fork(lookAfterOtherWindows);
  yield* fork(forgetArrivedWrites);
  while (true) {
    yield* call(commitLeftWrites);
    yield* race([take(chances), delay(PAUSE_BETWEEN_ATTEMPTS)]);
  }
}
