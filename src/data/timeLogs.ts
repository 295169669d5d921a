import { DateTime, type Zone } from 'luxon';
import { call, take } from 'typed-redux-saga';
import { businessHasLoaded } from '../core/business/actions';
import { env } from '../core/environment';
import { FALLBACK_TIME_ZONE, formatDate } from '../helpers/dates';
import { pushMap } from './database';

/**
 * What a clock in the salon's time zone shows, as the web tells it; without an answer, what the device shows. Read in the
 * zone of the device, so that a device set to another zone is seen to differ.
 */
async function internetTime(zone: string, deviceZone: Zone): Promise<DateTime> {
  try {
    const query = new URLSearchParams({ key: env.timeZoneKey ?? '', format: 'json', by: 'zone', zone });
    const response = await fetch(`${env.timeZoneEndpoint}v2/get-time-zone?${query}`);
    const { formatted } = await response.json();
    const time = DateTime.fromSQL(String(formatted), { zone: deviceZone });
    if (time.isValid) return time;
    console.warn(`The time of ${zone} is no time: ${formatted}`);
  } catch (error) {
    console.warn('The time of the device could not be compared.', error);
  }
  return DateTime.local({ zone: deviceZone });
}

interface Salon {
  readonly id: string;
  readonly name?: string;
  readonly timeZone?: string;
}

async function logTime({ id: businessId, name: businessName, timeZone }: Salon): Promise<void> {
  const local = DateTime.now();
  const internet = await internetTime(timeZone || FALLBACK_TIME_ZONE, local.zone);
  await pushMap('business_time_logs', {
    businessId,
    businessName,
    localTime: formatDate(local, 'isoSecond'),
    internetTime: formatDate(internet, 'isoSecond'),
    offset: Math.trunc(internet.diff(local, 'minutes').minutes),
  });
}

/** Leaves one trace a run of how the clock of the device goes: receipts are dated with it. */
export function* timeLogsSideEffects(): Generator {
  const { payload } = yield* take(businessHasLoaded);
  yield* call(logTime, { ...payload.business, id: payload.id });
}
