import { isRemovedFrom } from '../../src/calendar/records';
import { fieldsIn, textIn } from '../salons';
import type { Access } from './access';
import { ownerOf } from './calendars';
import type { Database } from './database';
import { placeOfVisits } from './names';
import type { Writes } from './tree';
import { isBranch } from './values';

/** Who takes a cancelled receipt off a visit names it: the visit may have been cashed anew meanwhile. */
function namesReceipt({ below: [veventId = '', field], record, recordAfter }: Access): boolean {
  return field !== 'cr' || record(veventId, 'r', 'id') === recordAfter(veventId, 'cr');
}

/**
 * Who edits a visit names the edits that were seen before: for each calendar of a step its time, or where the step stands
 * since it was taken off. When somebody else has changed it since, the tablet makes its edit again, of what is there now.
 * The edit itself may have arrived in another database already.
 */
function namesLastEdits({ tree, below: [veventId = '', field], recordAfter }: Access): boolean {
  if (field !== undefined && field !== 'seen') return true;
  const uat = recordAfter(veventId, 'uat');
  const isLast = (stepId: string, calendarId: string, seen: unknown) => {
    const step = fieldsIn(tree.read(placeOfVisits(calendarId), `calendar_vevents/${calendarId}/${stepId}`));
    if (step['uat'] === undefined || step['uat'] === uat) return true;
    if (typeof seen !== 'string') return seen === step['uat'];
    return seen === step['ca'] && isRemovedFrom({ removedFrom: textIn(step, 'rf') }, calendarId);
  };
  return Object.entries(fieldsIn(recordAfter(veventId, 'seen'))).every(([stepId, calendars]) =>
    Object.entries(fieldsIn(calendars)).every(([calendarId, seen]) => isLast(stepId, calendarId, seen)),
  );
}

export const changesPresentVisit = (access: Access): boolean => namesReceipt(access) && namesLastEdits(access);

/**
 * A date is taken out of a series as the tablet knew it: by now it may stand on other calendars, begin at another time, or
 * be gone.
 */
function inPresentRule(database: Database, name: string, [path, value]: Writes[number]): Writes {
  const [node = '', former = '', id = '', rrule = '', list = '', ...below] = path;
  const isThere = (calendarId: string) => database.read(name, `${node}/${calendarId}/${id}`) !== null;
  const owner = ownerOf(database, former);
  const others = () => database.keys(name, node).filter((other) => owner && ownerOf(database, other) === owner);
  return (isThere(former) ? [former] : others().filter(isThere)).map((calendarId) => {
    const time = textIn(database.read(name, `${node}/${calendarId}/${id}/rrule`), 'dtStart').slice(10);
    const date = list === 'exDate' && time ? below.map((text) => text.slice(0, 10) + time) : below;
    return [[node, calendarId, id, rrule, list, ...date], value];
  });
}

/** What tablets name so is judged before a write, and not stored. */
export function withPresentVisits(database: Database, name: string, writes: Writes): Writes {
  const present = writes.flatMap(([path, value]): Writes => {
    if (path[3] === 'rrule' && path.length > 4) return inPresentRule(database, name, [path, value]);
    if (path[0] !== 'calendar_vevents') return [[path, value]];
    if (path[3] === 'seen') return [];
    const { seen, ...step } = path.length === 3 && isBranch(value) ? value : {};
    return [[path, seen === undefined ? value : step]];
  });
  // What is written on several calendars may meet on one.
  return [...new Map(present.map((write) => [write[0].join('/'), write])).values()];
}
