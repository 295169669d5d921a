import { dayNumber } from '../../src/calendar/floatingTime';
import type { Database, Value } from '../database/database';
import { timeOfPushId } from '../database/pushIds';
import { type Fields, fieldsIn, type Salon, textIn } from '../salons';

const bySort = ([, one]: [string, Fields], [, other]: [string, Fields]) =>
  (Number(one['sort']) || 0) - (Number(other['sort']) || 0);

/** The entries of a stored collection in the order of the salon. */
export const sortedEntries = (value: Value | undefined): [id: string, entry: Fields][] =>
  Object.entries(fieldsIn(value))
    .map(([id, entry]): [string, Fields] => [id, fieldsIn(entry)])
    .sort(bySort);

/** Somebody of the staff, or a cabin; also one that is no longer there. */
export interface Column {
  readonly name: string;
  readonly color: string;
  readonly isStaff: boolean;
  /** Not one of those that only stand in the books. */
  readonly isShown: boolean;
  /** When it was made, in days since 1970, where its id tells that; and when it was deleted. */
  readonly firstDay: number;
  readonly lastDay: number;
}

const isStaffSet = ([, { system }]: [string, Fields]): boolean => system !== 'resources';

/** Staff in their order, then cabins. */
export function columnsIn(calendars: Value): Map<string, Column> {
  const sets = sortedEntries(calendars);
  const ordered = [...sets.filter(isStaffSet), ...sets.filter((set) => !isStaffSet(set))];
  return new Map(
    ordered.flatMap((set) =>
      sortedEntries(set[1]['children']).map(([id, calendar]): [string, Column] => {
        const deletedAt = Number(calendar['deletedAt'] || set[1]['deletedAt']) || Number.POSITIVE_INFINITY;
        return [
          id,
          {
            name: textIn(calendar, 'name'),
            color: textIn(calendar, 'color'),
            isStaff: isStaffSet(set),
            isShown: calendar['appHidden'] !== true,
            firstDay: dayNumber((timeOfPushId(id) ?? Number.NEGATIVE_INFINITY) / 60_000),
            lastDay: dayNumber(deletedAt / 60_000),
          },
        ];
      }),
    ),
  );
}

export const columnsOf = (database: Database, salon: Salon): Map<string, Column> =>
  columnsIn(database.read(salon.database, `businesses/${salon.id}/calendars`));
