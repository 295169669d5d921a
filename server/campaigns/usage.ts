import { DateTime } from 'luxon';
import type { BackEnd } from '../backEnd';
import type { Database } from '../database/database';
import { readSalon, type Salon, salonIds } from '../salons';

/** What SMS are counted for. */
export type Usage = 'receipts' | 'campaigns' | 'campaigns_automated';

const dayIn = ({ timeZone }: Salon, moment: DateTime) => moment.setZone(timeZone).toFormat('yyyy-MM-dd');

/** The places to write when a salon has sent SMS, with what they get. */
export const usageOf = (salon: Salon, usage: Usage, count: number): Record<string, unknown> => ({
  [`sms_usage/businesses/${salon.id}/${dayIn(salon, DateTime.now())}/${usage}`]: { '.sv': { increment: count } },
});

const databasesOf = (database: Database) =>
  new Map(
    salonIds(database)
      .map((id) => readSalon(database, id))
      .map((salon) => [salon.database, salon]),
  );

/** After midnight the figures of a day are complete. */
export async function closeUsageOfYesterday({ database }: BackEnd) {
  for (const [name, salon] of databasesOf(database)) {
    const path = `sms_usage/businesses/crawledDays/${dayIn(salon, DateTime.now().minus({ days: 1 }))}`;
    if (database.read(name, path) !== true) await database.write(name, path, true);
  }
}
