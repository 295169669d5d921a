import { all, call, delay, put, race } from 'typed-redux-saga';
import { fetchVevent } from '../data/database';
import { type requestVevents, veventAddedOrUpdated, veventTimeout } from './actions';
import { idsOf } from './records';

const PATIENCE = 5000;

/** Fetches a visit that is not followed. One that does not come in time, or not at all, counts as missing. */
function* fetchWithPatience(veventId: string, calendars: string) {
  const [first = ''] = idsOf(calendars);
  const { vevent } = yield* race({ vevent: call(fetchVevent, veventId, first), isLate: delay(PATIENCE) });
  if (!vevent) yield* put(veventTimeout({ veventId }));
  else yield* all(idsOf(calendars).map((calendarId) => put(veventAddedOrUpdated({ veventId, calendarId, vevent }))));
}

export function* fetchRequestedVevents({ payload: { veventIds } }: ReturnType<typeof requestVevents>) {
  yield* all(Object.entries(veventIds).map(([id, calendars]) => call(fetchWithPatience, id, calendars)));
}
