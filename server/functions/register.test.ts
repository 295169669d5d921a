import { signInWithEmailAndPassword } from 'firebase/auth';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { command } from '../control/commands';
import { defaultDatabase } from '../names';
import { startTestServer, type TestServer } from '../testServer';

let server: TestServer;
let token: string;
let salons: Record<string, string>;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  server = await startTestServer();
  const { user } = await signInWithEmailAndPassword(server.newAuth(), server.demo.email, server.demo.password);
  token = await user.getIdToken();
  const businesses = Object.entries(server.backEnd.database.read(defaultDatabase, 'businesses') ?? {});
  salons = Object.fromEntries(businesses.map(([id, { countryCode }]) => [countryCode, id]));
});
afterAll(() => server.close());

const call = async (name: string, request: Record<string, unknown>) => (await server.call(name, request, token)).reply;

it('tells what the register took in a range, without its receipts', async () => {
  const now = Date.now();
  const range = { gte: now - 14 * 86_400_000, lte: now };
  const periods = Object.values(await call('getBusinessPosPeriods', { businessId: salons['FR'], ...range }));
  expect(periods.length).toBeGreaterThan(5);
  for (const period of periods) {
    const { initialAmount, deposit, withdrawal, exceptionalWithdrawal, cashIn, adjustment, finalAmount } =
      Object(period);
    expect(initialAmount + deposit - withdrawal - exceptionalWithdrawal + cashIn - adjustment).toBe(finalAmount);
  }
  const foreign = await server.call('getBusinessPosPeriods', { businessId: 'foreign', ...range }, token);
  expect(foreign.status).toBe(403);
});

it('tells who was given tips in a range, by the way they were paid', async () => {
  const now = Date.now();
  const tips = await call('getBusinessTips', { businessId: salons['FR'], gte: now - 60 * 86_400_000, lte: now });
  const received = Object.values(tips).flatMap((methods) => Object.entries(Object(methods)));
  expect(received.length).toBeGreaterThan(1);
  for (const [method, { amount, count }] of received as [string, { amount: number; count: number }][]) {
    expect([method, amount >= 200 * count, amount <= 500 * count]).toEqual(['creditCard', true, true]);
  }
});

it('tells the same revenue and VAT of a range in every way', async () => {
  const now = Date.now();
  const range = { businessId: salons['FR'], gte: now - 20 * 86_400_000, lte: now, interval: 'byMonth' };
  const figures = await call('getBusinessKeyIndicators', range);
  expect(figures['revenueWithVAT']).toBeGreaterThan(0);
  const evolution = Object.values(await call('getBusinessRevenueEvolution', range));
  expect(evolution.length).toBeGreaterThanOrEqual(20);
  expect(evolution.reduce<number>((sum, day) => sum + Object(day).value, 0)).toBe(figures['revenueWithVAT']);
  const revenues = Object.values(await call('getBusinessRevenues', range)).flatMap((slots) =>
    Object.values(Object(slots)),
  );
  expect(revenues.reduce<number>((sum, slot) => sum + Object(slot).revenueWithoutVAT, 0)).toBe(
    figures['revenueWithoutVAT'],
  );
  const { byVatId } = await call('getBusinessRevenuesByVat', range);
  expect(Object(byVatId).totals).toEqual({ vatAmount: figures['VATValue'] });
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
  const second = await call('cancelReceiptWithEFSTA', { ...sale, total: 5000 });
  expect(warned).toHaveBeenCalledOnce();
  expect(first.TraC.Fis.TID).toMatch(/^DEMO-\d+$/);
  expect(Number(second.TraC.ESR.TN)).toBe(Number(first.TraC.ESR.TN) + 1);

  const control = (mode: string) => command(['fiscal', mode], server.backEnd);
  expect(await control('perhaps')).toMatchObject({ done: false });
  await control('refuse');
  expect((await call('signReceiptWithEFSTA', sale)).TraC.Result.ErrorCode).toBe('#DEMO_REFUSED');
  await control('tse-error');
  const failed = await call('signReceiptWithEFSTA', sale);
  expect([failed.TraC.Result.ErrorCode, failed.TraC.Fis.TID]).toEqual(['#TSE_ERROR', expect.any(String)]);
  expect(Object.values(failed.TraC.Fis.Tag)).toEqual([{ Label: 'TSE', Value: 'ausgefallen' }]);
  await control('ok');
  expect((await call('signReceiptWithEFSTA', sale)).TraC.Result.ErrorCode).toBeUndefined();
});

it('says that there is no printer when none is set up', async () => {
  const { status } = await server.call('printDocument', { document: [{ text: 'Total' }] }, token);
  expect(status).toBe(503);
});
