import { DateTime } from 'luxon';
import { dayNumber, minutesOf, movedByDays } from '../../src/calendar/floatingTime';
import { checkAbsenceType, idsOf, isRemovedFrom } from '../../src/calendar/records';
import { occurrencesBetween, type StoredRule } from '../../src/calendar/recurrence';
import { getCalendarsShardIndex } from '../../src/data/shards';
import { toLongNames } from '../../src/data/veventNames';
import { asList } from '../../src/helpers/lists';
import { kindOfLine } from '../../src/pos/receipt';
import { isRule } from '../calendar/rules';
import type { Database, Value } from '../database/database';
import { defaultDatabase, veventsDatabases } from '../database/names';
import { isRecord } from '../http/exchange';
import { childrenOfSets, readSalon, textIn } from '../salons';
import { keepPeriods } from '../statistics/keptPeriods';
import { openCustomerFiles } from './customerFiles';
import { Digest, isTurnOver, turn } from './digest';
import { keptIds } from './mergedCustomers';

/** One step of an appointment. */
export interface VisitStep {
  id: string;
  /** The same for all steps of a visit. */
  visit: string;
  /** Empty when nobody is named. */
  customerId: string;
  /** Nobody came. */
  isMissed: boolean;
  /** Local, such as "2026-03-29 09:30". */
  start: string;
  /** The same in minutes, counted from 1970. */
  minute: number;
  /** Its day, counted from 1970. */
  day: number;
  /** Minutes. */
  duration: number;
  /** Ids of who does it and where. */
  calendars: readonly string[];
  /** A package rather than the service in it. */
  serviceId: string;
  /** Cents. */
  price: number;
  /** Of the whole package that the step is a part of. */
  packagePrice?: number;
  isOnline: boolean;
}

export interface SoldLine {
  /** What was sold, such as `productId`, and its id. */
  kind: string;
  id: string;
  title: string;
  /** Cents; below zero on cancellations. */
  price: number;
  /** Units by the batch of the stock that they were taken from. */
  batches: Readonly<Record<string, number>>;
}

export interface Sale {
  periodId: string;
  receiptId: string;
  customerId: string;
  createdAt: number;
  isCancellation: boolean;
  lines: readonly SoldLine[];
  /** Cents by the voucher or package that paid them. */
  paidWith: Readonly<Record<string, number>>;
}

interface SeriesStep extends VisitStep {
  rule: StoredRule & { dtStart: string };
}

const numberIn = (record: unknown, field: string) => Number(isRecord(record) ? record[field] : 0) || 0;

function timesOf(start: string) {
  const minute = minutesOf(start);
  return { start, minute, day: dayNumber(minute) };
}
const entriesIn = (value: unknown) => Object.entries(isRecord(value) || Array.isArray(value) ? value : {});

const lists = new Map<string, readonly string[]>();

/** The same people and cabins stand in thousands of steps: they share one list. */
function listOf(joined: string): readonly string[] {
  const list = lists.get(joined) ?? idsOf(joined);
  lists.set(joined, list);
  return list;
}

function stepOf(id: string, record: Readonly<Record<string, unknown>>): VisitStep | undefined {
  if (record['deletedAt'] || checkAbsenceType(record['abs'])) return undefined;
  return {
    id,
    visit: textIn(record, 'sequence') || id,
    customerId: textIn(record['customer'], 'id'),
    isMissed: record['honored'] === false,
    ...timesOf(textIn(record, 'start')),
    duration: numberIn(record, 'duration'),
    calendars: listOf(textIn(record, 'calendars')),
    serviceId: textIn(record, 'serviceOrigin') || textIn(record, 'service'),
    price: numberIn(record, 'price'),
    ...(textIn(record, 'serviceOrigin') && { packagePrice: numberIn(record, 'serviceOriginPrice') }),
    isOnline: record['createdBy'] === 'website',
  };
}

/** Collects steps, each once: one can stand in several calendars. */
class Steps {
  readonly #found = new Map<string, VisitStep>();
  /** Those of packages, by visit and package. */
  readonly #parts = new Map<string, VisitStep[]>();

