/*
 * Follows one salon through registration on a running test server, from the page through the
 * redirect and the function call to the account page. The steps build on one another, since the
 * code from the redirect is used, refused and tried again.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { defaultDatabase } from '../database/names';
import { startTestServer, type TestServer } from '../server.fake';
import { accountOf } from './ledger';

let server: TestServer;
let token: string;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  server = await startTestServer();
  ({ token } = await server.signIn());
});
afterAll(() => server.close());

/**
 * The first salon of a country, or an empty string if there is none.
 */
const salonIn = (country: string) =>
  Object.entries(server.backEnd.database.read(defaultDatabase, 'businesses') ?? {}).find(
    ([, { countryCode }]) => countryCode === country,
  )?.[0] ?? '';

const ask = async (businessId: string, type: string, request: object) =>
  (await server.call('onlinePayment', { actions: { ...request, type, businessId } }, token)).reply;

it('gives a salon that has registered its account, for a code that counts once and for this salon', async () => {
  const { database } = server.backEnd;
  const [businessId, other] = [salonIn('BE'), salonIn('FR')];
  // Without this, an account that the salon already had would satisfy the check on `accountOf`
  // below.
  await database.write(defaultDatabase, `stripe_relations/accounts/${businessId}`, null);
  const page = `${server.address}/payments/registration?@=${businessId}`;
  expect(await (await fetch(page)).text()).toContain('<form method="post"');
  // The redirect is not followed, because the code is read from its Location header.
  const { headers } = await fetch(page, { method: 'POST', redirect: 'manual' });
  const [, code = '', salon] = /^\/#connect\/(\w+)\/(.+)$/.exec(headers.get('location') ?? '') ?? [];
  expect(salon).toBe(businessId);
  const again = await fetch(page, { method: 'POST', redirect: 'manual' });
  expect(again.headers.get('location')).toContain(code);

  // The refused attempt of the other salon must not use up the code, which the next call still
  // needs.
  expect((await ask(other, 'connect.create', { code })).errorMessage).toBeTruthy();
  const { response } = await ask(businessId, 'connect.create', { code });
  expect(accountOf({ database, businessId })).toMatch(/^acct_/);
  // By now the code is spent, even for the salon that it was made for.
  expect((await ask(businessId, 'connect.create', { code })).errorMessage).toBeTruthy();
  expect((await fetch(server.address + response.url)).status).toBe(200);
  expect((await fetch(`${server.address}/payments/account/${code}`)).status).toBe(410);
});
