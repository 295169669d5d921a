import { DateTime } from 'luxon';
import { formatPeriodId, PERIOD_TYPE_DAY } from '../helpers/periods';
import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import type { Query, Stored } from '../platform/firebase/protocol';
import { signedInUser } from './accounts';
import { raiseLater } from './events';
import { databaseOf, timeclockDatabase } from './shards';
import { windowName } from './thisWindow';
import { normalise, normaliseRecord, SERVER_TIME } from './values';
import { toLongNames, toShortNames } from './veventNames';
import { type WriteOptions, write, writeInTimeclock } from './writing';

export { getCalendarsShardIndex } from './shards';
export { increment, SERVER_TIME } from './values';
export { endWrite, NOT_KEPT, offerLeftWrites, type WriteOptions, waiting, withWaiting } from './writing';

/** Reads and writes of the database. What a path holds is plain data; a write resolves once it was taken. */

type Records<Entry = Stored> = Readonly<Record<string, Entry>>;
type Days = readonly string[] | null;

/** Longer than any text that begins with the same letters. */
const LAST = '\uf8ff';
const GREATEST_WHOLE_NUMBER = 2_147_483_647;

const inner = (path: string): string => path.replace(/^\/|\/$/g, '');
const isRoot = (path: string): boolean => path === '/' || path === '';
/** An id that came out empty would name the whole collection: as an empty segment it is refused. */
const below = (path: string, record: Records): Record<string, Stored> =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [`${inner(path)}/${key || '/'}`, value]));

const read = async (path: string, query?: Query): Promise<Stored> =>
  BVFirebaseManager.call('read', await databaseOf(path), path, query);
const readChildren = async (path: string, query: Query): Promise<Records> => (await read(path, query)) ?? {};

// Reads

/** The value at the path, or null. The caller knows what its path holds. */
export const fetch = <Value = Stored>(path: string): Promise<Value | null> => read(path);
export const fetchPro = (uid: string): Promise<Stored> => fetch(`pros/${uid}`);

export const fetchNChildren = (wanted: {
  path: string;
  childrenCount: number;
  firstChildren?: boolean;
  orderAttr: string;
}): Promise<Records> =>
  readChildren(wanted.path, {
    orderBy: wanted.orderAttr,
    [wanted.firstChildren ? 'limitToFirst' : 'limitToLast']: wanted.childrenCount,
  });

export async function fetchVevent(veventId: string, calendarId: string): Promise<Stored> {
  const vevent = await read(`calendar_vevents/${calendarId}/${veventId}`);
  return vevent && toLongNames(vevent);
}

const readVevents = async (calendarId: string, query: Query): Promise<Records> =>
  Object.fromEntries(
    Object.entries(await readChildren(`calendar_vevents/${calendarId}`, query)).map(([id, vevent]) => [
      id,
      toLongNames(vevent),
    ]),
  );

const betweenDays = (field: string, first: string, last: string): Query => ({
  orderBy: field,
  startAt: first,
  endAt: last + LAST,
});

/** The appointments of a calendar from the first to the last day ("yyyy-MM-dd"). */
export const fetchVevents = (calendarId: string, first: string, last: string): Promise<Records> =>
  readVevents(calendarId, betweenDays('s', first, last));

/** What was changed between two instants (ms), cancelled appointments included. */
export const fetchVeventsUpdated = (calendarId: string, from: number, to: number): Promise<Records> =>
  readVevents(calendarId, { orderBy: 'uat', startAt: from, endAt: to });

export const fetchBindings = (calendarId: string, first: string, last: string): Promise<Records> =>
  readChildren(`calendar_bindings/${calendarId}`, betweenDays('start', first, last));

export async function fetchAttendances(calendarId: string, first: string, last: string): Promise<Records> {
  const database = await timeclockDatabase();
  const path = `calendar_attendances/${calendarId}`;
  return (await BVFirebaseManager.call('read', database, path, betweenDays('start', first, last))) ?? {};
}

export const fetchCustomers = (businessId: string, from: string, to: string): Promise<Records> =>
  readChildren(`business_customers/${businessId}`, { orderBy: 'createdAt', startAt: Number(from), endAt: Number(to) });

/** The newest movements of a product, or the newest before the cursor, which is the time of the last one shown. */
export const fetchStockMovements = (
  businessId: string,
  productId: string,
  cursor?: string | number | null,
  count?: number | null,
): Promise<Records> =>
  readChildren(`business_stock_movements/${businessId}/${productId}`, {
    orderBy: 'createdAt',
    ...(cursor && { endAt: Number(cursor) - 1 }),
    ...(count && { limitToLast: count }),
  });

