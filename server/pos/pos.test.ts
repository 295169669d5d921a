/*
 * Drives the register's endpoints and the digital receipts through a running test server and
 * checks replies, stored records and sent messages. A single server and its database serve all the
 * tests, which build on what earlier ones left: the deletion test empties the open period of
 * receipts, and later ones add their own to it. Running a test alone or moving it can therefore
 * change what it finds.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { defaultDatabase } from '../database/names';
import { startTestServer, type TestServer } from '../server.fake';

let server: TestServer;
let token: string;

const salon = 'salon';
const periods = `pos_periods/${salon}`;
/**
 * Months count from 0, so this is noon UTC on 3 March 2026, which is the same date in Brussels.
 */
const day = Date.UTC(2026, 2, 3, 12);
/**
 * By default a sale that `back` in the open period has cancelled; `more` overrides single fields.
 * Amounts are in cents, so 5200 is printed as 52,00.
 */
const sale = (more: object = {}) => ({
  sequence: 1,
  number: 7,
  requestedAt: day,
  createdAt: day,
  lines: [{ serviceId: 'cut', title: 'Knippen', price: 5200, vatRate: 0.21, quantity: 1 }],
  paymentMethods: [{ method: 'cash', amount: 5200 }],
  status: 'cancelled',
  cancelledBy: { periodId: 'open', receiptId: 'back' },
  ...more,
});
const [line] = sale().lines;
/**
 * Takes the sale's line back at -5200. The adjustment line for a package comes on top and must not
 * keep the pair from counting as a reversal.
 */
const cancellation = {
  ...sale({ status: 'cancellation', cancelledBy: null }),
  lines: [
    { ...line, price: -5200 },
    { title: 'Verbruikt', cureId: 'c', price: 1000, vatRate: 0, isAdjustment: true },
  ],
  cancelling: { periodId: 'old', receiptId: 'r' },
};

// A busy machine takes its time.
const soon = (check: () => void) => vi.waitFor(check, { interval: 10 });

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  server = await startTestServer();
  const user = await server.signIn();
  token = user.token;
  // The first entry links the signed-in user to the salon. Country, language and time zone matter
  // below: BE permits deletion, and the expected texts are Dutch with days as in Brussels.
  await server.backEnd.database.update(defaultDatabase, '', {
    [`pros_acls/${user.uid}/businesses/${salon}`]: true,
    [`businesses/${salon}`]: { name: 'Kapsalon', language: 'nl', countryCode: 'BE', timeZone: 'Europe/Brussels' },
  });
});
afterAll(() => server.close());

const read = (path: string) => server.backEnd.database.read(defaultDatabase, path);
const write = (path: string, value: unknown) => server.backEnd.database.write(defaultDatabase, path, value);
/**
 * Serves both as the request and, without the current period, as the note expected after the
 * deletion.
 */
const pair = {
  currentPosPeriodId: 'open',
  posPeriodId: 'old',
  receiptId: 'r',
  cancelledByPosPeriodId: 'open',
  cancelledByReceiptId: 'back',
};
const remove = async (request: object = {}) =>
  (await server.call('deleteReceipt', { businessId: salon, ...pair, ...request }, token)).status;

test('a cancelled sale goes with its cancellation, where that is allowed and nothing else knows it', async () => {
  // Writes both periods anew, so each case starts from the same state; `more` changes only the
  // sale `r`. The open period already has one deleted receipt, so that the next has to go behind
  // it.
  const lay = (more?: object) =>
    write(periods, {
      old: { createdAt: 1, closedAt: 2, receipts: { r: sale(more), other: sale({ cancelledBy: null, status: null }) } },
      open: { createdAt: 3, receipts: { back: cancellation }, deletedReceipts: [{ receiptId: 'former' }] },
    });
  // A payment by cheque is enough for a refusal, although sale and cancellation still match.
  await lay({ paymentMethods: [{ method: 'cheque', amount: 5200 }] });
  expect(await remove()).toBe(403);
  await lay();
  // The cancellation names `r`, so it does not fit another receipt of the same period.
  expect(await remove({ receiptId: 'other' })).toBe(400);
  // A line at price 0 reverses nothing, whether it replaces the cancellation's lines or is added
  // to them.
  const forged = [{ ...line, price: 0 }];
  for (const lines of [forged, [...cancellation.lines, ...forged]]) {
    await write(`${periods}/open/receipts/back/lines`, lines);
    expect(await remove()).toBe(400);
  }
  await lay();
  // Nothing but the country differs from the case that succeeds.
  await write(`businesses/${salon}/countryCode`, 'FR');
  expect(await remove()).toBe(403);
  await write(`businesses/${salon}/countryCode`, 'BE');
  // The old period has a closing time and so can't take the note of the deletion.
  expect(await remove({ currentPosPeriodId: 'old' })).toBe(400);
  expect(await remove()).toBe(200);
  expect(Object.keys(read(`${periods}/old/receipts`) ?? {})).toEqual(['other']);
  // The note lands at place 1 because 0 is taken. With its only receipt gone, the open period has
  // no receipts node left, and the list comes back as a record with number keys.
  const { currentPosPeriodId: _, ...deleted } = pair;
  expect(read(`${periods}/open`)).toEqual({
    createdAt: 3,
    deletedReceipts: { 0: { receiptId: 'former' }, 1: deleted },
  });
});

