import { DateTime } from 'luxon';
import type { Database } from '../database/database';
import { defaultDatabase } from '../database/names';
import { checkKey } from '../database/paths';
import { knownZone } from '../timeZone';
import type { Endpoint } from './exchange';

/** Which database holds a salon. Ids that it doesn't know live in the default one, and so do all calendars. */
export function partitionEndpoint(database: Database): Endpoint {
  return (call) => {
    if (call.path !== '/partition') return undefined;
    const id = checkKey(call.query.get('businessOrCalendarId') ?? '');
    const name = database.read(defaultDatabase, `businesses/${id}/db`);
    return { json: { shardName: typeof name === 'string' && name !== '' ? name : 'DEFAULT' } };
  };
}

/** The wall-clock time of a zone, as the hosted time-zone service gives it. */
export function timeZoneEndpoint(now: () => number = Date.now): Endpoint {
  return (call) => {
    if (call.path !== '/time-zone/v2/get-time-zone') return undefined;
    const zone = call.query.get('zone') ?? '';
    const known = knownZone(zone);
    const time = known ? DateTime.fromMillis(now(), { zone: known }) : undefined;
    if (!time?.isValid) return { status: 400, json: { status: 'FAILED', message: 'Record not found.' } };
    const formatted = time
      .startOf('second')
      .toISO({ includeOffset: false, suppressMilliseconds: true })
      .replace('T', ' ');
    return { json: { status: 'OK', message: '', zoneName: zone, formatted } };
  };
}
