/*
 * Drives the simulated payment platform through a running test server, as a salon's tablet would,
 * and checks what the ledger, the visits and the mails hold afterwards. The tests share one
 * server, one salon and one calendar, set up once, so tests that need a visit book it under a step
 * id of their own. Requests go through askTerminal or askOnline, while the card at the reader, the
 * weekly sales and the offer of a pairing code are put straight into the ledger or the readers'
 * records. A refused operation comes back as errorMessage in the reply.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import type { Transfer } from '../../src/data/paymentPlatform';
import { getCalendarsShardIndex } from '../../src/data/shards';
import { command } from '../control/commands';
import { calendarsIn } from '../database/calendars';
import { defaultDatabase, veventsDatabases } from '../database/names';
import { startTestServer, type TestServer } from '../server.fake';
import {
  authoriseIntent,
  type Books,
  balanceOfPayout,
  makeCharge,
  makeTransfer,
  openAccount,
  payoutsOf,
  refundCharge,
} from './ledger';
import { offerPairing, readersOf, salonOfToken } from './readers';

/**
 * Filled once in beforeAll and read by the helpers below when they are called, so no helper may
 * run while the module is still loading.
 */
let server: TestServer;
let token: string;
let books: Books;
let calendarId: string;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  server = await startTestServer();
  ({ token } = await server.signIn());
  const { database } = server.backEnd;
  // The fee table written below has an entry for FR alone, so the salon has to be a French one.
  const [businessId = '', business] =
    Object.entries(database.read(defaultDatabase, 'businesses') ?? {}).find(
      ([, { countryCode }]) => countryCode === 'FR',
    ) ?? [];
  books = { database, businessId };
  calendarId = calendarsIn(Object(business).calendars)[0] ?? '';
  // Known rates make the expected fees exact. Together they are 1.58 % and a flat 18 cents: the 8
  // counts as cents, the 0.1 as 10 cents.
  await database.write(defaultDatabase, 'app_settings/stripe_fees', {
    FR: { card: { brivane_fee: 0.28, brivane_flat: 8, stripe_fee: 1.3, stripe_flat: 0.1 } },
  });
});
// The mode lives in the shared server. Without this reset, a test that fails while cards are
// declined would make the next ones fail, too.
beforeEach(() => command(['payments', 'ok'], server.backEnd));
afterAll(() => server.close());

/**
 * Type and salon come after the spread, so a request cannot replace them by accident. The type
 * gets its prefix here, unlike in askOnline, which sends it bare and nested under actions.
 */
const askTerminal = async (type: string, request: object = {}) =>
  (await server.call('stripeTpe', { ...request, type: `stripeTpe.${type}`, businessId: books.businessId }, token))
    .reply;
const askOnline = async (type: string, request: object = {}) =>
  (await server.call('onlinePayment', { actions: { ...request, type, businessId: books.businessId } }, token)).reply;

const pathOf = (stepId: string) => `calendar_vevents/${calendarId}/${stepId}`;
/**
 * Shard numbers count from 1 and the list of databases from 0.
 */
const nameOf = (path: string) => veventsDatabases[getCalendarsShardIndex(path) - 1] ?? '';
/**
 * Object turns a missing step into an empty object, so a test can look at its fields without a
 * check for null.
 */
const stepAt = (stepId: string) => Object(books.database.read(nameOf(pathOf(stepId)), pathOf(stepId)));
/**
 * The given fields come last and may replace the defaults, as the visit of 501 steps does with sq.
 */
const book = (stepId: string, fields: object) =>
  books.database.write(nameOf(pathOf(stepId)), pathOf(stepId), { sq: stepId, ca: calendarId, s: 'x', ...fields });

const card = { brand: 'visa', last4: '4242', exp_month: 2, exp_year: 2030, read_method: 'contactless_emv' };
/**
 * The calendar is not known yet when this line runs, so the first test fills the list in.
 */
const visit = { terminalVisit: [] as string[] };

/**
 * Creates the intent through the server function, then plays the reader by authorising it in the
 * ledger. The amount is then blocked but not taken: capturing or cancelling is left to the test.
 */
async function payAtReader(amount: number, tip = 0) {
  const { id } = await askTerminal('createPaymentIntent', { amount, customer: { name: 'Lea' }, countryCode: 'FR' });
  await authoriseIntent(books, id, { card, tip });
  return id;
}

