import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import type { Stored, WriteMark } from '../platform/firebase/protocol';
import { signedInUser, signInCount } from './accounts';
import { availabilitiesMayHaveChanged, availabilitiesWereInvalidated } from './availabilities';
import { raise } from './events';
import { idOf, Journal, type JournalEntry, type Values, type WhenLate } from './journal';
import { withoutOvertaken, writtenOver } from './overwriting';
import { currentShard, databaseAt, getCalendarsShardIndex, timeclockDatabase } from './shards';
import { normaliseRecord } from './values';

/**
 * The one way into the database. What is written is kept on the tablet until the server has it: when a write was taken,
 * closing the page loses it no more, with or without a connection.
 */

export const WRITE_WAS_REFUSED = 'DATABASE_WRITE_WAS_REFUSED';
export const WRITES_PROTECTION_CHANGED = 'WRITES_PROTECTION_CHANGED';
export const COMMITTING_OFFLINE_WRITES = 'COMMITTING_OFFLINE_WRITES';
/** The reason of a write that must be kept, but couldn't be. */
export const NOT_KEPT = 'NOT_KEPT';

export interface WriteOptions {
  /**
   * Only the first write of its kind counts, as when two tablets close the same day. When another one was first, this
   * write is dropped and the action follows, also after the page was closed meanwhile.
   */
  readonly whenLate?: WhenLate;
  /** Rejects with NOT_KEPT instead of writing what would be lost with the page. */
  readonly mustBeKept?: boolean;
  /** Further writes, without which the first must not stay. They are made right after it, also when the page closes. */
  readonly followedBy?: readonly { readonly values: Values; readonly whenLate?: WhenLate }[];
  /** Told when the server has the write, unless the page was closed meanwhile. */
  readonly onConfirmed?: () => void;
}

interface Settling {
  readonly confirm: () => void;
  readonly refuse: (reason: string) => void;
}

let writes = 0;
let isConnected = false;
const settling = new Map<number, Settling>();

BVFirebaseManager.listen((event) => {
  if (event.about !== 'write') return;
  const write = settling.get(event.write);
  settling.delete(event.write);
  if (event.refusal === undefined) write?.confirm();
  else write?.refuse(event.refusal);
});

interface Handed {
  /** The own listeners have seen the values. Rejects when the client can't write them at all. */
  readonly taken: Promise<unknown>;
  /** The server has them on disk. */
  readonly confirmed: Promise<unknown>;
}

function send(database: string, values: Values, mark?: WriteMark): Handed {
  writes += 1;
  const write = writes;
  const confirmed = new Promise<void>((resolve, reject) => {
    settling.set(write, { confirm: resolve, refuse: (reason) => reject(new Error(reason)) });
  });
  const taken = BVFirebaseManager.call('write', database, write, values, mark);
  taken.catch(() => settling.delete(write));
  return { taken, confirmed };
}

type Written = Pick<JournalEntry, 'values' | 'shard' | 'isTimeclock'>;

/** What belongs to one database is written there in one step. */
async function hand({ values, shard, isTimeclock }: Written, mark?: WriteMark): Promise<Handed> {
  const databases = new Map<string, Record<string, Stored>>();
  for (const [path, value] of Object.entries(values)) {
    const name = await (isTimeclock ? timeclockDatabase() : databaseAt(getCalendarsShardIndex(path), shard));
    databases.set(name, { ...databases.get(name), [path]: value });
  }
  const handed = [...databases].map(([name, part]) => send(name, part, mark));
  const confirmed = Promise.all(handed.map((each) => each.confirmed));
  confirmed.catch(() => undefined);
  return { taken: Promise.all(handed.map((each) => each.taken)), confirmed };
}

const journal = new Journal();

/** Writes that the client holds, with the sign-in under which they were handed to it. */
const underway = new Map<string, number>();
/** Writes that the server has refused, with the sign-in under which it did: they are offered again at the next one. */
const refused = new Map<string, number>();

const REFUSALS = ['PERMISSION_DENIED', 'INVALID_DATA'];

/** Anything else, such as a full disk of the server, leaves the write for the next attempt. */
const isRefusal = (reason: string): boolean => REFUSALS.some((refusal) => reason.includes(refusal));

const wasRefused = (entry: JournalEntry): boolean => refused.get(idOf(entry)) === signInCount();

/** For writes that the server could not take, though there is a connection. */
const PAUSE_BETWEEN_ATTEMPTS = 60_000;
let attempt: ReturnType<typeof setTimeout> | undefined;

