/*
 * Joins customer records of a salon and carries everything that names the removed ones over to the
 * one that is kept. A merge runs in two stages: the records and their references are written
 * first, together with an entry that says appointments are still to be moved; the appointments
 * follow in the background, and the entry is cleared at their end. At start, the entries that are
 * left are taken up again. Records that turn up later under a removed id go through the same two
 * stages.
 */
import { getCalendarsShardIndex } from '../../src/data/shards';
import type { Database, Value } from '../database/database';
import { defaultDatabase, serverDatabase, veventsDatabases } from '../database/names';
import { Refusal } from '../http/exchange';
import { databaseOfSalon, type Fields, fieldsIn, textIn } from '../salons';
import { joinedCustomer, joinedKitty } from './joining';
import { keptIds, noteMerge, removedCustomers } from './mergedCustomers';

/**
 * Holds true by salon and kept customer for as long as appointments may still carry an old id or
 * name.
 */
const movesPath = 'moved_appointments';

/** A visit can arrive after the link to it. */
const pauseAfterLateWrite = 5000;

/** Whoever has an account for online booking, which the salon cannot join with another one. */
const hasAccount = (customerId: string) => !customerId.startsWith('-');

/**
 * A range that starts and ends at the same value, both ends included, finds just the records with
 * that value.
 */
const equalTo = (index: string, value: string) => {
  const edge = { value, inclusive: true };
  return { index, start: edge, end: edge };
};

/** Everything of the salon that names a customer by the id, outside the appointments, and goes on under another one. */
function renamedReferences(database: Database, name: string, businessId: string, fromId: string, toId: string) {
  // Full paths with their new values, gathered so that the caller can put them into the same
  // update as the records; null removes what was there.
  const values: Record<string, Value> = {};
  for (const [collection, field] of [
    ['business_emitted_cures', 'customerId'],
    ['business_emitted_cures', 'cureCustomerId'],
    ['business_deferred_payments', 'customer/id'],
  ] as const) {
    const path = `${collection}/${businessId}`;
    for (const id of Object.keys(database.read(name, path, equalTo(field, fromId)) ?? {})) {
      // The path ends at the field, even a nested one such as customer/id, so the rest of the
      // entry stays untouched.
      values[`${path}/${id}/${field}`] = toId;
    }
  }
  const visits = fieldsIn(database.read(name, `user_vevents/${fromId}`));
  for (const [sequence, visit] of Object.entries(visits)) {
    // Visits to other salons stay under the old id, because the merge concerns this salon only.
    if (textIn(visit, 'businessId') !== businessId) continue;
    values[`user_vevents/${toId}/${sequence}`] = visit;
    values[`user_vevents/${fromId}/${sequence}`] = null;
    // The key joins the ids of the steps: "a,b" leads to the queue entries a and b.
    for (const veventId of sequence.split(',')) {
      // Without this check, an entry would be made for steps that have none in the queue.
      if (database.read(name, `sms_queue/${veventId}/customerId`) === fromId) {
        values[`sms_queue/${veventId}/customerId`] = toId;
      }
    }
  }
  return values;
}

interface Joining {
  businessId: string;
  keptId: string;
  removedId: string;
  /**
   * Fields that win over the joined ones.
   */
  updates?: Fields;
}

/** Joins two records and everything that names the second. All of it reaches the disk together. */
async function join(database: Database, { businessId, keptId, removedId, updates = {} }: Joining) {
  // From here to the writes nothing is awaited, so no other code can change the records between
  // reading them and handing over the result.
  const name = databaseOfSalon(database, businessId);
  const customers = `business_customers/${businessId}`;
  const kitties = `customer_nacrelle_loyalty/${businessId}`;
  const removed = fieldsIn(database.read(name, `${customers}/${removedId}`));
  const kept = fieldsIn(database.read(name, `${customers}/${keptId}`));
  // When this is null, the kitty of the kept customer is left alone. Otherwise the balances add
  // up: 30 and 20 points become 50.
  const kitty = database.read(name, `${kitties}/${removedId}`);
  const joined = { ...joinedCustomer(kept, removed, removedId), ...updates };
  await Promise.all([
    database.update(name, '', {
      [`${customers}/${keptId}`]: joined,
      [`${customers}/${removedId}`]: null,
      ...(kitty !== null && {
        [`${kitties}/${keptId}`]: joinedKitty(database.read(name, `${kitties}/${keptId}`), kitty),
        [`${kitties}/${removedId}`]: null,
      }),
      ...renamedReferences(database, name, businessId, removedId, keptId),
    }),
    noteMerge(database, businessId, removedId, keptId),
    // The appointments lie in other databases, and may be many: they follow, also after a stop.
    database.write(serverDatabase, `${movesPath}/${businessId}/${keptId}`, true),
  ]);
}

