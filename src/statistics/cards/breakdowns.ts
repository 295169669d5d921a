import type { StatsItem } from '../../components/figures/StatsCard';
import { formatFloat } from '../../helpers/numbers';
import type { CalendarStats, ServiceStats } from '../../reports/answers';
import { colorAt } from '../chartColors';

type Row = CalendarStats['data'][number] | ServiceStats['data'][number];

/** How appointments were taken: in the salon, online, or in any way. */
export const WAYS = ['Offline', 'Online', 'Overall'] as const;
type Way = (typeof WAYS)[number];

const countOf = ([, inSalon, online]: Row, way: Way): number => {
  const counts: Readonly<Record<Way, number>> = { Offline: inSalon, Online: online, Overall: inSalon + online };
  return formatFloat(counts[way]);
};

interface Named {
  readonly name: string;
  readonly color?: string | null;
}

/** An item for each row, in the order of the rows. */
export const itemsOf = (rows: readonly Row[], way: Way, named: (id: string) => Named): readonly StatsItem[] =>
  rows.map((row, index) => {
    const { name, color } = named(row[0]);
    return { name, total: countOf(row, way), color: color || colorAt(index) };
  });

const MOST = 5;

/** The first ones, and all others as one. */
export function firstItems(items: readonly StatsItem[], other: string): readonly StatsItem[] {
  const total = formatFloat(items.slice(MOST).reduce((sum, item) => sum + item.total, 0));
  return [...items.slice(0, MOST), { name: other, total, color: colorAt(6) }];
}
