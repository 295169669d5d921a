/*
 * Computes statistics for each day from the closed register periods of a salon and returns them as
 * search hits. keepPeriods supplies one text of statistics for each period; customStats groups
 * these by the local day on which the period was opened, merges them and adds the number of
 * customers at the end of that day. The salon's time zone decides both where a day begins and
 * which number it bears.
 */
import { DateTime } from 'luxon';
import { isReadableReceipt } from '../../src/pos/readableReceipt';
import type { StoredReceipt } from '../../src/pos/receipt';
import { mergeStats } from '../../src/statistics/advanced/merging';
import { computePeriodCustomStats } from '../../src/statistics/advanced/periodStats';
import type { CustomerFile } from '../customers/customerFiles';
import type { History } from '../customers/history';
import type { Database } from '../database/database';
import { readSalon } from '../salons';
import { keepPeriods } from '../statistics/keptPeriods';
import type { Filter, Hit } from './filters';

/** The customers on file at some time. */
function countAt(files: ReadonlyMap<string, CustomerFile>, time: number): number {
  let count = 0;
  for (const { createdAt, deletedAt } of files.values()) {
    // A deletion at exactly `time` already counts as gone, while a missing or zero deletedAt means
    // that the customer is still on file.
    if (createdAt <= time && (!deletedAt || deletedAt > time)) count += 1;
  }
  return count;
}

/** One hit for each day whose register periods are closed: what customers bought, and how many the salon had. */
export function openCustomStats(database: Database, history: History) {
  const periods = keepPeriods(database, () => {
    const receipts: Record<string, StoredReceipt> = {};
    return {
      add(receipt, receiptId) {
        if (isReadableReceipt(receipt)) receipts[receiptId] = receipt;
      },
      // A year of days takes less room as texts.
      get made() {
        return JSON.stringify(computePeriodCustomStats({ receipts }));
      },
    };
  });

  return async function customStats(businessId: string, filter: Filter): Promise<Hit[]> {
    const salon = readSalon(database, businessId);
    const local = (time: number) => DateTime.fromMillis(time, { zone: salon.timeZone });
    const dayOf = (time: number) => Number(local(time).toFormat('yyyyMMdd'));
    const files = await history.customers(salon);
    const days = new Map<number, { readonly ids: string[]; readonly stats: string[]; readonly evening: number }>();
    // The filter sees a hit with `day` alone, so it can choose days but not customersCount or
    // periods.
    const found = await periods(salon, (createdAt) => filter({ day: dayOf(createdAt) }), { onlyClosed: true });
    for (const { id, createdAt, made } of found) {
      const day = dayOf(createdAt);
      // Periods opened on the same local day share one entry, even when one of them closes after
      // midnight. The evening is the last millisecond of that day.
      const known = days.get(day) ?? { ids: [], stats: [], evening: local(createdAt).endOf('day').toMillis() };
      days.set(day, known);
      known.ids.push(id);
      known.stats.push(made);
    }
    // The text of a single period is handed on as it is; only several texts are parsed, merged and
    // written again.
    return [...days].map(([day, { ids, stats, evening }]) => ({
      objectID: String(day),
      day,
      stats: stats.length === 1 ? stats[0] : JSON.stringify(mergeStats(stats.map((text) => JSON.parse(text)))),
      customersCount: countAt(files, evening),
      periods: ids,
    }));
  };
}
