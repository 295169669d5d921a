import { OrderedMap } from 'immutable';
import type { Customer } from '../../customers/records';
import { fetch, fetchVeventsUpdated, persist } from '../../data/database';
import { ifPossible } from '../../helpers/errors';
import { compareTexts } from '../../helpers/ordering';
import { below } from '../../helpers/records';
import { readVevent } from '../contents';
import { copyValues, linkValues, type OfCustomer } from '../customerLinks';
import { idsOf, isRemovedFrom, type Vevent } from '../records';

/** A visit that was cancelled, with all its steps. */
export interface CancelledVisit {
  readonly sequence: string;
  /** In the order of the visit. */
  readonly steps: readonly Vevent[];
}

const THIRTY_DAYS = 2_592_000_000;

const clearedPath = (businessId: string): string => `business_cleared_deleted_vevents_at/${businessId}`;

async function cancelledOf(calendarId: string, from: number): Promise<Vevent[]> {
  const records = (await ifPossible(fetchVeventsUpdated(calendarId, from, Date.now()))) ?? {};
  return Object.entries(records)
    .map(([id, record]) => readVevent(record, { id, calendarId }))
    .filter((record) => record !== undefined)
    .filter((record) => record.deletedAt && !isRemovedFrom(record, calendarId));
}

/** What was deleted by itself, such as one service of a visit, comes back as a visit of its own. */
const asWhole = (steps: readonly Vevent[]): Vevent[] => {
  const ids = new Set(steps.map(({ id }) => id));
  return steps.map((step) => ({
    ...step,
    sequence: idsOf(step.sequence)
      .filter((id) => ids.has(id))
      .join(),
  }));
};

const byStart = (a: Vevent, b: Vevent): number => compareTexts(a.start, b.start);

export const visitsOf = (records: readonly Vevent[]): CancelledVisit[] =>
  OrderedMap(records.map((record) => [record.id, record]))
    .sort(byStart)
    .groupBy(({ sequence }) => sequence)
    .entrySeq()
    .map(([sequence, steps]) => ({ sequence, steps: asWhole(steps.valueSeq().toArray()) }))
    .toArray();

/** What was cancelled in the last thirty days, and since the list was emptied. The earliest visit comes first. */
export async function fetchCancelledVevents(businessId: string, calendarIds: readonly string[]) {
  const clearedAt = Number((await ifPossible(fetch(clearedPath(businessId)))) ?? 0);
  const from = Math.max(clearedAt, Date.now() - THIRTY_DAYS);
  return visitsOf((await Promise.all(calendarIds.map((id) => cancelledOf(id, from)))).flat());
}

/** Hides what was cancelled until now; nothing is deleted. */
export const emptyBin = (businessId: string): Promise<void> => persist(clearedPath(businessId), Date.now());

/** Customers who are renamed keep their former names on what lies in the bin. */
async function withPresentName(visit: CancelledVisit, businessId: string): Promise<CancelledVisit> {
  const customer = visit.steps[0]?.customer;
  if (!customer?.id || customer.d) return visit;
  const name = await ifPossible(fetch<string>(`business_customers/${businessId}/${customer.id}/name`));
  return name ? { ...visit, steps: visit.steps.map((step) => ({ ...step, customer: { ...customer, name } })) } : visit;
}

/** Everything that puts a visit back, also with its customer. */
export function reactivationValues({ steps }: CancelledVisit, businessId: string, at: number) {
  const customer: Customer | undefined = steps[0]?.customer?.d ? undefined : steps[0]?.customer;
  const named = customer?.name && { 'cu/name': customer.name };
  const marks = steps.flatMap(({ id, calendars, sequence }) =>
    idsOf(calendars).map((calendarId) =>
      below(`calendar_vevents/${calendarId}/${id}`, { dat: null, dby: null, sq: sequence, uat: at, ...named }),
    ),
  );
  const of: OfCustomer | undefined = customer?.id ? { businessId, customerId: customer.id } : undefined;
  const written = steps.map((record) => ({ id: record.id, record }));
  return Object.assign(
    {},
    ...marks,
    of && linkValues(of, written, false),
    of && below('user_vevents', copyValues(of, written, { start: steps[0]?.start ?? null, rrule: null })),
  );
}

/** Answers with the visit when it is back in its place. */
export async function reactivate(cancelled: CancelledVisit, businessId: string): Promise<CancelledVisit> {
  const visit = await withPresentName(cancelled, businessId);
  await persist('/', reactivationValues(visit, businessId, Date.now()), {
    days: visit.steps.slice(0, 1).map(({ start }) => start.slice(0, 10)),
  });
  return visit;
}
