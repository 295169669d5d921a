import type { Calendar, LoadedSet } from '../../src/core/business/records';
import { bySortThenName } from '../../src/helpers/ordering';
import type { Database } from '../database/database';
import type { Salon } from '../salons';

/** The people whom the agenda shows, in its order, by their calendars. */
export function staffOf(database: Database, { id, database: name }: Salon): ReadonlyMap<string, Calendar> {
  const sets: Readonly<Record<string, LoadedSet<Calendar>>> = Object(database.read(name, `businesses/${id}/calendars`));
  const people = Object.values(sets)
    .filter(({ system, deletedAt }) => system === 'people' && !deletedAt)
    .sort(bySortThenName);
  const shown = Object.entries(people[0]?.children ?? {}).filter(
    ([, { deletedAt, appHidden }]) => !deletedAt && !appHidden,
  );
  return new Map(shown.sort(([, one], [, other]) => bySortThenName(one, other)));
}
