import { DateTime } from 'luxon';

/** How long what was sold can be used. */
export interface Validity {
  readonly expires?: boolean | null;
  readonly duration?: number | null;
  readonly unit?: 'day' | 'days' | 'month' | 'months' | 'year' | 'years' | null;
}

export interface Expiring {
  readonly validity?: Validity | null;
  readonly expires?: boolean | null;
}

/** The whole second at which something sold now ends, by the calendar of the salon; nothing when it never does. */
export function expiryOf({ validity, expires }: Expiring, soldAt: DateTime): number | undefined {
  if (!expires && !validity?.expires) return undefined;
  const end = soldAt.plus({ [validity?.unit ?? 'months']: validity?.duration ?? 0 });
  return end.startOf('second').toMillis();
}

/** Whether what was sold has ended. People read a day, and it counts until the end of that; 0 is no end. */
export const isPast = (end: number | null | undefined, now = Date.now()): boolean =>
  (end || Infinity) < DateTime.fromMillis(now).startOf('day').toMillis();
