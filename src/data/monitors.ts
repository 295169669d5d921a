/*
 * Starts listeners on database paths and raises what they hear as application events. Single
 * values come through `monitorValue`, the first one included; lists come through
 * `listenToChildren`, which returns the first contents and raises only later changes. Customers
 * are the exception: their first contents are raised too. Each listener belongs to the
 * application, the account or the salon, and ends with it, so `monitorBusiness` has to run before
 * the other listeners of a salon are started.
 */
import { Map } from 'immutable';
import { deepEqual } from '../helpers/deepEqual';
import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import { readLargeRecord } from '../platform/firebase/largeRecords';
import type { Query, Stored } from '../platform/firebase/protocol';
import { raise } from './events';
import {
  type Belonging,
  beforeChanges,
  type Child,
  endListeners,
  isListening,
  listenToChildren,
  listenToValue,
} from './listening';
import { currentShard, databaseAt, databaseOf, followShard, timeclockDatabase } from './shards';
import { buildInSlices, inSlices, paced } from './slices';
import { toLongNames } from './veventNames';

/** Listeners of the database. What they hear arrives as events, after the call that starts them has answered. */

type Records = Readonly<Record<string, Stored>>;

/**
 * The path is also the name of the listener, so monitoring the same path again replaces the former
 * listener instead of adding a second one.
 */
const monitorValue = (of: Belonging, path: string, handle: (value: Stored) => void, query?: Query): Promise<void> =>
  listenToValue({ name: path, of, database: databaseOf(path), path, query }, handle);

// Connection and shard

BVFirebaseManager.listen((event) => {
  // This handler has no name and belongs to nothing, so it goes on when a salon is left or an
  // account signs out.
  if (event.about === 'connection') raise('PRESENCE_STATUS_CHANGED', { connected: event.connected });
});

/**
 * The shard is read at the time of the call; after a change of shard this has to be called again.
 */
export const monitorPresence = async (): Promise<void> =>
  BVFirebaseManager.call('watchConnection', await databaseAt(0, currentShard()));

/** From now on, everything without a place of its own is read and written on this shard. */
export async function setCurrentDatabase(name?: string | null): Promise<void> {
  // The shard has to change first, because `monitorPresence` reads the current one and would
  // otherwise watch the former.
  followShard(name);
  await monitorPresence();
}

// The application

export const monitorAppUpdates = (): Promise<void> =>
  monitorValue(
    'application',
    'app_settings/new_app_update',
    (appUpdate) => appUpdate && raise('NEW_APP_UPDATE', { appUpdate }),
  );

/**
 * As above, a path without a value raises nothing, though the handler is called for it.
 */
export const monitorUpdates = (): Promise<void> =>
  monitorValue(
    'application',
    'app_settings/last_app_version',
    (appUpdate) => appUpdate && raise('LAST_APP_VERSION_CHANGED', { appUpdate }),
  );

/** What is there at the start is no signal, only what comes later. */
export function monitorRemoteControl(): Promise<void> {
  // The first call comes even when the path is empty. A signal that is set for the first time
  // later on is therefore the second call, and is raised.
  let isFirst = true;
  return monitorValue('application', 'app_settings/remote_control_signal', () => {
    if (!isFirst) raise('REMOTE_CONTROL_SIGNALLED');
    isFirst = false;
  });
}

// The professional

export const monitorPasswordResets = (uid: string): Promise<void> =>
  monitorValue(
    'account',
    `pros_password_resets/${uid}`,
    (passwordResetCheckpoint) =>
      passwordResetCheckpoint && raise('USER_PASSWORD_WAS_RESET', { uid, passwordResetCheckpoint }),
  );

/** A profile that is not there yet is no removed one: its account may just be in the making. */
export function monitorPro(uid: string, hasData = false): Promise<void> {
  // With `hasData` false, the values null, profile, null raise nothing, then `PRO_HAS_CHANGED`
  // with the profile, then the same event with an empty payload. With `hasData` true, a null at
  // the start already counts as a removal.
  let existed = hasData;
  let isFirst = !hasData;
  return monitorValue('account', `pros/${uid}`, (pro) => {
    // Raised at most once for each listener, and only if the very first value is a profile that
    // the caller did not have yet.
    if (pro && isFirst) raise('HAS_PRO_FIREBASE_DATA', { uid });
    if (pro || existed) raise('PRO_HAS_CHANGED', pro ? { pro } : {});
    isFirst = false;
    existed = Boolean(pro);
  });
}

// The salon

