/*
 * Answers questions about a salon's customers from the history of visits and sales: receipts,
 * figures, rankings, newcomers and how often services are repeated. Most answers follow one path:
 * take the history, cut it to the period, group it by customer, then fetch profiles only for the
 * customers who remain. Visits carry local wall-clock text while sales carry milliseconds, so the
 * two are cut to a period in different ways. Merging is the one function here that asks for a
 * change of the data.
 */
import { DateTime } from 'luxon';
import { REVENUE_TYPE_PRODUCT, REVENUE_TYPE_SERVICE } from '../../src/core/vocabulary';
import type { TimeRange } from '../../src/helpers/periods';
import type { NewCustomersCount } from '../../src/reports/answers';
import type { BackEnd } from '../backEnd';
import { isTurnOver, turn } from '../customers/digest';
import { customerFigures, groupBy, interval, spentOn } from '../customers/figures';
import type { VisitStep } from '../customers/history';
import { keptIds } from '../customers/mergedCustomers';
import { mergeCustomers } from '../customers/merging';
import { profiles } from '../customers/profiles';
import { isRecord, Refusal } from '../http/exchange';
import { readSalon, type Salon, textIn } from '../salons';
import { compared, comparedRanges } from '../statistics/compared';
import { type FunctionRequest, forSalon, requiredKey } from './function';

/**
 * Counts entries that were found, not ids that were tried.
 */
const mostBest = 100;

/**
 * Midnight in the salon's time zone, not the server's. Sales from this instant on stay out of
 * customer figures and spending.
 */
const firstInstantOfToday = ({ timeZone }: Salon) => DateTime.now().setZone(timeZone).startOf('day').toMillis();
/**
 * The text holds no zone, so the salon's must be given; otherwise the server's would be assumed.
 */
const instantOf = ({ timeZone }: Salon, start: string) => DateTime.fromSQL(start, { zone: timeZone }).toMillis();

/** The period of a request in milliseconds, both ends included. */
function periodIn({ start, end }: FunctionRequest): TimeRange {
  if (typeof start !== 'number' || typeof end !== 'number') throw new Refusal(400, '"start" or "end" is missing.');
  return { start, end };
}

/**
 * Steps hold local text such as "2024-03-05 09:30", which sorts like time, so the bounds are
 * turned into the same form and compared as strings. An end of 23:59:59.999 becomes "23:59" and
 * still includes a visit that starts in that minute.
 */
function withinPeriod(salon: Salon, steps: readonly VisitStep[], { start, end }: TimeRange): VisitStep[] {
  const local = (time: number) => DateTime.fromMillis(time, { zone: salon.timeZone }).toFormat('yyyy-MM-dd HH:mm');
  const [from, to] = [local(start), local(end)];
  return steps.filter((step) => step.start >= from && step.start <= to);
}

/** What each customer has spent in the period, in cents. */
async function spending(request: FunctionRequest, salon: Salon, { history }: BackEnd): Promise<Map<string, number>> {
  // Without a till there are no sales to add up, so the prices of the visits stand for what was
  // spent.
  if (!request['hasPOS']) {
    const steps = withinPeriod(salon, await history.visits(salon.id), periodIn(request));
    return new Map(
      [...groupBy(steps, ({ customerId }) => customerId)].map(([id, ofCustomer]) => [
        id,
        ofCustomer.reduce((sum, { price }) => sum + price, 0),
      ]),
    );
  }
  const { start, end } = periodIn(request);
  const before = firstInstantOfToday(salon);
  // Three limits: both ends of the period are included, and today is left out even when the period
  // reaches into it.
  const sales = (await history.sales(salon.id)).filter(
    ({ createdAt }) => createdAt >= start && createdAt <= end && createdAt < before,
  );
  const kinds = { services: [REVENUE_TYPE_SERVICE], products: [REVENUE_TYPE_PRODUCT] } as const;
  const { filter } = request;
  // Any other filter leaves this undefined, and `spentOn` is then given no kinds to choose from.
  const wanted = filter === 'services' || filter === 'products' ? kinds[filter] : undefined;
  return new Map(
    [...groupBy(sales, ({ customerId }) => customerId)].map(([id, ofCustomer]) => [id, spentOn(ofCustomer, wanted)]),
  );
}

