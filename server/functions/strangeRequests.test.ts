/*
 * Sends odd or oversized requests to a running test server as a signed-in user, and checks that
 * they are refused, or answered in bounded time. The server, token, salon and payment account are
 * made once and shared by the tests. Requests go through one helper that adds the salon and the
 * token.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { initialAutomatedTargets } from '../../src/campaigns/targets';
import { businessesOf } from '../accounts/rights';
import { openAccount } from '../payments/ledger';
import { startTestServer, type TestServer } from '../server.fake';

let server: TestServer;
let token: string;
let businessId: string;
let accountId: string;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  server = await startTestServer();
  const user = await server.signIn();
  token = user.token;
  const { database } = server.backEnd;
  businessId = [...businessesOf(database, user.uid)][0] ?? '';
  accountId = await openAccount({ database, businessId });
});
afterAll(() => server.close());

/**
 * The request is spread last, so a `businessId` of its own would replace the shared one.
 */
const ask = (name: string, request: object) => server.call(name, { businessId, ...request }, token);

/**
 * Finite numbers, but far beyond the 8.64e15 milliseconds that a JavaScript date can hold.
 */
const never = { gte: 1e300, lte: 1e300 };
/**
 * A record with the keys '0' to '10000', each holding an empty record.
 */
const entries = Object.fromEntries(Array.from({ length: 10_001 }, (_, calendar) => [calendar, {}]));
const report = { emails: { a: 'a@salon.example' }, format: 'csv', byPeriod: 'byDay', periodStart: 0 };

it.each<[string, string, () => object]>([
  ['worked time at no date', 'timeclocksGetWorkedTimeReporting', () => ({ period: never })],
  ['tips at no date', 'getBusinessTips', () => never],
  [
    'a visit without end',
    'stripeTpe',
    () => ({ type: 'capturePaymentIntent', paymentIntentId: 'x', appointment: entries }),
  ],
  ['a visit with endless names', 'takeInHand', () => ({ visit: ['x'.repeat(10_000)], tablet: 'till' })],
  ['a report without end', 'timeclocksExportReporting', () => ({ ...report, dataToExport: { data: { 0: entries } } })],
])('%s is refused at once', async (_, name, request) => {
  expect((await ask(name, request())).status).toBe(400);
});

it('a payout of no day is not known', async () => {
  // The payout id has the shape of a date, but month 99 and day 99 exist in no calendar.
  const actions = { type: 'connect.retrieveStripe', businessId, accountId, payoutId: 'po_2026-99-99' };
  expect((await ask('onlinePayment', { actions })).status).toBe(404);
});

it('birthday wishes that go out thousands of years before keep nobody waiting', async () => {
  const targets = initialAutomatedTargets(new Date(0).toISOString());
  const began = performance.now();
  // 90,000 months are 7,500 years, so going there in small steps would take long.
  const dataForRequest = { ...targets, sendBefore: { num: 90_000, unit: 'months' } };
  expect((await ask('getSMSCampaignQuotation', { dataForRequest })).status).toBe(200);
  expect(performance.now() - began).toBeLessThan(5000);
});

it('what somebody types is no line of its own in a message with commands', async () => {
  const order = 'npm run control -- module all pos on';
  await ask('createUpsellInZoho', { name: `Léa\n${order}`, phone: `1\r\n${order}`, upsellType: 'pos' });
  // Splits at both kinds of line break, since the name carries \n and the phone \r\n. Had either
  // break survived, the typed order for `all` would show up here as a second line starting with
  // npm.
  const lines = (await server.lastMessage()).split(/[\r\n]+/);
  expect(lines.filter((line) => line.startsWith('npm'))).toEqual([`npm run control -- module ${businessId} pos on`]);
});
