/*
 * Writes the notifications of salons, each under the salon's own id in the salon's database.
 * notify pushes a new record every time, and notifyAll does so for each salon; remindOfInstalments
 * instead merges requests into one record a day.
 */
import { DateTime } from 'luxon';
import type { Database } from '../database/database';
import { isBranch } from '../database/values';
import type { CarryOut } from '../requests';
import { fieldsIn, readSalon, type Salon, salonIds, textIn } from '../salons';

/** Tells the people of a salon something under the bell. */
export const notify = (database: Database, salon: Salon, type: string, payload: object) =>
  database.push(salon.database, `business_notifications/${salon.id}`, {
    type,
    payload,
    createdAt: { '.sv': 'timestamp' },
  });

/** Answers how many salons there are. */
export async function notifyAll(database: Database, text: string): Promise<number> {
  const salons = salonIds(database).map((id) => readSalon(database, id));
  await Promise.all(salons.map((salon) => notify(database, salon, 'global', { text })));
  return salons.length;
}

/** Each tablet asks for a reminder whenever it opens the salon: together they make one a day. */
export const remindOfInstalments: CarryOut = async ({ businessId, record }, { database }) => {
  const salon = readSalon(database, businessId);
  // A time ahead of the server's clock is cut to the present, and a missing or unreadable one
  // becomes the present.
  const askedAt = Math.min(Number(record['createdAt']) || Date.now(), Date.now());
  const due = textIn(record['payload'], 'deferredPayments').split(',').filter(Boolean);
  // The day is the salon's own, and it names the record: requests of the same day meet at one
  // path.
  const day = DateTime.fromMillis(askedAt, { zone: salon.timeZone }).toFormat('yyyy-MM-dd');
  await database.transact(salon.database, `business_notifications/${businessId}/instalments-${day}`, (current) => {
    const former = fieldsIn(current);
    const known = textIn(former['payload'], 'deferredPayments').split(',').filter(Boolean);
    // Known ids come first, so the joined text changes only when an id is new: "a,b" and "b,c"
    // make "a,b,c", while "a,b" and "b" stay "a,b".
    const deferredPayments = [...new Set([...known, ...due])].join(',');
    if (isBranch(current) && deferredPayments === known.join(',')) return undefined;
    // The former fields come after the defaults, so the first request's time and type stay; only
    // the payload is replaced.
    return { createdAt: askedAt, type: 'deferredPaymentReminder', ...former, payload: { deferredPayments } };
  });
};