interface Wanted {
  readonly path: string;
  readonly orderBy?: string;
  readonly startAt?: string;
  readonly equalTo?: string;
  /** Every value that begins with it is included. */
  readonly endAt?: string;
}

const queryOf = ({ orderBy = '', startAt, equalTo, endAt }: Wanted): Query => ({
  orderBy,
  ...(startAt && { startAt }),
  ...(equalTo && { equalTo }),
  ...(endAt && { endAt: endAt + LAST }),
});

export const subscribe = (wanted: Wanted & { readonly startAtDouble?: number }): Promise<Stored> =>
  read(wanted.path, {
    ...queryOf(wanted),
    ...(wanted.startAtDouble !== undefined && { startAt: wanted.startAtDouble }),
  });

export const subscribeWithPagination = (
  wanted: Wanted & { readonly limitToFirst?: number; readonly limitToLast?: number },
): Promise<Stored> =>
  read(wanted.path, {
    ...queryOf(wanted),
    ...(wanted.limitToFirst && { limitToFirst: wanted.limitToFirst }),
    ...(wanted.limitToLast && { limitToLast: wanted.limitToLast }),
  });

// Register periods and receipt numbers

interface PeriodOf {
  readonly businessId: string;
  readonly periodId: string;
}

const sequencesOf = ({ businessId, periodId }: PeriodOf) => `pos_periods/${businessId}/${periodId}/sequences`;
const readPeriods = (businessId: string, query: Partial<Query>): Promise<Stored> =>
  read(`pos_periods/${businessId}`, { orderBy: 'createdAt', ...query });

/** The number under which this device counts its receipts in the period. No two devices or windows get the same. */
export async function getPOSSequence(period: PeriodOf): Promise<number> {
  const path = sequencesOf(period);
  return BVFirebaseManager.call('reserveNumber', await databaseOf(path), path, await windowName());
}

export async function freePOSSequence(reserved: PeriodOf & { readonly sequence: number | string }): Promise<void> {
  const path = sequencesOf(reserved);
  await BVFirebaseManager.call('freeNumber', await databaseOf(path), path, Number(reserved.sequence));
}

export const fetchRelatedPeriod = (from: {
  businessId: string;
  createdAt: number | string;
  rel: 'prev' | 'next';
}): Promise<Stored> =>
  readPeriods(
    from.businessId,
    from.rel === 'prev'
      ? { endAt: Number(from.createdAt), limitToLast: 1 }
      : { startAt: Number(from.createdAt), limitToFirst: 1 },
  );

/** The period that was open on the day that begins at this instant (ms). */
export const fetchAbsolutePeriod = (day: { businessId: string; date: number | string }): Promise<Stored> =>
  readPeriods(day.businessId, {
    endAt: formatPeriodId(DateTime.fromMillis(Number(day.date)), PERIOD_TYPE_DAY).end,
    limitToLast: 1,
  });

export const fetchFirstPeriod = ({ businessId }: { businessId: string }): Promise<Stored> =>
  readPeriods(businessId, { limitToFirst: 1 });

export const fetchCancelledReceiptPeriod = ({ businessId, periodId }: PeriodOf): Promise<Stored> =>
  read(`pos_periods/${businessId}/${periodId}`);

// Writes

function typed(value: unknown): Stored {
  const normalised = normalise(value);
  return typeof normalised === 'number' && normalised <= GREATEST_WHOLE_NUMBER ? Math.trunc(normalised) : normalised;
}

/**
 * Writes a value of any kind; null or nothing removes the node. At the root the value is a record of paths, which are
 * written together.
 */
export async function persist(
  path: string,
  value: unknown,
  options?: WriteOptions & { readonly days?: Days },
): Promise<void> {
  const stored = typed(value);
  if (!isRoot(path) || typeof stored !== 'object' || stored === null) return write({ [path]: stored }, options);
  for (const key of Object.keys(stored)) {
    if (!inner(key).includes('/')) throw new Error(`persist: path "${key}" must have more than 1 node.`);
  }
  return write(stored, options);
}

export const persistMap = (path: string, record: object, options?: WriteOptions): Promise<void> =>
  write({ [path]: record }, options);

/** Merges the record into the node. Its keys may be paths below the node. */
export async function updateMap(path: string, record: object, options?: WriteOptions): Promise<void> {
  if (path === '/') throw new Error('updateMap: do not try to update with root path "/"');
  return write(below(path, normaliseRecord(record)), options);
}
export const updateNode = updateMap;