test('what a sale has emitted is free until somebody pays with it', async () => {
  const check = async () =>
    (
      await server.call(
        'deleteReceipt',
        { businessId: salon, checkSales: true, cureIds: ['c'], giftVoucherIds: ['v'] },
        token,
      )
    ).reply;
  expect(await check()).toBe('DELETION_ALLOWED');
  const payment = (amount: number) => ({ paymentMethods: [{ method: 'cure', amount, emittedCureId: 'c' }] });
  // With 2900 spent from package `c`, whatever emitted it can't go any more.
  await write(`${periods}/open/receipts/used`, sale(payment(2900)));
  expect(await check()).not.toBe('DELETION_ALLOWED');
  // The amounts are added up per package: 2900 - 2900 = 0 makes it free again.
  await write(`${periods}/open/receipts/returned`, sale(payment(-2900)));
  expect(await check()).toBe('DELETION_ALLOWED');
});

test('a ticket goes to the customer as it would have been printed', async () => {
  await write(`${periods}/open/receipts/sold`, sale({ status: null }));
  // No endpoint is called here: writing this record is what sets off the sending.
  await write(`pos_digital_receipts/${salon}/one`, { periodId: 'open', receiptId: 'sold', email: 'anna@example.org' });
  // The message can only be looked at once the request is marked as done.
  await soon(() => expect(read(`pos_digital_receipts/${salon}/one/doneAt`)).not.toBeNull());
  const ticket = await server.lastMessage();
  expect(ticket).toContain('To: anna@example.org');
  // The class [^§] also matches line breaks, which a plain dot would not, so the pattern can span
  // several printed lines.
  expect(ticket).toMatch(/Kapsalon[^§]*Knippen +1 1 +52,00[^§]*TOTAAL +52,00/);
});

test('the list of instalments is sent to the chosen addresses', async () => {
  // The name begins with an equals sign, which a spreadsheet would take for a formula; the file
  // must show it behind an apostrophe.
  await write(`business_deferred_payments/${salon}/plan`, {
    createdAt: day,
    customer: { name: '=Anna' },
    payments: {
      a: { amount: 3334, dueDate: day, paidAt: day, paymentMethods: [{ method: 'cash', amount: 3334 }] },
      b: { amount: 3333, dueDate: day + 86_400_000 },
    },
  });
  const emails = [
    { email: 'owner@example.org', selected: true },
    { email: 'other@example.org', selected: false },
  ];
  const request = { businessId: salon, emails, format: 'csv', language: 'nl' };
  expect((await server.call('exportDeferredPayments', request, token)).reply).toEqual({});
  const mail = await server.lastMessage();
  expect(mail).toContain('To: owner@example.org\r\n');
  // Takes what follows the last base64 header up to the next boundary and decodes it. Two hyphens
  // are a sure end, as base64 has none.
  const file = Buffer.from(mail.split('base64\r\n\r\n').at(-1)?.split('--')[0] ?? '', 'base64').toString();
  expect(file).toContain("'=Anna;;;2026-03-03;2026-03-03;33,34;Contant;Betaald;2026-03-03\r\n");
  expect(file).toContain("'=Anna;;;2026-03-03;2026-03-04;33,33;;Te laat;\r\n");
});