/** The first visits of those who came for the first time in a period, by customer. */
async function firstVisits({ history }: BackEnd, salon: Salon, range: TimeRange): Promise<Map<string, VisitStep>> {
  // Built over the whole history, not just the period, because only then is it known which visit
  // was the first.
  const firsts = new Map<string, VisitStep>();
  for (const step of await history.visits(salon.id)) {
    if (isTurnOver()) await turn();
    const known = firsts.get(step.customerId);
    // A strict comparison: of two steps with the same start, the one met first stays.
    if (!known || step.start < known.start) firsts.set(step.customerId, step);
  }
  // The period is applied last. Somebody who came in January and March has January as first visit
  // and so is not new in March; cutting first would count them.
  return new Map(withinPeriod(salon, [...firsts.values()], range).map((step) => [step.customerId, step]));
}

async function countNewCustomers(backEnd: BackEnd, salon: Salon, range: TimeRange) {
  const files = await backEnd.history.customers(salon);
  // Customers without a file, without a name or with a deleted file are not counted, though their
  // visits remain in the history.
  const found = [...(await firstVisits(backEnd, salon, range))].filter(([id]) => {
    const file = files.get(id);
    return file?.hasName && !file.deletedAt;
  });
  const fromInternet = found.filter(([, { isOnline }]) => isOnline).length;
  // The two always add up to those found: of 7 newcomers with 3 booked online, 4 count as from the
  // calendar.
  return { fromInternet, fromCalendar: found.length - fromInternet };
}

