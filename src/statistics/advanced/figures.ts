import { DateTime } from 'luxon';
import type { GoodsTag } from '../../catalogue/goodsTags/state';
import { formatDate } from '../../helpers/dates';
import { asList } from '../../helpers/lists';
import type { TimeRange } from '../../helpers/periods';
import { formatPrice } from '../../helpers/prices';
import type { HeldPosPeriod } from '../../pos/periods/records';
import { mergeStats } from './merging';
import {
  type ActivityFigures,
  type CustomerActivity,
  type CustomStatsRecord,
  computePeriodCustomStats,
  GENDERS,
  type Gender,
  type GenderBreakdown,
} from './periodStats';

/** What customers did on a day, as the search index holds it or as the register of this tablet tells it. */
export interface CustomStatsDay {
  /** Such as 20260301. */
  readonly day: number;
  readonly stats: CustomStatsRecord;
  readonly customersCount?: number;
  /** The working periods of the register that are in it. */
  readonly periods?: readonly string[];
}

export const dayOf = (date: DateTime): number => Number(formatDate(date, 'digitsDay'));

/** Stands for all genders, and for all calendars. */
export const ALL = '$all';
export type Segment = typeof ALL | Gender;

export interface Choice {
  readonly segment: Segment;
  /** An id, or all. */
  readonly calendar: string;
}

/** Each tag, also those below others, by its id. */
export type Tags = Iterable<readonly [id: string, tag: Pick<GoodsTag, 'goods'>]>;

interface Broken {
  readonly all?: GenderBreakdown;
  readonly calendars?: Readonly<Record<string, GenderBreakdown>>;
}

/** The figures of the chosen people in a record of a day or of a customer. */
function figuresIn({ all, calendars }: Broken, { segment, calendar }: Choice): ActivityFigures {
  const breakdown = calendar === ALL ? all : calendars?.[calendar];
  return segment === ALL ? mergeStats(GENDERS.map((gender) => breakdown?.[gender])) : (breakdown?.[segment] ?? {});
}

const mergeDays = (days: readonly CustomStatsDay[]): CustomStatsRecord => mergeStats(days.map(({ stats }) => stats));

/** Counts those on no file like all others. */
export const withPassingBy = (days: readonly CustomStatsDay[]): readonly CustomStatsDay[] =>
  days.map((day) => ({ ...day, stats: mergeStats([day.stats, day.stats.passingBy]) }));

/** The days on which a calendar sold something. */
const relevantDays = (days: readonly CustomStatsDay[], calendar: string): readonly CustomStatsDay[] =>
  calendar === ALL ? days : days.filter(({ stats }) => stats.calendars?.[calendar]);

/** Visits by tag: one for each of its services that were done. */
function tagged(visits: Readonly<Record<string, number>> = {}, tags: Tags): Readonly<Record<string, number>> {
  const ofTags = [...tags].map(([id, { goods }]): [string, number] => [
    id,
    asList(goods).reduce((sum, serviceId) => sum + (visits[serviceId] ?? 0), 0),
  ]);
  return { ...visits, ...Object.fromEntries(ofTags) };
}

const isActive = ({ visits }: ActivityFigures): boolean => Boolean(visits?.['service'] || visits?.['product']);

function activeCustomersCount(days: readonly CustomStatsDay[], choice: Choice): number {
  const active = new Set<string>();
  for (const { stats } of days) {
    for (const [id, activity] of Object.entries(stats.customers ?? {})) {
      if (isActive(figuresIn(activity, choice))) active.add(id);
    }
  }
  return active.size;
}

export interface Revenue {
  readonly service: number;
  readonly product: number;
}

export const sumOfRevenue = ({ service, product }: Revenue): number => service + product;

const revenueOf = ({ revenue }: ActivityFigures): Revenue => ({ service: 0, product: 0, ...revenue });

/** Revenue and visits of the chosen people, and how the revenue is shared between the genders. */
function activityOf(merged: CustomStatsRecord, choice: Choice, tags: Tags) {
  const figures = figuresIn(merged, choice);
  const ofSegment = (segment: Segment) => revenueOf(figuresIn(merged, { ...choice, segment }));
  return {
    revenue: revenueOf(figures),
    bySegment: {
      all: ofSegment(ALL),
      ...{ male: ofSegment('male'), female: ofSegment('female') },
      child: ofSegment('child'),
    },
    visits: tagged(figures.visits, tags),
  };
}

