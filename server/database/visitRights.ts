import { isRemovedFrom } from '../../src/calendar/records';
import type { Access } from './access';
import type { Database } from './database';
import type { Writes } from './tree';
import { isBranch } from './values';

/** Who takes a cancelled receipt off a visit names it: the visit may have been cashed anew meanwhile. */
function namesReceipt({ below: [veventId = '', field], record, recordAfter }: Access): boolean {
  return field !== 'cr' || record(veventId, 'r', 'id') === recordAfter(veventId, 'cr');
}

/**
 * Who edits a step names the time of the edit that was seen on each of its calendars, or where it stands since it was taken
 * off. When somebody else has changed it since, the tablet makes its edit again, of what is there now.
 */
function namesLastEdit({ keys, below: [veventId = '', field], record, recordAfter }: Access): boolean {
  const seen = field === undefined || field === 'seen' ? recordAfter(veventId, 'seen') : null;
  if (seen === null || record(veventId, 'uat') === null) return true;
  if (typeof seen !== 'string') return seen === record(veventId, 'uat');
  const isOff = isRemovedFrom({ removedFrom: String(record(veventId, 'rf')) }, keys['calendarId'] ?? '');
  return isOff && seen === record(veventId, 'ca');
}

export const changesPresentVisit = (access: Access): boolean => namesReceipt(access) && namesLastEdit(access);

/** What tablets name so is judged before a write, and not stored. Of a series that is gone, no date can be taken out. */
export const withPresentVisits = (database: Database, name: string, writes: Writes): Writes =>
  writes.flatMap(([path, value]): Writes => {
    const isOfRule = path[3] === 'rrule' && path.length > 4;
    if (isOfRule && database.read(name, path.slice(0, 3).join('/')) === null) return [];
    if (path[0] !== 'calendar_vevents') return [[path, value]];
    if (path[3] === 'seen') return [];
    const { seen, ...step } = path.length === 3 && isBranch(value) ? value : {};
    return [[path, seen === undefined ? value : step]];
  });
