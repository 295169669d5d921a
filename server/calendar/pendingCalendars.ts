/*
 * Moves each calendar that a salon has asked for into the set it chose, at the start and whenever
 * the requests change. A request that can't be met is removed too.
 */
import type { Database } from '../database/database';
import { defaultDatabase } from '../database/names';
import { isRecord } from '../http/exchange';
import { childrenOfSets, textIn } from '../salons';

const requestsPath = 'business_pending_calendars';

/** Puts the calendars that salons have asked for in their places, also those from before this start. */
export function followPendingCalendars(database: Database) {
  const isThere = (path: string) => database.read(defaultDatabase, path) !== null;

  /** The request leaves in the same write, so nobody ever finds it half done. */
  async function answer(businessId: string, calendarId: string, request: unknown) {
    const setPath = `businesses/${businessId}/calendars/${textIn(request, 'calendarSetId')}`;
    // Ids are compared across all sets of the salon, so a calendar can't replace one in another
    // set. A request met again after its write makes nothing new, as its id is then taken.
    const taken = childrenOfSets(database.read(defaultDatabase, `businesses/${businessId}/calendars`));
    const calendar = isRecord(request) ? request['calendar'] : undefined;
    const isSound = textIn(request, 'calendarSetId') !== '' && isThere(setPath) && !taken.has(calendarId);
    await database.update(defaultDatabase, '', {
      [`${requestsPath}/${businessId}/${calendarId}`]: null,
      ...(isSound && isRecord(calendar) ? { [`${setPath}/children/${calendarId}`]: calendar } : {}),
    });
  }

  async function answerAll() {
    for (const [businessId, requests] of Object.entries(database.read(defaultDatabase, requestsPath) ?? {})) {
      for (const [calendarId, request] of Object.entries(isRecord(requests) ? requests : {})) {
        // One at a time, so each check sees the calendars made before it.
        await answer(businessId, calendarId, request);
      }
    }
  }

  const follow = () => {
    if (isThere(requestsPath)) answerAll().catch((error) => console.error('A calendar could not be made:', error));
  };
  follow();
  // Watching begins only after the first pass; the caller gets what watch returns.
  return database.watch(defaultDatabase, requestsPath, follow);
}