function settleRefusal(entry: JournalEntry, reason: string): void {
  const isSameSignIn = underway.get(idOf(entry)) === signInCount();
  underway.delete(idOf(entry));
  if (!isSameSignIn || !isRefusal(reason)) {
    console.warn(`A write waits for another attempt: ${reason}`);
    clearTimeout(attempt);
    attempt = setTimeout(offerLeftWrites, PAUSE_BETWEEN_ATTEMPTS);
  } else if (entry.whenLate) {
    const { type, payload, makesAnew } = entry.whenLate;
    if (makesAnew) underway.set(idOf(entry), signInCount());
    else journal.remove(entry);
    raise(type, { ...Object(payload), ...(makesAnew && { write: idOf(entry), at: entry.at }) });
  } else {
    refused.set(idOf(entry), signInCount());
    raise(WRITE_WAS_REFUSED, { values: entry.values, shard: entry.shard, write: idOf(entry), reason });
  }
}

/** A refused write was made anew, or isn't wanted any more. */
export function endWrite(id: string): void {
  underway.delete(id);
  const entry = journal.all().find((each) => idOf(each) === id);
  if (entry) journal.remove(entry);
}

interface Committed {
  readonly taken: Promise<unknown>;
  /** True when it was confirmed, false when it was refused in one way or another. */
  readonly settled: Promise<boolean>;
}

/** Hands an entry to the database client, which sends it now or when there is a connection. */
async function commit(entry: JournalEntry): Promise<Committed> {
  const { user, writer, number } = entry;
  underway.set(idOf(entry), signInCount());
  const { taken, confirmed } = await hand(entry, { user, writer, number });
  const settled = confirmed.then(
    () => {
      underway.delete(idOf(entry));
      journal.remove(entry);
      return true;
    },
    (error: Error) => {
      settleRefusal(entry, error.message);
      return false;
    },
  );
  taken.catch((error: unknown) => {
    console.error(`The database has no place for ${Object.keys(entry.values).join(', ')}.`, error);
    underway.delete(idOf(entry));
    journal.remove(entry);
  });
  return { taken, settled };
}

/** What earlier runs, other windows and failed attempts have left. */
const leftWrites = (user: string): readonly JournalEntry[] =>
  journal.all().filter((entry) => entry.user === user && !underway.has(idOf(entry)) && !wasRefused(entry));

async function commitLeftWrites(user: string): Promise<readonly Committed[]> {
  const committed: Committed[] = [];
  for (const entry of leftWrites(user)) committed.push(await commit(entry));
  return committed;
}

let turn: Promise<unknown> = Promise.resolve();

/** One after another, so that writes reach the client in the order in which they were made. */
function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
  const result = turn.then(work);
  turn = result.catch(() => undefined);
  return result;
}

/** Left writes were handed over, which is told once there is a connection. */
let isUnannounced = false;

/**
 * Hands over what waits on this tablet, so that the store shows it and it is sent as soon as there is a connection.
 * Resolves when the own listeners have seen it.
 */
export async function offerLeftWrites(): Promise<void> {
  const handed = await inTurn(async () => {
    const user = signedInUser();
    if (!user) return [];
    await journal.refresh();
    return commitLeftWrites(user);
  });
  isUnannounced ||= handed.length > 0;
  if (isUnannounced && isConnected) {
    isUnannounced = false;
    raise(COMMITTING_OFFLINE_WRITES);
  }
  if (handed.length === 0) return;
  await Promise.allSettled(handed.map(({ taken }) => taken));
  Promise.all(handed.map(({ settled }) => settled)).then(() => availabilitiesWereInvalidated());
}

BVFirebaseManager.listen((event) => {
  if (event.about === 'connection') isConnected = event.connected;
  const isChance = (event.about === 'connection' && event.connected) || (event.about === 'account' && event.uid);
  if (isChance)
    offerLeftWrites().catch((error: unknown) => console.error('What was left could not be written.', error));
});

let isProtected = true;

journal.onProtection = (isKept) => {
  if (isKept === isProtected) return;
  isProtected = isKept;
  raise(WRITES_PROTECTION_CHANGED, { isProtected });
};

/** True while the client holds writes that the server has not confirmed. */
export const holdsWrites = (): boolean => underway.size > 0;

/** True while closing the page would lose writes. */
export const hasUnprotectedWrites = (): boolean => !isProtected && holdsWrites();

const WEEK = 7 * 24 * 3_600_000;

/**
 * The notes that the database has of this tablet's writes keep a write that comes twice from being made twice. A window
 * that was asleep may still send one, so they stay for a week.
 */
export async function forgetOldWrites(): Promise<void> {
  await journal.refresh();
  const writers = journal.writersBefore(Date.now() - WEEK);
  if (writers) await BVFirebaseManager.call('forgetWrites', ...writers);
}

/** With a connection, a confirmation mostly comes before it would be worth the trouble to store anything. */
const QUICK_ANSWER = 30;

async function keep(entry: JournalEntry, settled: Promise<unknown>, { mustBeKept }: WriteOptions): Promise<void> {
  if (isConnected) await Promise.race([settled, new Promise((resolve) => setTimeout(resolve, QUICK_ANSWER))]);
  if (!journal.has(entry)) return;
  const isKept = await Promise.race([settled.then(() => true), journal.save()]);
  if (!isKept && mustBeKept) await settled;
}

