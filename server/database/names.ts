import { getCalendarsShardIndex } from '../../src/data/shards';

/** The tree that clients open when they name none. */
export const defaultDatabase = 'brivane';
export const veventsDatabases = ['brivane-vevents-1', 'brivane-vevents-2', 'brivane-vevents-3', 'brivane-vevents-4'];
export const timeclockDatabase = 'brivane-timeclock';
/** What only the server knows: accounts, invitations, orders. No access rule leads there. */
export const serverDatabase = 'brivane-server';

/** The database that holds the visits of a calendar. */
export const placeOfVisits = (calendarId: string): string =>
  veventsDatabases[getCalendarsShardIndex(`calendar_vevents/${calendarId}`) - 1] ?? defaultDatabase;
