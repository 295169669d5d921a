import type { Database } from '../database/database';
import { timeclockDatabase } from '../database/names';
import type { Writes } from '../database/tree';
import { fieldsIn } from '../salons';

interface Ended {
  readonly end?: unknown;
  readonly updatedAt?: unknown;
}

/** Who types a code goes at the time of the change; a correction in the report is made afterwards. */
const isTyped = ({ end, updatedAt }: Ended): boolean => Boolean(end) && end === updatedAt;

/**
 * A tablet without a network doesn't know that somebody has gone, and takes her coming back for that: of two ends that
 * were typed for one clock the earlier stays. What the report's editor has corrected stays, too.
 */
export function withFirstEnds(database: Database, name: string, writes: Writes): Writes {
  if (name !== timeclockDatabase) return writes;
  const written = new Map(writes.map(([path, value]) => [path.join('/'), value]));
  const isLate = (clock: string): boolean => {
    const typed = { end: written.get(`${clock}/end`), updatedAt: written.get(`${clock}/updatedAt`) };
    const stored = fieldsIn(database.read(name, clock));
    if (!isTyped(typed) || !stored['end']) return false;
    return !isTyped(stored) || Number(typed.end) >= Number(stored['end']);
  };
  return writes.filter(([path]) => path[0] !== 'timeclocks_businesses' || !isLate(path.slice(0, 3).join('/')));
}
