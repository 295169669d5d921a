/*
 * Tests a running test server through its calls, its operator commands and its database: the way
 * of a salon's description to the live text, the products for the e-shop, and the professional
 * pages. All tests share one server, one sign-in and one French salon, so what a test writes is
 * still there for those after it.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { command } from '../control/commands';
import { defaultDatabase } from '../database/names';
import { startTestServer, type TestServer } from '../server.fake';
import { waitingDescription } from './descriptions';

let server: TestServer;
let token: string;
let businessId: string;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  server = await startTestServer();
  ({ token } = await server.signIn());
  const salons = Object.entries(server.backEnd.database.read(defaultDatabase, 'businesses') ?? {});
  // Takes the first salon in France; the calls below all carry its id.
  businessId = salons.find(([, { countryCode }]) => countryCode === 'FR')?.[0] ?? '';
});
afterAll(() => server.close());

const ask = async (name: string, request = {}) => (await server.call(name, { businessId, ...request }, token)).reply;
/**
 * Runs the operator's command directly, without a call to the server.
 */
const order = async (answer: string) => (await command(['description', answer], server.backEnd)).text;
/**
 * The text that is public now, apart from the one that waits.
 */
const live = () => server.backEnd.database.read(defaultDatabase, `businesses/${businessId}/description`);

it('shows what a salon says about itself once it was accepted', async () => {
  const former = live();
  expect(await ask('getBusinessDescriptionRequest')).toEqual({});
  // The second text replaces the first, so only 'Refused' is waiting afterwards.
  for (const description of ['First', 'Refused']) await ask('createBusinessDescriptionRequest', { description });
  expect(await ask('getBusinessDescriptionRequest')).toEqual({ description: 'Refused' });
  expect(await order('refuse')).toContain('Refused');
  // Refusing empties the queue but leaves the live text as it was.
  expect(live()).toEqual(former);
  await ask('createBusinessDescriptionRequest', { description: 'Accepted' });
  const { database } = server.backEnd;
  // Tablets ask again as soon as they see the new text.
  const waitingThen = new Promise((resolve) => {
    // Reads the waiting text at the very moment the live one changes. This holds
    // answerDescriptions to its order: if it wrote the live text before starting the removal,
    // 'Accepted' could still be found waiting here.
    database.watch(defaultDatabase, `businesses/${businessId}/description`, () =>
      resolve(waitingDescription(database, businessId)),
    );
  });
  await order('accept');
  expect(await waitingThen).toEqual({});
  expect(live()).toBe('Accepted');
  expect(await ask('getBusinessDescriptionRequest')).toEqual({});
  // The accepted text has left the queue, so a second order finds nothing to do.
  expect(await order('accept')).toBe('No description waits.');
});

it('offers the e-shop what is for sale, by set', async () => {
  const path = `business_products/${businessId}`;
  // Only the soap may be offered: the others are deleted or of the technical type.
  const [soap, gone, tool] = [{ name: 'Soap' }, { name: 'Gone', deletedAt: 1 }, { name: 'Tool', type: 'technical' }];
  await server.backEnd.database.write(defaultDatabase, path, {
    one: { name: 'Care', sort: 1, children: { soap, gone, tool } },
    two: { name: 'Care', sort: 2, children: { oil: { name: 'Oil' } } },
    empty: { name: 'Empty' },
  });
  // Two sets with the same name become one list, in the order of their sort, and the set without
  // products is missing.
  expect(await ask('getEshopProducts')).toEqual({
    Care: [
      { id: 'soap', productName: 'Soap' },
      { id: 'oil', productName: 'Oil' },
    ],
  });
});

it('says in the language of the browser which page of the professional site would open, and knows no others', async () => {
  const page = (path: string) =>
    fetch(`${server.address}/pro?@=${businessId}&path=${path}`, { headers: { 'Accept-Language': 'de-DE,de' } });
  expect(await (await page('/pos/admin/pictures')).text()).toContain('<h1>Fotos des Salons</h1>');
  // An unknown path is refused.
  expect((await page('/<b>')).status).toBe(404);
});
