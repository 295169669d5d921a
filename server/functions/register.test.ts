/*
 * Checks the functions about the register, its reports, German fiscal answers and printing by
 * calling them on a running test server. One server and one signed-in account serve all tests, so
 * what a test writes stays for the next ones: the revenue test leaves a sale behind, and the
 * fiscal test sets its mode back at the end. Expected figures mostly come from comparing answers
 * with each other, since the sales of the server's data are not spelled out here.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import type {
  KeyIndicators,
  RevenueEvolution,
  RevenuesBySeller,
  RevenuesByTime,
  VatByTime,
} from '../../src/reports/answers';
import { command } from '../control/commands';
import { defaultDatabase } from '../database/names';
import { startTestServer, type TestServer } from '../server.fake';

let server: TestServer;
let token: string;
let salons: Record<string, string>;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  server = await startTestServer();
  ({ token } = await server.signIn());
  const businesses = Object.entries(server.backEnd.database.read(defaultDatabase, 'businesses') ?? {});
  // Salons are found by country. Were there two in one country, the later one would replace the
  // earlier.
  salons = Object.fromEntries(businesses.map(([id, { countryCode }]) => [countryCode, id]));
});
afterAll(() => server.close());

/**
 * Gives the reply without its status; tests that expect a refusal use `server.call` themselves.
 */
const call = async (name: string, request: Record<string, unknown>) => (await server.call(name, request, token)).reply;

it('tells what the register took in a range, without its receipts', async () => {
  const now = Date.now();
  const range = { gte: now - 14 * 86_400_000, lte: now };
  const periods = Object.values(await call('getBusinessPosPeriods', { businessId: salons['FR'], ...range }));
  expect(periods.length).toBeGreaterThan(5);
  for (const period of periods) {
    const { initialAmount, deposit, withdrawal, exceptionalWithdrawal, cashIn, adjustment, finalAmount } =
      Object(period);
    // The cash must add up exactly: what was there, plus what came in, minus what was taken out,
    // is what is left. `toBe` allows no rounding.
    expect(initialAmount + deposit - withdrawal - exceptionalWithdrawal + cashIn - adjustment).toBe(finalAmount);
  }
  // The account is signed in but has no rights to this salon, which is answered with 403.
  const foreign = await server.call('getBusinessPosPeriods', { businessId: 'foreign', ...range }, token);
  expect(foreign.status).toBe(403);
});

it('tells who was given tips in a range, by the way they were paid', async () => {
  const now = Date.now();
  const tips = await call('getBusinessTips', { businessId: salons['FR'], gte: now - 60 * 86_400_000, lte: now });
  // The answer is nested by receiver, then by method. Flattening drops the receivers and leaves
  // pairs of a method and its totals.
  const received = Object.values(tips).flatMap((methods) => Object.entries(Object(methods)));
  expect(received.length).toBeGreaterThan(1);
  for (const [method, { amount, count }] of received as [string, { amount: number; count: number }][]) {
    expect(['creditCard', 'stripeTPECreditCard']).toContain(method);
    // Bounds for the sum, not for single tips: three tips must come to between 600 and 1500.
    expect([amount >= 200 * count, amount <= 500 * count]).toEqual([true, true]);
  }
});