export const customersFunctions = {
  /** The index of this server follows the tree by itself. */
  cacheCustomerOnAlgolia: forSalon(() => ({})),

  mergeCustomers: forSalon(async (request, businessId, _caller, { database }) => {
    const { userUpdates, mergeableCustomers } = request;
    // Only the keys matter: they are the ids of the customers to be merged into `userId`. Anything
    // but a record gives an empty list.
    const removed = Object.keys(isRecord(mergeableCustomers) ? mergeableCustomers : {});
    await mergeCustomers(database, businessId, requiredKey(request, 'userId'), removed, {
      name: textIn(userUpdates, 'name'),
      phone: textIn(userUpdates, 'phone'),
      email: textIn(userUpdates, 'email'),
    });
    return {};
  }),

  getCustomerReceipts: forSalon(async (request, businessId, _caller, { database, history }) => {
    // The requested id goes through `keptIds` before it is compared, so that one which was merged
    // away can lead to the file that was kept.
    const customerId = keptIds(database, businessId)(requiredKey(request, 'customerId'));
    // `filter` makes a new array, so sorting it, newest first, leaves the order of the history
    // untouched.
    return (await history.sales(businessId))
      .filter((sale) => sale.customerId === customerId)
      .sort((one, other) => other.createdAt - one.createdAt)
      .map(({ periodId, receiptId, createdAt, lines }) => ({
        posPeriodId: periodId,
        receiptId,
        createdAt,
        lines: lines.map(({ kind, id, price, title }) => ({ ...(kind && { [kind]: id }), price, title })),
      }));
  }),

  getCustomerStats: forSalon(async (request, businessId, _caller, { database, history }) => {
    const customerId = keptIds(database, businessId)(requiredKey(request, 'customerId'));
    const isHis = (item: { customerId: string }) => item.customerId === customerId;
    const before = firstInstantOfToday(readSalon(database, businessId));
    // Undefined says that the salon works without a till; an empty list would say that this
    // customer bought nothing.
    const sales = request['hasPOS']
      ? (await history.sales(businessId)).filter((sale) => isHis(sale) && sale.createdAt < before)
      : undefined;
    return customerFigures((await history.visits(businessId)).filter(isHis), sales);
  }),

  getBestCustomers: forSalon(async (request, businessId, _caller, backEnd) => {
    const { database, history } = backEnd;
    const salon = readSalon(database, businessId);
    const best: { name: string; amount: number; frequency: number }[] = [];
    // Expects the ids best first, since it stops at the limit. Profiles are fetched while looping,
    // so those after the last one needed need not be read.
    const fill = async (ids: readonly string[], figures: (id: string) => { amount: number; frequency: number }) => {
      for await (const { id, customer } of profiles(database, salon, ids)) {
        best.push({ name: textIn(customer, 'name'), ...figures(id) });
        if (best.length === mostBest) break;
      }
      return best;
    };
    if (request['filter'] === 'frequency') {
      const steps = withinPeriod(salon, await history.visits(businessId), periodIn(request));
      const intervals = new Map(
        [...groupBy(steps, ({ customerId }) => customerId)].map(([id, ofCustomer]) => [id, interval(ofCustomer)]),
      );
      // Ascending, as a short interval means frequent visits: 3 weeks ranks before 5. An interval
      // of 0 must go first, or it would lead the list.
      const ranked = [...intervals].filter(([, weeks]) => weeks > 0).sort(([, one], [, other]) => one - other);
      return fill(
        ranked.map(([id]) => id),
        (id) => ({ amount: 0, frequency: intervals.get(id) ?? 0 }),
      );
    }
    const amounts = await spending(request, salon, backEnd);
    // Highest amount first; who spent nothing is not ranked. Amounts stay in cents until the
    // answer, where 12550 becomes 125.5.
    const ranked = [...amounts].filter(([, cents]) => cents > 0).sort(([, one], [, other]) => other - one);
    return fill(
      ranked.map(([id]) => id),
      (id) => ({ amount: (amounts.get(id) ?? 0) / 100, frequency: 0 }),
    );
  }),

  getNewCustomers: forSalon(async (request, businessId, _caller, backEnd) => {
    const salon = readSalon(backEnd.database, businessId);
    // The count needs no profiles in full and takes a shorter way; any other filter lists the
    // newcomers.
    if (request['filter'] === 'count') return countNewCustomers(backEnd, salon, periodIn(request));
    const firsts = await firstVisits(backEnd, salon, periodIn(request));
    const found: Record<string, unknown>[] = [];
    for await (const { id, customer } of profiles(backEnd.database, salon, firsts.keys())) {
      const first = firsts.get(id);
      const firstVevent = instantOf(salon, first?.start ?? '');
      // A customer without a usable `createdAt`, be it missing, 0 or no number, gets the time of
      // the first visit instead.
      found.push({
        name: textIn(customer, 'name'),
        createdAt: Number(customer['createdAt']) || firstVevent,
        firstVevent,
        fromInternet: first?.isOnline === true,
      });
    }
    return found;
  }),

  getNewCustomersComparison: forSalon(async (request, businessId, _caller, backEnd): Promise<NewCustomersCount> => {
    const salon = readSalon(backEnd.database, businessId);
    const [now, before] = comparedRanges(request);
    // The current range must come first, as in every compared pair. They are counted one after the
    // other.
    return compared([await countNewCustomers(backEnd, salon, now), await countNewCustomers(backEnd, salon, before)]);
  }),

  getOverallFrequencies: forSalon(async (request, businessId, _caller, { database, history }) => {
    const salon = readSalon(database, businessId);
    // Steps without a service can't be assigned to one and would otherwise form a group of their
    // own.
    const steps = withinPeriod(salon, await history.visits(businessId), periodIn(request)).filter(
      ({ serviceId }) => serviceId,
    );
    // One group per customer and service. Both ids are taken from the first step of the group, so
    // the joined key never has to be split again. Groups with an interval of 0 show no repetition
    // and drop out.
    const repeated = [...groupBy(steps, ({ customerId, serviceId }) => `${customerId} ${serviceId}`).values()]
      .map((same) => ({
        customerId: same[0]?.customerId ?? '',
        serviceId: same[0]?.serviceId ?? '',
        weeks: interval(same),
      }))
      .filter(({ weeks }) => weeks > 0);
    const genders = new Map<string, string>();
    // The set asks for each customer once, however many services they repeat.
    for await (const { id, customer } of profiles(database, salon, new Set(repeated.map((each) => each.customerId)))) {
      const gender = textIn(customer, 'gender');
      genders.set(id, ['male', 'female', 'child'].includes(gender) ? gender : 'other');
    }
    // Customers for whom no profile came back are left out, not counted as "other".
    const known = repeated.filter(({ customerId }) => genders.has(customerId));
    // By service, then by gender, the mean of the customers' intervals: 4 and 6 weeks give 5. Each
    // customer weighs the same, however often they came. A group has at least one member, so
    // nothing is divided by 0.
    return Object.fromEntries(
      [...groupBy(known, ({ serviceId }) => serviceId)].map(([serviceId, ofService]) => [
        serviceId,
        Object.fromEntries(
          [...groupBy(ofService, ({ customerId }) => genders.get(customerId) ?? 'other')].map(([gender, all]) => [
            gender,
            all.reduce((sum, { weeks }) => sum + weeks, 0) / all.length,
          ]),
        ),
      ]),
    );
  }),
};
