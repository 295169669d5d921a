/*
 * Turns a salon's lists of invoices and notices into trees keyed by push ids made from each
 * record's own time. A salon without a list gets an empty tree.
 */
import { DateTime } from 'luxon';
import type { Salon } from './salon';

type Tree = Record<string, unknown>;

/** One a month. */
export function invoices({ invoices = [], business }: Salon, now: Date, pushId: (time: number) => string): Tree {
  const month = DateTime.fromJSDate(now, { zone: business.timeZone }).startOf('month');
  return Object.fromEntries(
    invoices.map((invoice, index) => {
      // Index 0 is issued at the start of this month in the salon's time zone, index 1 a month
      // earlier.
      const issued = month.minus({ months: index });
      // In March the number ends in 00411: 3 * 137 = 411, padded to five digits.
      const number = `BP-${issued.year}-${String(issued.month * 137).padStart(5, '0')}`;
      return [pushId(issued.toMillis()), { ...invoice, number, createdAt: issued.toMillis() }];
    }),
  );
}

/** News for the bell. */
export function notices({ notices = [] }: Salon, reader: string, now: number, pushId: (time: number) => string): Tree {
  return Object.fromEntries(
    notices.map(({ type, payload, hoursAgo, isRead }) => {
      const createdAt = now - hoursAgo * 3_600_000;
      return [
        pushId(createdAt),
        { type, createdAt, ...(payload && { payload }), ...(isRead && { readBy: { [reader]: true } }) },
      ];
    }),
  );
}
