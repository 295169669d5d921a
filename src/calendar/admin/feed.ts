import type { Environment } from '../../core/environment';

interface OfCalendar {
  readonly calendarId: string;
  readonly businessId: string;
}

/** The address under which other calendar programs read a calendar. */
export function feedAddress(
  { calendarId, businessId }: OfCalendar,
  { lambdasEndpoint = '', icalFeedKey = '' }: Partial<Environment>,
  page: string,
): string {
  const address = new URL('getCalendarIcalEvents', new URL(lambdasEndpoint, page));
  address.search = new URLSearchParams({ calendarId, businessId, key: icalFeedKey }).toString();
  return address.href;
}