/** The figures of the salon or of one calendar. */
export function businessFigures(days: readonly CustomStatsDay[], choice: Choice, tags: Tags) {
  const active = new Set(
    days.flatMap(({ stats }) =>
      Object.entries(stats.calendars ?? {})
        .filter(([, breakdown]) => choice.segment === ALL || breakdown[choice.segment])
        .map(([id]) => id),
    ),
  );
  return {
    workingDaysCount: relevantDays(days, choice.calendar).length,
    calendarsCount: active.size,
    ...activityOf(mergeDays(days), choice, tags),
  };
}

/** The figures of the salon, and those of each calendar in the order in which they first sold something. */
export function calendarsFigures(days: readonly CustomStatsDay[], segment: Segment, tags: Tags) {
  const merged = mergeDays(days);
  return {
    ...activityOf(merged, { segment, calendar: ALL }, tags),
    calendars: Object.keys(merged.calendars ?? {}).map((id) => {
      const figures = figuresIn(merged, { segment, calendar: id });
      return { id, revenue: revenueOf(figures), visits: tagged(figures.visits, tags) };
    }),
  };
}

type Created = Pick<CustomerActivity, 'createdAt'>;
const isNewIn =
  ({ start, end }: TimeRange) =>
  ({ createdAt = 0 }: Created): boolean =>
    createdAt >= start && createdAt <= end;

/** Only what customers did who were put on file in a range. */
function ofNewCustomers(stats: CustomStatsRecord, range: TimeRange): CustomStatsRecord {
  if (!stats.customers) return stats;
  const customers = Object.entries(stats.customers).filter(([, customer]) => isNewIn(range)(customer));
  return {
    ...(stats.passingBy && { passingBy: stats.passingBy }),
    customers: Object.fromEntries(customers),
    all: mergeStats(customers.map(([, { all }]) => all)),
    calendars: mergeStats(customers.map(([, { calendars }]) => calendars)),
  };
}

/** How often customers come, in days between two visits at most. */
export const FREQUENCIES = [15, 30, 60, 90, 180, 365] as const;
export type Frequency = (typeof FREQUENCIES)[number];

const DAY = 86_400_000;
const dayNumberOf = (day: number): number =>
  Date.UTC(Math.floor(day / 10_000), (Math.floor(day / 100) % 100) - 1, day % 100) / DAY;

interface Regulars {
  readonly customersCount: number;
  readonly revenue: Revenue;
  readonly visits: Readonly<Record<string, number>>;
}

function regularsBy(
  days: readonly CustomStatsDay[],
  range: TimeRange,
  choice: Choice,
): ReadonlyMap<Frequency, Regulars> {
  const allowed = FREQUENCIES.filter((frequency) => frequency <= Math.floor((range.end - range.start) / DAY));
  const seen = new Map<string, { readonly days: number[]; figures: ActivityFigures }>();
  for (const { day, stats } of days) {
    for (const [id, activity] of Object.entries(stats.customers ?? {})) {
      const figures = figuresIn(activity, choice);
      if (Object.keys(figures).length === 0) continue;
      const known = seen.get(id) ?? { days: [], figures: {} };
      known.days.push(dayNumberOf(day));
      known.figures = mergeStats([known.figures, figures]);
      seen.set(id, known);
    }
  }
  const found = new Map<Frequency, ActivityFigures[]>();
  for (const { days: came, figures } of seen.values()) {
    const interval = (Math.max(...came) - Math.min(...came)) / (came.length - 1);
    const frequency = allowed.find((days) => days >= interval);
    if (frequency) found.set(frequency, [...(found.get(frequency) ?? []), figures]);
  }
  return new Map(
    [...found].map(([frequency, all]) => {
      const sum: ActivityFigures = mergeStats(all);
      return [frequency, { customersCount: all.length, revenue: revenueOf(sum), visits: sum.visits ?? {} }];
    }),
  );
}

/** New customers who came, and how many of them once, twice, three times and more often. */
function newCustomersIn(merged: CustomStatsRecord, range: TimeRange, choice: Choice) {
  const rates = [0, 0, 0, 0];
  for (const customer of Object.values(merged.customers ?? {}).filter(isNewIn(range))) {
    const { visits } = figuresIn(customer, choice);
    const count = (visits?.['service'] ?? 0) + (visits?.['productOnly'] ?? 0);
    if (count > 0) rates[Math.min(count, rates.length) - 1] = (rates[Math.min(count, rates.length) - 1] ?? 0) + 1;
  }
  return { count: rates.reduce((sum, rate) => sum + rate, 0), rates };
}

