/*
 * Speaks to the card reader endpoint over HTTP, as the page of a simulated reader does, with a
 * connection token in place of a signed-in user. One server, salon and token serve both tests. The
 * first follows a reader from its pairing through changing connections until it is switched off;
 * the second follows a payment from its secret to the blocked amount.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { defaultDatabase } from '../database/names';
import { startTestServer, type TestServer } from '../server.fake';
import { createIntent, intentOf } from './ledger';
import { setPaymentMode } from './mode';
import { readersEndpoint } from './readerEndpoint';
import { newConnectionToken, pairReader } from './readers';

let server: TestServer;
let businessId = '';
let token = '';

/**
 * The fields of the answer are laid beside the HTTP status, so one match can check both; a field
 * named status in the answer would win.
 */
async function ask(name: string, request: object = {}, as = token) {
  const response = await fetch(`${server.address}/card-readers/${name}`, {
    method: 'POST',
    headers: { authorization: `Bearer ${as}` },
    body: JSON.stringify(request),
  });
  return { status: response.status, ...(await response.json()) };
}

beforeAll(async () => {
  server = await startTestServer();
  const { database } = server.backEnd;
  [businessId = ''] = Object.keys(database.read(defaultDatabase, 'businesses') ?? {});
  token = await newConnectionToken({ database, businessId });
});
afterAll(() => server.close());

test('a reader serves one page, and only its own salon', async () => {
  const { code } = await ask('offer');
  const { id: readerId } = await pairReader({ database: server.backEnd.database, businessId }, code, 'Bar');
  const first = await ask('connect', { readerId });
  // The refused attempt must not take the reader away from the page that has it, which the check
  // of the first connection shows.
  await setPaymentMode(server.backEnd.database, 'refuse');
  expect((await ask('connect', { readerId })).status).toBe(402);
  await setPaymentMode(server.backEnd.database, 'ok');
  const check = ({ connection }: { connection: string }) => ask('check', { readerId, connection });
  expect(await check(first)).toMatchObject({ isConnected: true });
  // Connecting again ends the first connection without telling its page; that page finds out when
  // it checks.
  const second = await ask('connect', { readerId });
  expect([await check(first), await check(second)]).toMatchObject([{ isConnected: false }, { isConnected: true }]);
  // A second endpoint on the same database stands for a restarted server. It knows the connection
  // because this is kept in the database and not in memory.
  const afterRestart = readersEndpoint(server.backEnd.database);
  const answer = await afterRestart({
    ...{ method: 'POST', path: '/card-readers/check', query: new URLSearchParams(), address: '', origin: '' },
    headers: { authorization: `Bearer ${token}` },
    text: async () => '',
    record: async () => ({ readerId, connection: second.connection }),
  });
  expect(answer).toEqual({ json: { isConnected: true } });
  // Switching off also clears the connection, so the page loses the reader at once and cannot
  // connect it again while it is off.
  await ask('switch', { readerId, isOn: false });
  expect(await check(second)).toMatchObject({ isConnected: false });
  expect((await ask('connect', { readerId })).status).toBe(409);
  expect((await ask('devices', {}, `${businessId}.${'0'.repeat(48)}`)).status).toBe(401);
});

test('a card blocks the amount with its tip once; a declined one blocks nothing', async () => {
  const books = { database: server.backEnd.database, businessId };
  const { id, client_secret } = await createIntent(books, { amount: 6890 });
  expect(await ask('payment', { secret: client_secret })).toMatchObject({ id, amount: 6890 });
  const card = { paymentIntentId: id, readMethod: 'contact_emv', tip: 500 };
  // The declined card comes first: the intent has to stay as it was, so that the next card can
  // still pay it.
  expect(await ask('authorise', { ...card, isDeclined: true })).toMatchObject({ isDeclined: true });
  expect(intentOf(books, id).status).toBe('requires_payment_method');
  // 6890 and the tip of 500 are blocked together as 7390 and wait for the capture. A second card
  // on the same intent is refused.
  expect(await ask('authorise', card)).toMatchObject({ paymentIntent: { amount: 7390, status: 'requires_capture' } });
  expect((await ask('authorise', card)).status).toBe(400);
});