it('takes what a reader has read once, notes it in the visit, and gives it back once for a receipt', async () => {
  await book('terminalVisit', {});
  visit.terminalVisit = [calendarId];
  // 6890 and a tip of 500 make 7390, the amount that the capture has to take.
  const id = await payAtReader(6890, 500);
  const capture = () => askTerminal('capturePaymentIntent', { paymentIntentId: id, appointment: visit });
  // The second capture starts after the first has ended, as when a tablet repeats a request whose
  // answer it missed. It must get the same answer and add no second charge.
  const [first, second] = [await capture(), await capture()];
  expect(first.paymentIntent).toMatchObject({
    status: 'succeeded',
    amount: 7390,
    amount_details: { tip: { amount: 500 } },
  });
  expect(second).toEqual(first);
  expect(first.paymentIntent.charges.data).toHaveLength(1);
  expect(stepAt('terminalVisit').optpecid).toBe(id);
  expect((await askTerminal('cancelPaymentIntent', { paymentIntentId: id })).errorMessage).toBeTruthy();

  const refund = (amount: number, receiptId?: string) =>
    askTerminal('refund', { paymentIntentsAmounts: [{ paymentIntentId: id, amount }], receiptId });
  // Zero and 7391 lie just outside what can go back of 7390.
  expect((await refund(0)).errorMessage).toBeTruthy();
  expect((await refund(7391)).errorMessage).toBeTruthy();
  // Both requests carry the same receipt, so they count as one refund and both succeed. The next
  // one has no receipt and is refused, which shows that the money is already gone.
  expect(await Promise.all([refund(7390, 'r1'), refund(7390, 'r1')])).toEqual([{}, {}]);
  expect((await refund(7390)).errorMessage).toContain('has already been refunded');
  // Once all of it has gone back, the visit no longer lists the payment.
  expect(stepAt('terminalVisit').optpecid).toBeUndefined();
});

it('mails the ticket of a card as the platform knows it, whatever the request says', async () => {
  const id = await payAtReader(1234);
  await askTerminal('capturePaymentIntent', { paymentIntentId: id });
  // The request claims 1,00 €, but the mail has to show the 12,34 that was captured.
  const receipt = { payment_intent_id: id, amount: '1,00 €' };
  const request = { template: 'sendCBReceiptEmail', email: 'lea@salon.example', receipt, businessId: books.businessId };
  expect((await server.call('sendEmail', request, token)).reply).toEqual({});
  expect(await server.lastMessage()).toMatch(/VISA[\s\S]*12,34[\s\S]*TICKET CLIENT/);
  expect((await server.call('sendEmail', { ...request, template: 'other' }, token)).status).toBe(400);
});

it('frees what an attempt without end has blocked', async () => {
  const id = await payAtReader(1000);
  // Cancelling is possible here because nothing has been captured; afterwards the same intent can
  // no longer be captured.
  expect((await askTerminal('cancelPaymentIntent', { paymentIntentId: id })).paymentIntent.status).toBe('canceled');
  expect((await askTerminal('capturePaymentIntent', { paymentIntentId: id })).errorMessage).toBeTruthy();
});

it('charges the card of a visit once, and never behind a colleague’s back', async () => {
  await book('onlineVisit', { oppm: 'pm_1' });
  const request = {
    ...{ amount: 5200, idempotent: 'k1', customerPaymentMethod: 'pm_1', userPaysFees: true, knownChargeId: null },
    ...{ linkToVevent: pathOf('onlineVisit'), calendars: JSON.stringify([calendarId]), transactionType: 'noShow' },
  };
  // The visit holds pm_1, so a request for another card is refused even though everything else in
  // it is right.
  expect((await askOnline('charge.create', { ...request, customerPaymentMethod: 'pm_2' })).errorMessage).toBeTruthy();
  await command(['payments', 'decline'], server.backEnd);
  // A declined card is an answer with the status failed, not an errorMessage.
  expect((await askOnline('charge.create', request)).response.status).toBe('failed');
  await command(['payments', 'lost'], server.backEnd);
  // In this mode the call itself fails and the tablet learns nothing. The attempt after it repeats
  // the key k1 and has to end in one successful charge.
  await expect(askOnline('charge.create', request)).rejects.toThrow();
  await command(['payments', 'ok'], server.backEnd);

  const { response } = await askOnline('charge.create', request);
  // The customer pays the fees: 1.58 % of 5200 is 82.16, with the flat 18 it is 100.16, so 100 is
  // added and 5300 charged.
  expect(response).toMatchObject({ status: 'succeeded', amount: 5300, application_fee_amount: 100 });
  expect(stepAt('onlineVisit').opcid).toBe(response.id);
  // Two ways of being out of date: a tablet that does not know of the charge, and one that knows
  // it but not the receipt the visit has got since.
  for (const [known, receipt] of [
    [null, null],
    [response.id, { periodId: 'p', id: 'r' }],
  ]) {
    await book('onlineVisit', { ...stepAt('onlineVisit'), r: receipt });
    // A new key, since with k1 the request would count as a repetition of the first charge.
    const again = { ...request, idempotent: 'k2', knownChargeId: known };
    expect((await askOnline('charge.create', again)).errorMessage).toContain('meanwhile');
  }

  // The first tablet to take the charge keeps it: it may ask again, while another one is turned
  // away.
  const take = (tablet: string) => askOnline('charge.retrieve_actual_charge', { chargeId: response.id, tablet });
  expect([await take('one'), await take('other'), await take('one')]).toMatchObject([
    { response: { id: response.id } },
    { errorMessage: expect.stringContaining('another tablet') },
    { response: { id: response.id } },
  ]);

  const refund = (amount: number | null, refundedBefore?: number) =>
    askOnline('charge.refund', { chargeId: response.id, amount, refundedBefore });
  // Both calls say that nothing had gone back before, so the second repeats the first and 5000
  // goes back once.
  expect(await refund(5000, 0)).toEqual(await refund(5000, 0));
  // With 5000 gone, a different amount that still starts from 0 rests on an old state and is
  // refused; null asks for all that is left.
  for (const other of [2500, null]) expect((await refund(other, 0)).errorMessage).toContain('gone back meanwhile');
  await command(['payments', 'refuse'], server.backEnd);
  expect((await refund(null)).errorMessage).toContain('refuses');
  await command(['payments', 'ok'], server.backEnd);
  // 5300 less 5000 leaves 300, so the refusal just before has moved no money.
  expect((await refund(null)).response.amount).toBe(300);
  // With the charge wholly refunded, the tablet that was turned away before gets it.
  expect((await take('other')).response.id).toBe(response.id);
  expect((await askOnline('charge.retrieve', { chargeId: response.id })).response.amount_refunded).toBe(5300);
});