/** Opens a salon: the listeners of the one before end. */
export function monitorBusiness(businessId: string, isCurrent = true): Promise<void> {
  // This has to come before the new listener is registered: that one belongs to the salon as well
  // and would be ended at once.
  endListeners('salon');
  return monitorValue('salon', `businesses/${businessId}`, (business) => {
    // The event is raised again after every change of the record. A record that is missing or gets
    // removed leaves only a warning, and the listener goes on.
    if (business) raise('BUSINESS_HAS_LOADED', { id: businessId, business, isCurrent });
    else console.warn(`The salon ${businessId} has no record.`);
  });
}

/** Leaves the salon that is open, if any: nothing of it is heard any more. */
export const leaveSalon = (): void => endListeners('salon');

/**
 * `Map` is the one of Immutable throughout these functions, not the built-in one: `set` returns a
 * new map unless the map was made mutable.
 */
type Customers = Map<string, Stored>;

/**
 * All customers at this moment, for the main screen: following them takes the client a second when there are many. None
 * where the database doesn't give them out in this way.
 */
export async function fetchBusinessCustomers(businessId: string): Promise<Customers | undefined> {
  const path = `business_customers/${businessId}`;
  // Filled in place, as a new map for each of many customers would be costly. It is made immutable
  // again before it is handed out.
  const customers: Customers = Map<string, Stored>().asMutable();
  const pace = paced();
  try {
    for await (const entries of readLargeRecord(await databaseOf(path), path)) {
      for (const [customerId, customer] of Object.entries(entries)) customers.set(customerId, customer);
      // Rests come only between two portions of the record, when a portion has taken too long.
      if (pace.isLate()) await pace.rest();
    }
    return customers.asImmutable();
  } catch (error) {
    // A failure halfway drops what was read so far. The caller gets undefined, which differs from
    // the empty map of a salon without customers.
    console.warn('The customers could not be read at once.', error);
    return undefined;
  }
}

/** What has changed since the customers were read. */
async function differences(former: Customers, present: Records): Promise<readonly Child[]> {
  // From {a: 1, b: 2} to {b: 3, c: 4}, the first pass gives b and c as updated, and the second
  // gives a as removed, with null as its value.
  const changes: Child[] = [];
  await inSlices(Object.keys(present), (key) => {
    // A customer who is new has no former value, which counts as a difference too.
    if (!deepEqual(former.get(key), present[key])) changes.push({ key, value: present[key], isRemoved: false });
  });
  await inSlices(former.keys(), (key) => {
    if (!Object.hasOwn(present, key)) changes.push({ key, value: null, isRemoved: true });
  });
  return changes;
}

/**
 * Resolves when the customers are in the store: all of them come as one action, later changes singly. Of those that are
 * known already, only the changes come.
 */
export async function monitorBusinessCustomers(businessId: string, known?: Customers): Promise<void> {
  const path = `business_customers/${businessId}`;
  const hasChanged = ({ key: customerId, value: customer, isRemoved }: Child) =>
    isRemoved
      ? raise('CUSTOMER_HAS_BEEN_DELETED', { businessId, customerId })
      : raise('CUSTOMER_HAS_BEEN_ADDED_OR_UPDATED', { businessId, customerId, customer });
  const batch = 'customers';
  // `listenToChildren` holds changes back only until the contents have arrived. This outer intake
  // goes on while they are compared or built in slices; otherwise a change heard in between would
  // be overwritten by the older contents.
  await beforeChanges(batch, async () => {
    const database = databaseOf(path);
    const customers = await listenToChildren({ name: path, of: 'salon', database, path, batch }, hasChanged);
    if (known) {
      const changes = await differences(known, customers);
      // The salon may have been left during the slices, and then nothing of it may be raised. One
      // check is enough for the whole loop, as nothing is awaited in it.
      if (isListening(path)) for (const change of changes) hasChanged(change);
      return;
    }
    const built = await buildInSlices(customers);
    // This event replaces the whole list, so it comes only when the caller knew no customers. It
    // needs the same check, since building takes several turns.
    if (isListening(path)) raise('BUSINESS_CUSTOMERS_HAVE_LOADED', { businessId, customers: built });
  });
}

/**
 * There is no upper end: everything from the day on is heard, however far ahead.
 */
const fromDay = (field: string, startAt: string): Query => ({ orderBy: field, startAt });

export async function monitorVevents(calendarId: string, from: string): Promise<Records> {
  const path = `calendar_vevents/${calendarId}`;
  // The outer intake covers the renaming below. Changes heard meanwhile wait until the caller has
  // the renamed first contents.
  return beforeChanges('calendars', async () => {
    // The query works on the records as they are stored, so it orders by the stored field name
    // `s`. Both ways out, the events and the result, pass through `toLongNames`.
    const stored = await listenToChildren(
      { name: path, of: 'salon', database: databaseOf(path), path, query: fromDay('s', from) },
      ({ key: veventId, value, isRemoved }) =>
        raise(isRemoved ? 'VEVENT_REMOVED' : 'VEVENT_ADDED_OR_UPDATED', {
          calendarId,
          veventId,
          vevent: toLongNames(value),
        }),
    );
    const vevents: Record<string, Stored> = {};
    await inSlices(Object.entries(stored), ([veventId, vevent]) => {
      vevents[veventId] = toLongNames(vevent);
    });
    return vevents;
  });
}

