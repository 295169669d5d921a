import type { DateTime } from 'luxon';
import { fetch, subscribe } from '../data/database';
import { formatDate } from '../helpers/dates';
import { startOfPeriod } from '../reports/periodIds';
import type { StoredUsage, UsagePeriod } from './usage';

/** What is stored of a period, or null while its first day isn't counted yet. */
export async function fetchUsage(
  businessId: string,
  { periodId, periodType }: UsagePeriod,
  today: DateTime,
): Promise<StoredUsage | null> {
  const start = startOfPeriod(periodId, periodType);
  const day = formatDate(start, 'isoDay');
  const stored = await subscribe({
    path: `sms_usage/businesses/${businessId}`,
    orderBy: 'key',
    startAt: day,
    endAt: formatDate(start.endOf(periodType === 'byYear' ? 'year' : 'month'), 'isoDay'),
  });
  if (stored) return stored;
  const yesterday = formatDate(today.minus({ days: 1 }), 'isoDay');
  const isCounted = day < yesterday || (day === yesterday && (await fetch(`sms_usage/businesses/crawledDays/${day}`)));
  return isCounted ? {} : null;
}