it('goes through no visit without end to charge its card', async () => {
  // The steps step0 to step500 are 501, one more than the 500 that a visit may have.
  await book('endless', { oppm: 'pm_1', sq: Array.from({ length: 501 }, (_, index) => `step${index}`).join(',') });
  const request = { amount: 5200, idempotent: 'k3', customerPaymentMethod: 'pm_1', linkToVevent: pathOf('endless') };
  expect((await askOnline('charge.create', request)).errorMessage).toContain('so many steps');
});

it('pays out on Monday what the week before has left, and shows it to the salon alone', async () => {
  const monday = Date.parse('2026-03-02T12:00:00Z');
  // Only Date is faked. Timers keep running, so that nothing the server waits for stands still.
  vi.useFakeTimers({ now: monday, toFake: ['Date'] });
  const charge = await makeCharge(books, {
    key: 'order 1',
    amount: 10_000,
    metadata: { transactionType: 'onlineShop' },
  });
  // The key alone decides: the same charge comes back although the metadata differ.
  expect(await makeCharge(books, { key: 'order 1', amount: 10_000, metadata: {} })).toEqual(charge);
  // Six days later is Sunday 8 March, still in the same week as the charge.
  vi.setSystemTime(monday + 6 * 86_400_000);
  await refundCharge(books, { chargeId: charge.id, amount: 2500 });
  await makeTransfer(books, { amount: 4000, metadata: { isGiftVoucher: 'true' } });
  // The week is not over, so it has no payout yet. Ids end in an ISO date and therefore sort as
  // text in the order of time.
  expect(payoutsOf(books).filter(({ id }) => id >= 'po_2026-03-02' && id < 'po_2026-03-09')).toEqual([]);
  // Back to the real clock, which has to be past that week for its payout to exist.
  vi.useRealTimers();

  const payout = payoutsOf(books).find(({ id }) => id === 'po_2026-03-02');
  // The fee on 10,000 is 158 and the flat 18, hence 176. The payout is 7324; the transfer of 4000
  // does not lessen it.
  expect(payout?.amount).toBe(10_000 - 176 - 2500);
  // The newest entry comes first, and the charge stands with its full amount, before the fee.
  expect(balanceOfPayout(books, 'po_2026-03-02').map(({ type, amount }) => [type, amount])).toEqual([
    ['refund', -2500],
    ['charge', 10_000],
  ]);
  const accountId = await openAccount(books);
  const days = { startDate: '2026-03-02', endDate: '2026-03-02' };
  expect((await askOnline('connect.retrieveStripe', { accountId, ...days })).balances).toHaveLength(1);
  expect((await askOnline('connect.retrieveStripe', { accountId: 'acct_other', ...days })).errorMessage).toBeTruthy();
  // The demo salon has sold vouchers, too.
  const { tranfers } = await askOnline('connect.retrieve', { accountId, date: '2026-03-08' });
  expect(tranfers.data.filter(({ amount }: Transfer) => amount === 4000)).toHaveLength(1);
});

it('pairs a reader by the code that it shows, once', async () => {
  const code = await offerPairing(books, { serialNumber: 'SIM-9', deviceType: 'simulated' });
  // The code is deleted as it is used, so the second attempt with the right code fails like the
  // wrong one.
  const pair = (registrationCode: string) => askTerminal('createReader', { registrationCode, label: 'Accueil' });
  expect((await pair('wrong-code')).errorMessage).toBeTruthy();
  expect(await pair(code)).toEqual({});
  expect((await pair(code)).errorMessage).toBeTruthy();
  const reader = readersOf(books).find(({ serialNumber }) => serialNumber === 'SIM-9');
  expect(await askTerminal('updateReader', { readerId: reader?.id, label: 'Bar' })).toEqual({ serial_number: 'SIM-9' });
  expect(await askTerminal('deleteReader', { readerId: reader?.id })).toEqual({ id: reader?.id });
  expect(readersOf(books).some(({ serialNumber }) => serialNumber === 'SIM-9')).toBe(false);

  const { secret } = await askTerminal('createConnectionToken', { countryCode: 'FR' });
  expect(salonOfToken(books, secret)).toBe(books.businessId);
  expect(() => salonOfToken(books, `${books.businessId}.${'0'.repeat(48)}`)).toThrow();
});