export async function pushMap(path: string, record: object): Promise<string> {
  const key = await pushId(path);
  await write({ [`${inner(path)}/${key}`]: record });
  return key;
}

/** The named field gets the time at which the database takes the record. */
export const persistMapWithTimestamp = (path: string, record: object, field: string): Promise<void> =>
  write({ [path]: { ...normaliseRecord(record), [field]: SERVER_TIME } });
export const updateMapWithTimestamp = (path: string, record: object, field: string): Promise<void> =>
  write(below(path, { ...normaliseRecord(record), [field]: SERVER_TIME }));

/** An action of the given type follows when the record was taken. */
export async function persistMapWithEvent(path: string, record: object, eventName: string): Promise<void> {
  await persistMap(path, record);
  raiseLater(eventName);
}
export async function updateMapWithEvent(path: string, record: object, eventName: string): Promise<void> {
  await updateMap(path, record);
  raiseLater(eventName);
}

export const remove = (path: string): Promise<void> => write({ [path]: null });

/** New keys below a path, in the order of their creation; nothing is written. */
export const pushIds = async (path: string, count: number): Promise<string[]> =>
  BVFirebaseManager.call('newKeys', await databaseOf(path), path, count);
export async function pushId(path: string): Promise<string> {
  const [key = ''] = await pushIds(path, 1);
  return key;
}
export const getId = pushId;

export const getTimestamp = (): Promise<number> => Promise.resolve(Date.now());

// Calendar items

/** An appointment as its node holds it, with who made it and when it was changed. */
export function storedVevent(vevent: object): Records {
  const at = Date.now();
  return { cat: at, cby: signedInUser(), ...toShortNames(normaliseRecord(vevent)), uat: at };
}

/** What takes an appointment off the agenda. Its node stays for the list of cancelled appointments. */
export function veventRemoval(deletedAt?: number): Records {
  const at = Date.now();
  return { dat: deletedAt ?? at, dby: signedInUser(), uat: at };
}

/** The days are those whose free times the write changes. */
export const persistVevent = (veventId: string, calendarId: string, vevent: object, days?: Days): Promise<void> =>
  write({ [`calendar_vevents/${calendarId}/${veventId}`]: storedVevent(vevent) }, { days });

export const removeVevent = (path: string, days?: Days): Promise<void> => write(below(path, veventRemoval()), { days });

export const updateVeventHonored = (honored: unknown, veventId: string, calendarId: string): Promise<void> =>
  write(below(`calendar_vevents/${calendarId}/${veventId}`, { h: honored, uat: Date.now() }));

export const markVeventAsUpdated = (veventId: string, calendarId: string): Promise<void> =>
  write({ [`calendar_vevents/${calendarId}/${veventId}/uat`]: Date.now() });

export async function persistBinding(bindingId: string, calendarId: string | null | undefined, binding: object) {
  if (!calendarId) return null;
  await persistMap(`calendar_bindings/${calendarId}/${bindingId}`, binding);
  return undefined;
}

export function removeBinding(path: string): Promise<void> {
  const at = Date.now();
  return write(below(path, { deletedAt: at, updatedAt: at }));
}

// Staff time, in a database of its own

export function persistInTimeclock(path: string, value: unknown): Promise<void> {
  const stored = typed(value);
  return writeInTimeclock(isRoot(path) && typeof stored === 'object' && stored !== null ? stored : { [path]: stored });
}

export const updateMapFromTimeclock = (path: string, record: object): Promise<void> =>
  writeInTimeclock(below(path, normaliseRecord(record)));

export const removeFromTimeClock = (path: string): Promise<void> => writeInTimeclock({ [path]: null });

export async function pushTimeClockId(path: string): Promise<string> {
  const [key = ''] = await BVFirebaseManager.call('newKeys', await timeclockDatabase(), path, 1);
  return key;
}

export const persistAttendance = (attendanceId: string, calendarId: string, attendance: object): Promise<void> =>
  writeInTimeclock({ [`calendar_attendances/${calendarId}/${attendanceId}`]: attendance });

export const persistTimeClock = (timeClockId: string, businessId: string, timeClock: object): Promise<void> =>
  writeInTimeclock({ [`timeclocks_businesses/${businessId}/${timeClockId}`]: timeClock });

export const persistTimeClockCode = (calendarId: string, businessId: string, code: object): Promise<void> =>
  writeInTimeclock({ [`timeclock_codes/${businessId}/${calendarId}`]: code });

export const deleteTimeClockCode = (calendarId: string, businessId: string): Promise<void> =>
  writeInTimeclock({ [`timeclock_codes/${businessId}/${calendarId}`]: null });
