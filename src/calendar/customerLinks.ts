import { formatDate, parseDate } from '../helpers/dates';
import { idsOf } from './records';
import type { StoredRule } from './recurrence';
import type { Values } from './veventWrites';

/** What a visit leaves with its customer: links in the file, a reminder, and a copy for the customer's own channels. */

interface LinkedStep {
  readonly id: string;
  readonly record: {
    readonly calendars: string;
    readonly start?: string;
    readonly duration: number;
    readonly userDuration?: number | null;
    readonly service?: string;
    readonly serviceOrigin?: string;
    readonly serviceOriginIndex?: number;
  };
}

export interface OfCustomer {
  readonly businessId: string;
  readonly customerId: string;
}

const linkPath = ({ businessId, customerId }: OfCustomer, isRecurring: boolean, id: string): string =>
  `business_customers/${businessId}/${customerId}/${isRecurring ? 'recurringVevents' : 'vevents'}/${id}`;

/** Reminders go by the clock of Paris, wherever the salon is. */
const REMINDER_ZONE = 'Europe/Paris';

/** A reminder for a single visit, under the id of its first step. */
export const reminderValues = (of: OfCustomer, steps: readonly LinkedStep[]): Values => {
  const [first] = steps;
  if (!first?.record.start) return {};
  const start = parseDate(first.record.start, 'isoMinute').setZone(REMINDER_ZONE);
  const calendarId = idsOf(first.record.calendars)[0];
  return { [`sms_queue/${first.id}`]: { ...of, start: formatDate(start, 'isoMinute'), calendarId } };
};

export const linkValues = (of: OfCustomer, steps: readonly LinkedStep[], isRecurring: boolean): Values => ({
  ...Object.fromEntries(steps.map(({ id, record }) => [linkPath(of, isRecurring, id), record.calendars])),
  ...(!isRecurring && reminderValues(of, steps)),
});

export const unlinkValues = (of: OfCustomer, ids: readonly string[], isRecurring: boolean): Values =>
  Object.fromEntries(
    ids.flatMap((id) => [[linkPath(of, isRecurring, id), null], ...(isRecurring ? [] : [[`sms_queue/${id}`, null]])]),
  );

/** By paths below the copies of all customers. What others have written there, such as a review, stays. */
export const copyValues = (
  { businessId, customerId }: OfCustomer,
  steps: readonly LinkedStep[],
  { start, rrule }: { readonly start: string | null; readonly rrule: StoredRule | null },
): Values => {
  const copy = `${customerId}/${steps.map(({ id }) => id).join(',')}`;
  const sequence = steps.map(({ id, record }, sort) => [
    id,
    {
      serviceId: record.service ?? null,
      serviceOrigin: record.serviceOrigin ?? null,
      serviceOriginIndex: record.serviceOriginIndex ?? null,
      calendars: record.calendars,
      duration: record.duration,
      userDuration: record.userDuration ?? null,
      sort,
    },
  ]);
  return {
    [`${copy}/businessId`]: businessId,
    [`${copy}/start`]: start,
    [`${copy}/rrule`]: rrule,
    [`${copy}/sequence`]: Object.fromEntries(sequence),
  };
};
