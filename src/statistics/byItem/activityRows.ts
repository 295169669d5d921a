/*
 * Defines the columns of the activity tables and arranges figures by id into groups and rows. Each
 * column knows how to compute its figure from a list of items, so the same function serves a
 * single row, a group heading and the total. The grouping functions only sort items under names;
 * rowsOfGroups then applies the columns to each group and to each item in it.
 */
import type { FiguresColumn, FiguresRow } from '../../components/figures/FiguresTable';
import { type Figure, type FigureKind, sumOfFigures } from '../../components/figures/figureCell';
import type { TypedCalendar } from '../../core/business/calendars';
import { calculateEvol } from '../../helpers/numbers';
import type { ActivityById, ActivityFigures } from '../../reports/answers';
import { figureIn } from '../../reports/figureIn';

interface ActivityColumn extends FiguresColumn {
  /** Of one service or calendar, or of several together. */
  readonly figureOf: (items: readonly ActivityFigures[]) => Figure;
}

const TEXTS = 'pos/appointmentsStats';

/**
 * Adds up one named figure over the items, its value for the earlier period included.
 */
const sumOf = (items: readonly ActivityFigures[], name: keyof ActivityFigures): Figure =>
  sumOfFigures(items.map((item) => figureIn(item, name)));

const summed = (title: string, name: keyof ActivityFigures, kind: FigureKind = 'count'): ActivityColumn => ({
  title: `${TEXTS}/${title}`,
  kind,
  figureOf: (items) => sumOf(items, name),
});

/**
 * Gives 0 when the whole is 0 or missing, where a division would give NaN or Infinity.
 */
const shareOf = (part = 0, whole = 0): number => (whole ? (100 * part) / whole : 0);

const ONLINE_RATE: ActivityColumn = {
  title: `${TEXTS}/rateOnline`,
  kind: 'share',
  // Computed from the added counts, as rates of items of different size cannot be averaged: 0 of 4
  // and 3 of 8 make 3 of 12, so 25, not 18.75.
  figureOf: (items) => {
    const [online, all] = [sumOf(items, 'onlineAppointments'), sumOf(items, 'allAppointments')];
    const [value, previous] = [shareOf(online.value, all.value), shareOf(online.previous, all.previous)];
    return { value, previous, evolution: calculateEvol(value, previous) };
  },
};

/** Services share the open time of the same people; calendars each have their own. */
const occupancyOf = (grouped: 'services' | 'calendars'): ActivityColumn => ({
  title: `${TEXTS}/occupancyRate`,
  kind: 'rate',
  figureOf: (items) => {
    const { value, previous = 0 } = sumOf(items, 'occupancy');
    // Two calendars at 50 and 70 make 60, while services at 9 and 3 make 12. The lower bound of 1
    // avoids dividing by 0 for an empty list.
    const count = grouped === 'services' ? 1 : Math.max(items.length, 1);
    return { value: value / count, previous: previous / count };
  },
});

const SALES = summed('totalSales', 'sales', 'price');

/** Where there is a register, its accounts tell the sales. */
const withSales = (hasPOS: boolean): readonly ActivityColumn[] => (hasPOS ? [] : [SALES]);

export const appointmentColumns = (total: string, hasPOS: boolean): readonly ActivityColumn[] => [
  summed(total, 'allAppointments'),
  summed('bookInSalon', 'offlineAppointments'),
  summed('bookOnline', 'onlineAppointments'),
  ONLINE_RATE,
  ...withSales(hasPOS),
];

/**
 * The grouping must match the items passed later, since it decides whether the rate of a group is
 * a sum or an average.
 */
export const occupancyColumns = (
  grouped: Parameters<typeof occupancyOf>[0],
  hasPOS: boolean,
): readonly ActivityColumn[] => [
  occupancyOf(grouped),
  summed('workingHours', 'workingHours', 'duration'),
  ...withSales(hasPOS),
];

type Data = ActivityById['data'];

export interface ActivityGroup {
  readonly name: string;
  readonly items: readonly { readonly name: string; readonly figures: ActivityFigures }[];
}

interface Named {
  readonly name?: string;
}

interface ServiceSet extends Named {
  readonly children: Iterable<readonly [id: string, service: Named]> & { has(id: string): boolean };
}

/** What is no longer offered is in no set, but still counts in the total. */
export const groupsByService = (data: Data, sets: Iterable<readonly [string, ServiceSet]>): readonly ActivityGroup[] =>
  [...sets].map(([, { name = '', children }]) => {
    // Gives lookup by id; the rows still follow the order of the data, not that of the set.
    const services = new Map(children);
    return {
      name,
      items: Object.entries(data).flatMap(([id, figures]) => {
        const service = services.get(id);
        // An id that is not in this set is skipped here, and one that is in several sets appears
        // in each of them.
        return service ? [{ name: service.name ?? '', figures }] : [];
      }),
    };
  });

/** Staff and cabins, also those who have left. */
export function groupsByCalendar(
  data: Data,
  calendars: { get(id: string): TypedCalendar | undefined },
  names: { readonly people: string; readonly resources: string; readonly unknown: string },
): readonly ActivityGroup[] {
  const items = Object.entries(data).map(([id, figures]) => {
    const calendar = calendars.get(id);
    // An id without a calendar is not staff, so it ends up in the second group under the unknown
    // name.
    return { name: calendar?.name || names.unknown, isStaff: calendar?.type === 'people', figures };
  });
  // Both groups are returned even when empty; rowsOfGroups leaves out those without items.
  return [
    { name: names.people, items: items.filter(({ isStaff }) => isStaff) },
    { name: names.resources, items: items.filter(({ isStaff }) => !isStaff) },
  ];
}

/** Each group that has something, followed by what is in it. */
export const rowsOfGroups = (
  groups: readonly ActivityGroup[],
  columns: readonly ActivityColumn[],
): readonly FiguresRow[] =>
  groups
    .filter(({ items }) => items.length > 0)
    .flatMap(({ name, items }) => [
      { name, isGroup: true, figures: columns.map(({ figureOf }) => figureOf(items.map(({ figures }) => figures))) },
      ...items.map((item) => ({ name: item.name, figures: columns.map(({ figureOf }) => figureOf([item.figures])) })),
    ]);
