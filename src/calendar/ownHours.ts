import { dayOf } from './floatingTime';
import type { RecurringVevent } from './records';

type Series = Pick<RecurringVevent, 'sequence' | 'rrule' | 'updatedAt'>;

const isLater = (one: Series, other: Series): boolean => {
  const [day, otherDay] = [one, other].map(({ rrule }) => dayOf(rrule.dtStart ?? ''));
  return day === otherDay ? (one.updatedAt ?? 0) > (other.updatedAt ?? 0) : (day ?? '') > (otherDay ?? '');
};

/**
 * Which of the attendances of a day count. Hours for the day alone replace weekly ones; of two series that meet, the one
 * that began later counts, with all the ranges that were saved together.
 */
export function ownHours<Item>(
  singles: readonly Item[],
  repeated: readonly (readonly [series: Series, items: readonly Item[]])[],
): readonly Item[] {
  if (singles.length > 0) return singles;
  const present = repeated.filter(([, items]) => items.length > 0);
  const latest = present.reduce<Series | undefined>(
    (found, [series]) => (found && !isLater(series, found) ? found : series),
    undefined,
  );
  return present.filter(([{ sequence }]) => sequence === latest?.sequence).flatMap(([, items]) => items);
}