/** Who the customers of a range are, and how often they come. */
export function customersFigures(
  allDays: readonly CustomStatsDay[],
  range: TimeRange,
  choice: Choice & { readonly newOnly: boolean },
) {
  const days = choice.newOnly ? allDays.map((day) => ({ ...day, stats: ofNewCustomers(day.stats, range) })) : allDays;
  const merged = mergeDays(days);
  const [known, passing] = [figuresIn(merged, choice), figuresIn(merged.passingBy ?? {}, choice)];
  const relevant = relevantDays(days, choice.calendar);
  const onFile = relevant.reduce((sum, { customersCount = 0 }) => sum + customersCount, 0);
  return {
    /** On file, on an average day. */
    customersCount: relevant.length > 0 ? Math.trunc(onFile / relevant.length) : 0,
    activeCustomersCount: activeCustomersCount(days, choice),
    revenue: revenueOf(known),
    visits: known.visits ?? {},
    passingByRevenue: revenueOf(passing),
    passingByVisits: passing.visits ?? {},
    frequencies: regularsBy(days, range, choice),
    newCustomers: newCustomersIn(merged, range, choice),
  };
}

/** How many customers a kind of service reaches, and how often they have it done. */
export function rhythmFigures(days: readonly CustomStatsDay[], choice: Choice, tags: Tags) {
  const merged = mergeDays(days);
  const figures = figuresIn(merged, choice);
  const visitsOfCustomers = Object.values(merged.customers ?? {}).map((customer) => figuresIn(customer, choice).visits);
  const customersWith = (visitsOf: (visits: Readonly<Record<string, number>>) => number | undefined) =>
    visitsOfCustomers.filter((visits) => visits && visitsOf(visits)).length;
  return {
    activeCustomersCount: activeCustomersCount(days, choice),
    visits: tagged(figures.visits, tags),
    productRevenue: revenueOf(figures).product,
    customersByTag: Object.fromEntries(
      [...tags].map((tag) => [tag[0], customersWith((visits) => tagged(visits, [tag])[tag[0]])]),
    ),
    buyersCount: customersWith((visits) => visits['product']),
  };
}

/** Adds what the index doesn't have yet: the working periods that this tablet holds. */
export function withOpenPeriods(
  indexed: readonly CustomStatsDay[],
  periods: Iterable<readonly [id: string, period: HeldPosPeriod]>,
  range: TimeRange,
): readonly CustomStatsDay[] {
  const listed = new Set(indexed.flatMap((day) => day.periods ?? []));
  const days = new Map(indexed.map((day) => [day.day, day]));
  const left = [...periods]
    .filter(([id, { createdAt = 0 }]) => !listed.has(id) && createdAt >= range.start && createdAt <= range.end)
    .sort(([, one], [, other]) => (one.createdAt ?? 0) - (other.createdAt ?? 0));
  for (const [id, period] of left) {
    const day = dayOf(DateTime.fromMillis(period.createdAt ?? 0));
    const stats = computePeriodCustomStats(period, id);
    const known = days.get(day);
    const first = [...days.values()].sort((one, other) => one.day - other.day)[0];
    const customersCount = first?.customersCount ?? Object.keys(stats.customers ?? {}).length;
    days.set(day, {
      day,
      customersCount,
      ...known,
      stats: mergeStats([known?.stats, stats]),
      periods: [...(known?.periods ?? []), id],
    });
  }
  return [...days.values()].sort((one, other) => one.day - other.day);
}

/** "33.33%"; nothing where there is no whole. */
export const formatPercent = (part: number | undefined, whole: number | undefined): string =>
  whole ? (part ? `${((part / whole) * 100).toFixed(2)}%` : '0%') : '';

/** A quotient of counts as text; nothing where it is no number. */
export const formatQuotient = (count: number | undefined, of: number | undefined, decimals: number): string => {
  const quotient = (count ?? Number.NaN) / (of ?? Number.NaN);
  return Number.isFinite(quotient) ? quotient.toFixed(decimals) : '';
};

/** An amount for each of so many, without fractions of a cent; nothing where there are none. */
export const formatPricePer = (amount: number, count: number | undefined): string =>
  count ? formatPrice(Math.trunc(amount / count)) : '';