test('gift vouchers: the list is sent in the language of the salon, and a buyer is told of a new end', async () => {
  const buyer = { userId: 'anna', userBuyingKey: 'key' };
  await write(`business_gift_vouchers/${salon}/model`, { name: 'Bon 50' });
  // `new` was bought one millisecond later, which is enough to put it first. Its model does not
  // exist and it has no restriction, so the row shows an empty model and the word for none.
  await write(`business_emitted_gift_vouchers/${salon}`, {
    old: { id: 11_223_344, modelId: 'model', amount: 1600, restrict: 'services', boughtAt: day, expires: day },
    new: { id: 55_667_788, modelId: 'gone', amount: 5000, boughtAt: day + 1, customer: 'Anna', ...buyer },
  });
  const request = { businessId: salon, emails: [{ email: 'owner@example.org', selected: true }], format: 'csv' };
  expect((await server.call('exportGiftVoucher', request, token)).reply).toEqual({});
  const list = await server.lastMessage();
  const file = Buffer.from(list.split('base64\r\n\r\n').at(-1)?.split('--')[0] ?? '', 'base64').toString();
  // The first line holds the titles and is skipped.
  expect(file.split('\r\n').slice(1, 3)).toEqual([
    '55667788;;50,00;Alles;2026-03-03;;;Anna',
    '11223344;Bon 50;16,00;Diensten;2026-03-03;2026-03-03;;',
  ]);

  const extend = async (giftVoucherId = 'key') =>
    (await server.call('extendGiftVoucherPdf', { userId: 'anna', giftVoucherId }, token)).status;
  // The end at 22:30 UTC on 1 June is 00:30 on 2 June in Brussels, the day the mail has to show.
  // The other copy belongs to a salon to which the user was given no access.
  await write('user_buyings/anna', {
    key: { businessId: salon, email: 'anna@example.org', expires: Date.UTC(2027, 5, 1, 22, 30) },
    foreign: { businessId: 'foreign', email: 'anna@example.org' },
  });
  // A copy that does not exist is refused just like one of a foreign salon.
  expect([await extend('foreign'), await extend('gone'), await extend()]).toEqual([403, 403, 200]);
  const mail = await server.lastMessage();
  expect(mail).toContain('To: anna@example.org');
  expect(mail).toMatch(/55 66 77 88[^§]*50 €[^§]*02 juni 2027/);
});

test('one tablet at a time uses a visit, a voucher or a package, or cancels a sale', async () => {
  const voucher = `business_emitted_gift_vouchers/${salon}/gift`;
  await write(voucher, { id: 1, amount: 5000 });
  await write(`business_emitted_cures/${salon}/five`, { quantity: 5 });
  // Gives the kind of thing that another tablet holds, or null if all could be taken, and what is
  // left of each thing asked for.
  const take = async (tablet: string, used: object) => {
    const { reply } = await server.call('takeInHand', { businessId: salon, tablet, ...used }, token);
    return [reply.inOtherHands, reply.left];
  };
  // Only the voucher has a balance to report; parts of a visit have none.
  expect(await take('till', { visit: ['cut', 'colour'], voucher: ['gift'] })).toEqual([
    null,
    { cut: null, colour: null, gift: 5000 },
  ]);
  expect(await take('chair', { visit: ['colour'] })).toEqual(['visit', { colour: null }]);
  // One thing held elsewhere refuses the whole request, so the sale isn't taken either.
  expect(await take('chair', { sale: ['r'], voucher: ['gift'] })).toEqual(['voucher', { r: null, gift: 5000 }]);
  // What was refused is in nobody's hands.
  expect(await take('till', { sale: ['r'], package: ['five'] })).toEqual([null, { r: null, five: 5 }]);
  expect(await take('chair', { sale: ['r'] })).toEqual(['sale', { r: null }]);
  // The sale has arrived: the next customer spends the rest.
  await write(`${voucher}/amount`, 2000);
  // The amount fell from 5000 to 2000 since the first tablet took the voucher, and that ends its
  // hold.
  expect(await take('chair', { voucher: ['gift'] })).toEqual([null, { gift: 2000 }]);
  expect(await take('till', { voucher: ['gift'] })).toEqual(['voucher', { gift: 2000 }]);
});