/** Takes out of the writes that were refused what a new one replaces. */
function overtakeRefused({ values: next, isTimeclock }: Written): void {
  for (const earlier of journal.all().filter(wasRefused)) {
    if (earlier.isTimeclock !== isTimeclock) continue;
    const values = withoutOvertaken(earlier.values, next);
    if (Object.keys(values).length === 0) journal.remove(earlier);
    else journal.change({ ...earlier, values });
  }
}

type NewEntry = Written & Pick<JournalEntry, 'user' | 'whenLate'>;

/**
 * An edit that is made anew when others were faster counts as late once the time of its record (`uat`) has moved in any
 * database, and these hear of it one after another. Until all have it, what else is changed here leaves that time alone.
 */
function besideEdits(entry: NewEntry): NewEntry {
  if (entry.whenLate?.makesAnew) return entry;
  const edits = journal.all().filter(({ user, whenLate }) => user === entry.user && whenLate?.makesAnew);
  const isTimeOfEdit = (path: string) =>
    path.endsWith('/uat') && edits.some(({ values }) => writtenOver(path, null, values) !== null);
  const values = Object.entries(entry.values).filter(([path]) => !isTimeOfEdit(path));
  return { ...entry, values: Object.fromEntries(values) };
}

/** Several entries are kept before the first of them is sent: a page that closes leaves all of them, or none. */
async function make(entries: readonly [NewEntry, ...NewEntry[]], options: WriteOptions): Promise<void> {
  const made = await inTurn(async () => {
    await journal.refresh();
    // What waits is older, and must not replace this.
    await commitLeftWrites(entries[0].user);
    for (const entry of entries) overtakeRefused(entry);
    const added = entries.map((entry) => journal.add(besideEdits(entry)));
    // Without a connection nothing is on screen that closing the page would lose.
    const isOffline = !isConnected;
    if ((isOffline || added.length > 1) && !(await journal.save()) && isOffline && options.mustBeKept) {
      for (const entry of added) journal.remove(entry);
      throw new Error(NOT_KEPT);
    }
    const committed: (Committed & { readonly entry: JournalEntry })[] = [];
    for (const entry of added) committed.push({ entry, ...(await commit(entry)) });
    return committed;
  });
  made[0]?.settled.then((isConfirmed) => isConfirmed && options.onConfirmed?.());
  await Promise.all(made.map(({ taken }) => taken));
  await Promise.all(made.map(({ entry, settled }) => keep(entry, settled, options)));
}

/** The client would refuse each of these for its own database only, or skip an empty part of a path. */
const REFUSED_IN_PATHS = /\/\/|[.#$[\]]|(^|\/)__proto__(\/|$)/;

function checked(path: string): string {
  const inner = path.replace(/^\/|\/$/g, '');
  if (!inner || REFUSED_IN_PATHS.test(path)) throw new Error(`The database has no path "${path}".`);
  return inner;
}

const checkedValues = (given: Values): Values =>
  Object.fromEntries(Object.entries(normaliseRecord(given)).map(([path, value]) => [checked(path), value]));

async function writeAll(given: Values, isTimeclock: boolean, options: WriteOptions): Promise<void> {
  const values = checkedValues(given);
  if (Object.keys(values).length === 0) return;
  const written = { values, shard: currentShard(), ...(isTimeclock && { isTimeclock }) };
  const user = signedInUser();
  if (user) {
    const { whenLate, followedBy = [] } = options;
    const others = followedBy
      .map((other) => ({ ...written, user, ...other, values: checkedValues(other.values) }))
      .filter((other) => Object.keys(other.values).length > 0);
    await make([{ ...written, user, ...(whenLate && { whenLate }) }, ...others], options);
    return;
  }
  // Nobody could make the write again.
  const { taken, confirmed } = await hand(written);
  confirmed.catch((error: Error) => raise(WRITE_WAS_REFUSED, { values, shard: written.shard, reason: error.message }));
  await taken;
}

/**
 * Writes values at their full paths; null removes. They arrive together and once. Resolves when the own listeners have
 * seen them and closing the page loses them no more.
 */
export function write(
  values: Values,
  { days, ...options }: WriteOptions & { readonly days?: readonly string[] | null } = {},
): Promise<void> {
  availabilitiesMayHaveChanged(Object.keys(values), days);
  return writeAll(values, false, options);
}

export const writeInTimeclock = (values: Values): Promise<void> => writeAll(values, true, {});

/** What a path holds once everything has arrived that waits in this tablet's journal, whoever wrote it. */
export async function withWaiting<Held>(path: string, held: Held): Promise<Held> {
  await journal.refresh();
  const wanted = checked(path);
  return journal.all().reduce((result, { values }) => writtenOver(wanted, result, values), held);
}

/** What waits in this tablet's journal below the path, as the records that it will become there. */
export const waiting = async (path: string): Promise<Readonly<Record<string, Stored>>> =>
  (await withWaiting<Stored>(path, null)) ?? {};