/** Puts a customer's present id and name on the appointments that are linked to the record. */
async function moveAppointments(database: Database, businessId: string, customerId: string) {
  // Read anew, because the joined record holds the links of both customers.
  const record = fieldsIn(
    database.read(databaseOfSalon(database, businessId), `business_customers/${businessId}/${customerId}`),
  );
  const customer = { id: customerId, name: record['name'] ?? '', d: false };
  // Appointments that already have this id and name are skipped, so a repeated run writes only
  // what is left.
  const isCurrent = (value: Value) => textIn(value, 'id') === customerId && textIn(value, 'name') === customer.name;
  // A link names its calendars in one string: id v1 with "a,b" gives two places, a/v1 and b/v1
  // below the collection.
  const places = (links: Value | undefined, collection: string) =>
    Object.entries(fieldsIn(links)).flatMap(([id, calendars]) =>
      typeof calendars === 'string' ? calendars.split(',').map((calendar) => `${collection}/${calendar}/${id}`) : [],
    );
  const uat = Date.now();
  for (const path of places(record['vevents'], 'calendar_vevents')) {
    // The shard index counts from 1 and the list from 0. An index without a database falls back to
    // the default one.
    const name = veventsDatabases[getCalendarsShardIndex(path) - 1] ?? defaultDatabase;
    // A link can outlast its appointment. Writing there would leave a record with nothing but a
    // customer.
    if (database.read(name, path) === null || isCurrent(database.read(name, `${path}/cu`))) continue;
    await database.update(name, path, { cu: customer, uat });
  }
  // Recurring appointments all lie in the default database and hold the customer under the long
  // field name.
  for (const path of places(record['recurringVevents'], 'calendar_recurring_vevents')) {
    if (database.read(defaultDatabase, path) === null) continue;
    if (isCurrent(database.read(defaultDatabase, `${path}/customer`))) continue;
    await database.update(defaultDatabase, path, { customer });
  }
  // Has to come last: if an update fails or the process stops before, the entry remains and the
  // next start tries again.
  await database.write(serverDatabase, `${movesPath}/${businessId}/${customerId}`, null);
}

const warn = (error: unknown) => console.error('A merged customer could not be completed:', error);

/** Makes one customer of several, from the salon's own records. */
export async function mergeCustomers(
  database: Database,
  businessId: string,
  keptId: string,
  removedIds: readonly string[],
  chosen: { name: string; phone: string; email: string },
) {
  const name = databaseOfSalon(database, businessId);
  const isThere = (id: string) => textIn(database.read(name, `business_customers/${businessId}/${id}`), 'name') !== '';
  // Checked for all ids before the first write, so a refusal leaves nothing half merged. A record
  // without a name counts as absent.
  if (removedIds.length === 0 || removedIds.includes(keptId) || ![keptId, ...removedIds].every(isThere)) {
    throw new Refusal(400, 'These customers are not in the file.');
  }
  // Only the removed customers are checked; the kept one may have an account.
  if (removedIds.some(hasAccount)) throw new Refusal(400, 'A customer with an account cannot be merged into another.');
  // Empty choices are dropped, so they don't overwrite what the join found.
  const updates = Object.fromEntries(Object.entries(chosen).filter(([, value]) => value !== ''));
  // One after the other, because each join starts from the kept record that the previous one
  // wrote. Side by side, they would overwrite each other's result.
  for (const removedId of removedIds) {
    // A chosen phone number sets phoneCountry to null, so the country of an earlier number is not
    // carried along.
    await join(database, {
      businessId,
      keptId,
      removedId,
      updates: { ...updates, ...(updates['phone'] && { phoneCountry: null }) },
    });
  }
  // Not awaited: the caller goes on once the records are joined, and a failure here is only
  // logged.
  moveAppointments(database, businessId, keptId).catch(warn);
}

/** Goes on with what a stop has interrupted, and brings home what is written below customers who are gone. */
export function followMergedCustomers(database: Database) {
  async function bringHome(businessId: string, removedId: string) {
    const keptId = keptIds(database, businessId)(removedId);
    const path = `business_customers/${businessId}/${removedId}`;
    // Also ends the circle: the join itself changes watched records, but by then the removed one
    // is null and the kept one leads to itself.
    if (keptId === removedId || database.read(databaseOfSalon(database, businessId), path) === null) return;
    await join(database, { businessId, keptId, removedId });
    // The timer doesn't keep the process alive. If it stops before, the entry written by the join
    // brings the move back at the next start.
    setTimeout(() => moveAppointments(database, businessId, keptId).catch(warn), pauseAfterLateWrite).unref();
  }

  for (const [businessId, customers] of Object.entries(fieldsIn(database.read(serverDatabase, movesPath)))) {
    for (const customerId of Object.keys(fieldsIn(customers))) {
      moveAppointments(database, businessId, customerId).catch(warn);
    }
  }
  // Finds what was written under removed ids while nobody was watching.
  for (const [businessId, customerIds] of removedCustomers(database)) {
    for (const customerId of customerIds) bringHome(businessId, customerId).catch(warn);
  }
  database.watch(defaultDatabase, 'business_customers', (changedPath) => {
    // A path such as business_customers/b1/c1/name gives b1 and c1. Changes further up name no
    // customer and are passed over.
    const [, businessId, customerId] = changedPath.split('/');
    if (businessId && customerId) bringHome(businessId, customerId).catch(warn);
  });
}