  add(step: VisitStep): void {
    if (this.#found.has(step.id)) return;
    this.#found.set(step.id, step);
    if (!step.packagePrice) return;
    const key = `${step.visit} ${step.serviceId}`;
    const parts = this.#parts.get(key);
    if (parts) parts.push(step);
    else this.#parts.set(key, [step]);
  }

  /** The parts of a package cost together what it costs: the first one has what the others leave. */
  all(): VisitStep[] {
    for (const [first, ...others] of this.#parts.values()) {
      if (!first) continue;
      const left = others.reduce((rest, { price }) => rest - price, first.packagePrice ?? 0);
      if (left !== first.price) this.#found.set(first.id, { ...first, price: left });
    }
    return [...this.#found.values()];
  }
}

function lineOf(line: unknown): SoldLine {
  const record = isRecord(line) ? line : {};
  const kind = kindOfLine(record);
  return {
    kind,
    id: textIn(record, kind),
    title: textIn(record, 'title'),
    price: numberIn(record, 'price'),
    batches: Object.fromEntries(
      entriesIn(record['purchasePrices']).map(([batchId, batch]) => [batchId, numberIn(batch, 'quantity')]),
    ),
  };
}

function paidWithIn(payments: unknown): Record<string, number> {
  const paid: Record<string, number> = {};
  for (const [, payment] of entriesIn(payments)) {
    const id = textIn(payment, 'emittedCureId') || textIn(payment, 'giftVoucherId');
    if (id) paid[id] = (paid[id] ?? 0) + numberIn(payment, 'amount');
  }
  return paid;
}

const saleOf = (
  receipt: Readonly<Record<string, unknown>>,
  place: { readonly periodId: string; readonly receiptId: string },
): Sale => ({
  ...place,
  customerId: textIn(receipt['customer'], 'id'),
  createdAt: numberIn(receipt, 'createdAt'),
  isCancellation: receipt['status'] === 'cancellation',
  paidWith: paidWithIn(receipt['paymentMethods']),
  lines: asList<unknown>(entriesIn(receipt['lines']).map(([, line]) => line)).map(lineOf),
});

/** Who came when, and what was sold. Large salons have years of it, so it is read once and then only where it changes. */
export function openHistory(database: Database) {
  const shardOf = (path: string) => veventsDatabases[getCalendarsShardIndex(path) - 1] ?? defaultDatabase;

  function recordsOf(name: string, path: string): [string, Readonly<Record<string, Value>>][] {
    const records = Object.entries(database.read(name, path) ?? {});
    return records.flatMap(([id, record]) => (typeof record === 'object' && record ? [[id, record]] : []));
  }

  const single = new Digest<VisitStep>(function* (calendarId) {
    const path = `calendar_vevents/${calendarId}`;
    for (const [id, stored] of recordsOf(shardOf(path), path)) {
      const record = toLongNames(stored);
      const isRemoved = isRemovedFrom({ removedFrom: textIn(record, 'removedFrom') }, calendarId);
      const step = isRemoved ? undefined : stepOf(id, record);
      if (step) yield step;
    }
  });
  const series = new Digest<SeriesStep>(function* (calendarId) {
    for (const [id, record] of recordsOf(defaultDatabase, `calendar_recurring_vevents/${calendarId}`)) {
      const { rrule: rule } = record;
      const step = stepOf(id, record);
      if (step && isRule(rule)) yield { ...step, rule };
    }
  });
  const salesOf = keepPeriods(database, (_createdAt, periodId) => {
    const made: Sale[] = [];
    return {
      made,
      add(receipt, receiptId) {
        if (isRecord(receipt)) made.push(saleOf(receipt, { periodId, receiptId }));
      },
    };
  });

  const follow = (name: string, path: string, digest: Digest<unknown>) =>
    database.watch(name, path, (changedPath) => digest.forget(changedPath.split('/')[1]));
  for (const name of veventsDatabases) follow(name, 'calendar_vevents', single);
  follow(defaultDatabase, 'calendar_recurring_vevents', series);

  /** Puts those who were merged into others under the id that goes on. */
  function withCustomersNow<Item extends { customerId: string }>(items: Item[], businessId: string): Item[] {
    const idOf = keptIds(database, businessId);
    return items.map((item) => {
      const customerId = idOf(item.customerId);
      return customerId === item.customerId ? item : { ...item, customerId };
    });
  }

  const gathered = new Map<string, { readonly state: string; readonly steps: Promise<readonly VisitStep[]> }>();

  async function gather(calendars: readonly string[], today: string): Promise<readonly VisitStep[]> {
    const found = new Steps();
    for (const step of await single.of(calendars)) {
      if (isTurnOver()) await turn();
      if (step.start < today) found.add(step);
    }
    for (const { rule, ...step } of await series.of(calendars)) {
      for (const start of occurrencesBetween(rule, rule.dtStart.slice(0, 10), movedByDays(today, -1).slice(0, 10))) {
        const times = timesOf(start);
        found.add({ ...step, ...times, id: `${step.id} ${start}`, visit: `${step.visit} ${start.slice(0, 10)}` });
      }
    }
    await turn();
    return found.all();
  }

  /** The steps of all visits until yesterday, once each, also those that nobody came to. */
  async function steps(businessId: string): Promise<readonly VisitStep[]> {
    const { database: name, timeZone } = readSalon(database, businessId);
    const calendars = [...childrenOfSets(database.read(name, `businesses/${businessId}/calendars`)).keys()];
    const today = DateTime.now().setZone(timeZone).toFormat('yyyy-MM-dd');
    const state = [single.version, series.version, today, ...calendars].join(' ');
    const known = gathered.get(businessId);
    const wanted = known?.state === state ? known : { state, steps: gather(calendars, today) };
    gathered.set(businessId, wanted);
    try {
      return await wanted.steps;
    } catch (error) {
      gathered.delete(businessId);
      throw error;
    }
  }

  return {
    steps,
    customers: openCustomerFiles(database),

    /** The steps to which somebody came whom the salon knows, under the customers as they are known now. */
    async visits(businessId: string): Promise<VisitStep[]> {
      const all = await steps(businessId);
      await turn();
      const attended = all.filter(({ customerId, isMissed }) => customerId && !isMissed);
      await turn();
      return withCustomersNow(attended, businessId);
    },

    /** Every receipt, cancellations included. */
    async sales(businessId: string): Promise<Sale[]> {
      const periods = await salesOf(readSalon(database, businessId), () => true);
      return withCustomersNow(
        periods.flatMap(({ made }) => made),
        businessId,
      );
    },
  };
}

export type History = ReturnType<typeof openHistory>;