it('tells the same revenue and VAT of a range in every account, also right after a sale', async () => {
  const now = Date.now();
  const businessId = salons['FR'] ?? '';
  const range = { businessId, gte: now - 20 * 86_400_000, lte: now, interval: 'byMonth' };
  const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0);
  const answer = async <Reply>(name: string, request: Record<string, unknown> = range): Promise<Reply> =>
    Object(await call(name, request));

  // Asks five reports for the same range and expects one revenue from all of them. It returns that
  // revenue, so that the test can call it before and after a sale and compare.
  async function revenueInAllAccounts(): Promise<number> {
    const figures = await answer<KeyIndicators>('getBusinessKeyIndicators');
    const evolution = await answer<RevenueEvolution>('getBusinessRevenueEvolution');
    const byTime = await answer<RevenuesByTime>('getBusinessRevenues');
    const { byVatId } = await answer<VatByTime>('getBusinessRevenuesByVat');
    const bySeller = await answer<RevenuesBySeller>('getBusinessRevenuesBySeller');
    const { byService, byProduct, byOther } = bySeller;
    const steps = Object.values(byTime).flatMap((kind) => Object.values(kind));
    // Services and products are listed item by item within their sets. Other revenue has no such
    // items here, so its total is added to their sum below.
    const sets = [byService, byProduct].flatMap(({ data }) => Object.values(data));
    const revenue = figures.revenueWithVAT;
    // Compared as one object, so that a failure shows every account that differs, not just the
    // first.
    expect({
      evolution: sum(evolution.map(({ value }) => value)),
      byTime: sum(steps.map(({ revenueWithVAT }) => revenueWithVAT)),
      withoutVAT: sum(steps.map(({ revenueWithoutVAT }) => revenueWithoutVAT)),
      vat: byVatId.totals.vatAmount,
      sellers: sum(bySeller.bySeller.map(({ totals }) => totals.totalRevenue)),
      kinds: sum([byService, byProduct, byOther].map(({ totals }) => totals.totalRevenue)),
      items: sum(sets.flatMap(({ children }) => children.map((item) => item.revenue))) + byOther.totals.totalRevenue,
    }).toEqual({
      ...{ evolution: revenue, byTime: revenue, sellers: revenue, kinds: revenue, items: revenue },
      ...{ withoutVAT: figures.revenueWithoutVAT, vat: figures.VATValue },
    });
    return revenue;
  }
  const before = await revenueInAllAccounts();
  expect(before).toBeGreaterThan(0);
  const { database } = server.backEnd;
  const [periodId] = Object.keys(await answer('getBusinessPosPeriods'));
  // The price is odd on purpose of the check: half of it for each calendar is 1450.5, and without
  // 20% VAT it is 2417.5. A report that rounded such parts by itself could miss the common sum.
  // `createdAt` equals the end of the range, which therefore has to be included.
  await database.write(defaultDatabase, `pos_periods/${businessId}/${periodId}/receipts/new`, {
    createdAt: now,
    lines: [{ serviceId: 'new', title: 'Coupe', price: 2901, vatRate: 0.2, calendars: { one: 0.5, other: 0.5 } }],
  });
  // The reports were already asked for before the sale, so an answer remembered from then would
  // fail here.
  expect(await revenueInAllAccounts()).toBe(before + 2901);

  // The range is compared with itself: both revenues are the same and the change is 0.
  const compared = await answer<KeyIndicators>('getBusinessKeyIndicatorsComparison', {
    ...{ ...range, interval: 'byCustomDate' },
    ...{ previousGte: range.gte, previousLte: range.lte },
  });
  expect(compared).toMatchObject({ previousRevenueWithVAT: before + 2901, revenueWithVATEvol: 0 });
  // Nine years earlier there are no sales, which must give 0 and not an error.
  expect(await answer('getBusinessKeyIndicatorsComparison', { ...range, numberOfYearsBefore: 9 })).toMatchObject({
    previousRevenueWithVAT: 0,
  });
});

it('answers German sales as the fiscal service would, and as the operator wants', async () => {
  const amounts = [{ amount: 5500 }];
  const sale = {
    businessId: salons['DE'],
    posDEShardIndex: 1,
    total: 5500,
    posA: amounts,
    payA: amounts,
    taxA: amounts,
  };
  const warned = vi.spyOn(console, 'warn').mockReturnValue();
  const first = await call('signReceiptWithEFSTA', sale);
  // The total of 5000 contradicts the parts, which still say 5500. That is worth one warning, yet
  // the request is answered; the consistent sale before it gives none.
  const second = await call('cancelReceiptWithEFSTA', { ...sale, total: 5000 });
  expect(warned).toHaveBeenCalledOnce();
  expect(first.TraC.Fis.TID).toMatch(/^DEMO-\d+$/);
  // Signing and cancelling share one sequence, without a gap between the two calls.
  expect(Number(second.TraC.ESR.TN)).toBe(Number(first.TraC.ESR.TN) + 1);

  const control = (mode: string) => command(['fiscal', mode], server.backEnd);
  expect(await control('perhaps')).toMatchObject({ done: false });
  // The mode holds for all later calls until another command changes it.
  await control('refuse');
  expect((await call('signReceiptWithEFSTA', sale)).TraC.Result.ErrorCode).toBe('#DEMO_REFUSED');
  await control('tse-error');
  const failed = await call('signReceiptWithEFSTA', sale);
  // Unlike a plain success, this answer has an error code, but it still carries an id and a tag
  // that tells of the failure.
  expect([failed.TraC.Result.ErrorCode, failed.TraC.Fis.TID]).toEqual(['#TSE_ERROR', expect.any(String)]);
  expect(Object.values(failed.TraC.Fis.Tag)).toEqual([{ Label: 'TSE', Value: 'ausgefallen' }]);
  await control('ok');
  expect((await call('signReceiptWithEFSTA', sale)).TraC.Result.ErrorCode).toBeUndefined();
});

it('says that there is no printer when none is set up', async () => {
  // The account has a salon, so the request gets past the check of rights and fails at the missing
  // printer.
  const { status } = await server.call('printDocument', { document: [{ text: 'Total' }] }, token);
  expect(status).toBe(503);
});