export function monitorBindings(calendarId: string, from: string): Promise<Records> {
  const path = `calendar_bindings/${calendarId}`;
  // These records are returned as stored, so the intake inside `listenToChildren` is enough. Its
  // batch is `calendars` by default: a change here also waits for the first contents of other
  // calendars.
  return listenToChildren(
    { name: path, of: 'salon', database: databaseOf(path), path, query: fromDay('start', from) },
    ({ key: bindingId, value: binding, isRemoved }) =>
      raise(isRemoved ? 'BINDING_REMOVED' : 'BINDING_ADDED_OR_UPDATED', { calendarId, bindingId, binding }),
  );
}

export function monitorAttendances(calendarId: string, from: string): Promise<Records> {
  const path = `calendar_attendances/${calendarId}`;
  // Attendances are in the database of staff time, not in the one that `databaseOf` would give for
  // the path.
  return listenToChildren(
    { name: path, of: 'salon', database: timeclockDatabase(), path, query: fromDay('start', from) },
    ({ key: attendanceId, value: attendance, isRemoved }) =>
      raise(isRemoved ? 'ATTENDANCE_REMOVED' : 'ATTENDANCE_ADDED_OR_UPDATED', { calendarId, attendanceId, attendance }),
  );
}

/** Series, whole; later changes come singly, as those of the single items. */
const monitorSeries = (
  { path, database }: { path: string; database: Promise<string> },
  hasChanged: (change: 'ADDED_OR_UPDATED' | 'REMOVED', key: string, value: Stored) => void,
): Promise<Records> =>
  listenToChildren({ name: path, of: 'salon', database, path }, ({ key, value, isRemoved }) =>
    hasChanged(isRemoved ? 'REMOVED' : 'ADDED_OR_UPDATED', key, value),
  );

export function monitorRecurringVevents(calendarId: string): Promise<Records> {
  const path = `calendar_recurring_vevents/${calendarId}`;
  // There is no query, so series that began long ago come as well. The change completes the event
  // name: `REMOVED` gives `RECURRING_VEVENT_REMOVED`. Unlike single items, series are handed on
  // without renaming.
  return monitorSeries({ path, database: databaseOf(path) }, (change, veventId, vevent) =>
    raise(`RECURRING_VEVENT_${change}`, { calendarId, veventId, vevent }),
  );
}

export function monitorRecurringBindings(calendarId: string): Promise<Records> {
  const path = `calendar_recurring_bindings/${calendarId}`;
  return monitorSeries({ path, database: databaseOf(path) }, (change, bindingId, binding) =>
    raise(`RECURRING_BINDING_${change}`, { calendarId, bindingId, binding }),
  );
}

export function monitorRecurringAttendances(calendarId: string): Promise<Records> {
  const path = `calendar_recurring_attendances/${calendarId}`;
  return monitorSeries({ path, database: timeclockDatabase() }, (change, attendanceId, attendance) =>
    raise(`RECURRING_ATTENDANCE_${change}`, { calendarId, attendanceId, attendance }),
  );
}

export function monitorTimeClocks(businessId: string, from: number): Promise<Records> {
  const path = `timeclocks_businesses/${businessId}`;
  // The start is compared as a number here, not as the text of a day. A removal tells only the id.
  return listenToChildren(
    { name: path, of: 'salon', database: timeclockDatabase(), path, query: { orderBy: 'start', startAt: from } },
    ({ key: timeclockId, value: timeclock, isRemoved }) =>
      isRemoved
        ? raise('TIMECLOCK_REMOVED', { timeclockId })
        : raise('TIMECLOCK_ADDED_OR_UPDATED', { timeclockId, timeclock }),
  );
}

export function monitorTimeClocksCodes(businessId: string): Promise<Records> {
  const path = `timeclock_codes/${businessId}`;
  // The keys of this list are calendar ids, so each calendar has at most one code.
  return listenToChildren(
    { name: path, of: 'salon', database: timeclockDatabase(), path },
    ({ key: calendarId, value: timeclockCode, isRemoved }) =>
      isRemoved
        ? raise('TIMECLOCK_CODE_DELETED', { calendarId })
        : raise('TIMECLOCK_CODE_ADDED_OR_UPDATED', { calendarId, timeclockCode }),
  );
}
