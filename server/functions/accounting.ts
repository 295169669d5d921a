/*
 * Answers a salon's accounts: revenue, VAT, payment methods, sellers, periods of the till and
 * tips. An account runs through `ask`, which loads the sales of the requested range, and for a
 * comparison those of a second range, into `books` before the answer function sees them. The
 * answers only hand `books` on to the statistics modules, so the one-range and two-range variants
 * share their code. Periods and tips go another way: they walk over the opened periods one by one
 * and add up as they go.
 */
import type { TimeRange } from '../../src/helpers/periods';
import type { BackEnd } from '../backEnd';
import { turn } from '../customers/digest';
import { periodSums, periodsOpened } from '../pos/periods';
import { deferredPaymentsOf, paymentMethodsOf } from '../pos/records';
import { addTips, type TipsByCalendar } from '../pos/tips';
import { readSalon, type Salon } from '../salons';
import { comparedRange, rangeIn, type Sides } from '../statistics/compared';
import {
  type Books,
  keyIndicators,
  paymentsByTime,
  revenueEvolution,
  revenuesByTime,
  salesRows,
  vatByTime,
} from '../statistics/revenue';
import { revenuesBySeller, revenuesSoldAhead } from '../statistics/soldItems';
import { unitOf } from '../statistics/time';
import { type FunctionRequest, forSalon, type ServerFunction } from './function';

interface Question {
  readonly request: FunctionRequest;
  readonly salon: Salon;
  readonly backEnd: BackEnd;
  /** What was sold in the range that is shown, and in the one that it is compared with. */
  readonly books: Sides<Books>;
}

/**
 * The bounds come from the fields `gte` and `lte` of the request, and every function here takes
 * its range from them.
 */
const gteToLte = (request: FunctionRequest) => rangeIn(request, 'gte', 'lte');

/**
 * `isCompared` is fixed when the function is built, not read from the request, so the name that is
 * called decides whether a second range is loaded.
 */
function ask(answer: (question: Question) => unknown, isCompared: boolean): ServerFunction {
  return forSalon(async (request, businessId, _caller, backEnd) => {
    const salon = readSalon(backEnd.database, businessId);
    const booksOf = async (range: TimeRange): Promise<Books> => ({
      range,
      periods: await backEnd.sales.opened(salon, range),
    });
    const now = await booksOf(gteToLte(request));
    // The shown range stands first and the compared one second; answers rely on that order, and
    // with a single entry there is nothing to compare. The second load starts only when the first
    // is done.
    const books: Sides<Books> = isCompared ? [now, await booksOf(comparedRange(request, salon.timeZone))] : [now];
    // Screens ask for several accounts at once.
    await turn();
    return answer({ request, salon, backEnd, books });
  });
}

/** An account under its name, and the same one beside that of an earlier range. */
const account = (name: string, answer: (question: Question) => unknown): Readonly<Record<string, ServerFunction>> => ({
  [name]: ask(answer, false),
  [`${name}Comparison`]: ask(answer, true),
});

/**
 * Revenues, VAT and payments all start from these rows, so their time steps agree: the unit comes
 * from `interval`, its borders from the salon's time zone.
 */
const rowsFor = ({ request, salon, books }: Question) => salesRows(books, unitOf(request['interval']), salon.timeZone);

async function bySeller({ salon, backEnd: { database }, books }: Question) {
  // Sales are matched with services, products and calendars. Products lie under a root of their
  // own, not below `businesses`.
  const catalogue = {
    services: database.read(salon.database, `businesses/${salon.id}/services`),
    products: database.read(salon.database, `business_products/${salon.id}`),
    calendars: database.read(salon.database, `businesses/${salon.id}/calendars`),
  };
  await turn();
  return revenuesBySeller(books, catalogue);
}

/**
 * `periodsOpened` takes its bounds as `from` and `to`, so the range is renamed here.
 */
function openedIn(request: FunctionRequest) {
  const { start: from, end: to } = gteToLte(request);
  return { from, to };
}

export const accountingFunctions = {
  ...account('getBusinessKeyIndicators', ({ books }) => keyIndicators(books)),
  ...account('getBusinessRevenues', (question) => revenuesByTime(rowsFor(question))),
  ...account('getBusinessRevenuesByVat', (question) => vatByTime(rowsFor(question))),
  ...account('getBusinessRevenuesByPaymentMethod', (question) => {
    // Looked up once for all rows. A method without an entry of its own, or without a name,
    // appears under its key.
    const custom = paymentMethodsOf(question.backEnd.database, question.salon);
    return paymentsByTime(rowsFor(question), (method) => custom.get(method)?.name ?? method);
  }),
  ...account('getBusinessRevenuesBySeller', bySeller),
  ...account('getBusinessRevenuesByProduct', bySeller),
  ...account('getBusinessRevenuesByServices', bySeller),
  ...account('getBusinessRevenuesDetails', bySeller),
  ...account('getBusinessSellerRevenuesDetails', bySeller),
  ...account('getBusinessRevenuesByCure', ({ request, salon, backEnd: { database }, books }) =>
    revenuesSoldAhead(
      books,
      {
        giftVouchers: database.read(salon.database, `business_gift_vouchers/${salon.id}`),
        cures: database.read(salon.database, `business_cures/${salon.id}`),
        calendars: database.read(salon.database, `businesses/${salon.id}/calendars`),
      },
      request['cures'] ? 'cureId' : 'giftVoucherId',
    ),
  ),
  /** Also asked for the range with which another is compared. */
  getBusinessRevenueEvolution: ask(
    ({ request, salon, books: [books] }) => revenueEvolution(books, unitOf(request['interval']), salon.timeZone),
    false,
  ),

  getBusinessPosPeriods: forSalon(async (request, businessId, _caller, { database }) => {
    const salon = readSalon(database, businessId);
    // Collected once before the loop, because the same plans are needed for the sums of every
    // period.
    const plans = [...deferredPaymentsOf(database, salon).values()];
    const sums: Record<string, unknown> = {};
    for await (const [id, period] of periodsOpened(database, salon, openedIn(request))) {
      sums[id] = periodSums(period, plans);
    }
    return sums;
  }),
  getBusinessTips: forSalon(async (request, businessId, _caller, { database }) => {
    // `addTips` adds each period to this one object and its result is not used, so the object must
    // be the one returned. Without periods it stays empty.
    const tips: TipsByCalendar = {};
    for await (const [, period] of periodsOpened(database, readSalon(database, businessId), openedIn(request))) {
      addTips(tips, period);
    }
    return tips;
  }),
};
