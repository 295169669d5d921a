/*
 * Tests the search endpoint through the real Algolia client against a test server that runs in
 * this process. beforeAll starts the server, signs in one user and stores a salon with its
 * customers, a customer of a foreign salon and one product; the tests share that server and its
 * data. Most tests ask for a key with keyOf and search with a client made by clientFor, and
 * several then change the database directly to see what the next search finds. The last test calls
 * readFilter without the server.
 */
import { algoliasearch } from 'algoliasearch';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { defaultDatabase } from '../database/names';
import { startTestServer, type TestServer } from '../server.fake';
import { readFilter } from './filters';

/**
 * Each entry serves certain cases: accents and ligatures, two names with a common beginning, a
 * deleted customer, a short word with an apostrophe, and a record without phone or e-mail. The
 * address of `or` also begins a word with `ora`, as the name Orane does.
 */
const customers = {
  elodie: { name: 'Élodie Lefèvre', phone: '+33612345678', email: 'elodie@example.org', createdAt: 1700000000000 },
  marie: { name: 'Marie Dupont', phone: '+33698765432', email: 'marie.dupont@example.org' },
  mariette: { name: 'Mariette Œuvrard', phone: '+4915112345678' },
  gone: { name: 'Marie Disparue', phone: '+33611111111', deletedAt: 1700000000 },
  or: { name: "Bijoux L'Or", phone: '', email: 'info@orange.example' },
  orane: { name: 'Orane Zola' },
};

/**
 * These are set in beforeAll, so they can be read inside tests and helpers but not while the tests
 * are being declared.
 */
let server: TestServer;
let token: string;
let businessId: string;

/**
 * The host replaces the client's usual ones, so that requests reach the test server.
 */
const clientFor = (apiKey: string) =>
  algoliasearch('EMBEDDED00', apiKey, {
    hosts: [{ url: `127.0.0.1:${server.port}`, accept: 'readWrite', protocol: 'http' }],
  });

/**
 * The key is asked for as the signed-in user, which works only for a salon where this user has a
 * right.
 */
async function keyOf(id: string): Promise<string> {
  const { reply } = await server.call('getCustomerSearchApiKey', { token, businessId: id });
  return reply.apiKey;
}

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  server = await startTestServer();
  const user = await server.signIn();
  token = user.token;
  businessId = 'searched';
  const { database } = server.backEnd;
  // The keys of this update are paths from the root. The first gives the user a right to the salon
  // `searched`; no such right is written for `foreign`, whose customer must stay hidden.
  await database.update(defaultDatabase, '', {
    [`pros_acls/${user.uid}/businesses/${businessId}`]: true,
    [`business_customers/${businessId}`]: customers,
    'business_customers/foreign/zorro': { name: 'Marie Zorro' },
    'product_catalogue/de/4006381333931': {
      name: 'Pflegespülung',
      brand: 'Haarwerk',
      images: ['https://a.example/1.jpg'],
    },
  });
});
afterAll(() => server.close());

// Phone cases depend on the calling code. `06 12 34` becomes 061234; without its zero, 61234
// follows the 33 of Élodie's number. In the same way 1511234 follows 49 for Mariette, and
// `0033612` is compared from the start of the number once 00 is taken off.
test('customers are found by name, e-mail and phone as people type them', async () => {
  const client = clientFor(await keyOf(businessId));
  // The ids are joined in the order of the hits, so the cases check the ranking as well. The
  // default filter leaves out `gone`.
  const find = async (query: string, filters = 'deletedAt=0') => {
    const { hits } = await client.searchSingleIndex<{ id: string }>({
      indexName: 'business_customers',
      searchParams: { query, filters, hitsPerPage: 30 },
    });
    return hits.map(({ id }) => id).join(' ');
  };
  // Only the last word may be a mere beginning. In `mari dupont` the first word has four letters
  // and may lack one, so it still meets Marie; `mar` is too short to be forgiven. `dupnot` has one
  // pair of letters swapped, while `dupnto` is more than one error away from Dupont. An empty
  // query finds everybody on file, ordered by name: Bijoux, Élodie, Marie, Mariette, Orane.
  const cases: [query: string, found: string][] = [
    ['elodie lefevre', 'elodie'],
    ['LEFÈVRE él', 'elodie'],
    ['mari', 'marie mariette'],
    ['marie', 'marie mariette'],
    ['oeuvrard', 'mariette'],
    ['dupnot', 'marie'],
    ['dupot', 'marie'],
    ['duponnt', 'marie'],
    ['lefevbe', 'elodie'],
    ['dupnto', ''],
    ['mari dupont', 'marie'],
    ['mar dupont', ''],
    ["l'or", 'or'],
    ['ora', 'orane or'],
    ['marie.dupont@ex', 'marie'],
    ['06 12 34', 'elodie'],
    ['+33 6 12 34 56 78', 'elodie'],
    ['0033612', 'elodie'],
    ['5432', 'marie'],
    ['marie 98', 'marie'],
    ['0151 1234', 'mariette'],
    ['', 'or elodie marie mariette orane'],
  ];
  // Each result is paired with its query, so a failure shows which query went wrong.
  const found = await Promise.all(cases.map(async ([query]) => [query, await find(query)]));
  expect(found).toEqual(cases);
  expect(await find('marie', '')).toBe('gone marie mariette');
  // The value is missing after the sign, so the filter is refused as not complete.
  await expect(find('marie', 'deletedAt=')).rejects.toThrow('filter');
});

test('a change of the tree is found at once, and pages and counts are right', async () => {
  const { database } = server.backEnd;
  const client = clientFor(await keyOf(businessId));
  const search = (page: number) =>
    client.searchSingleIndex({
      indexName: 'business_customers',
      searchParams: { query: 'serie', page, hitsPerPage: 20, attributesToRetrieve: ['name'] },
    });
  // This search comes before the writes so that the index is already open when they arrive;
  // otherwise it would simply be built from the changed tree.
  expect((await search(0)).nbHits).toBe(0);
  // The numbers are padded to two digits so that the order of the names is the order of the
  // numbers.
  const many = Object.fromEntries(
    Array.from({ length: 45 }, (_, index) => [`many-${index}`, { name: `Serie ${String(index).padStart(2, '0')}` }]),
  );
  // Three kinds of change follow: many records at once, a record removed by writing null, and a
  // single field below a record.
  await database.update(defaultDatabase, `business_customers/${businessId}`, many);
  await database.write(defaultDatabase, `business_customers/${businessId}/many-3`, null);
  await database.write(defaultDatabase, `business_customers/${businessId}/many-4/name`, 'Anders');
  const last = await search(2);
  // Of 45 entries one is removed and one renamed, which leaves 43: two pages of 20 and a last one
  // of 3. Pages count from 0, so page 2 is the last.
  expect([last.nbHits, last.nbPages, last.page]).toEqual([43, 3, 2]);
  // The objectID comes along although only the name was asked for.
  expect(last.hits).toEqual([
    { objectID: `many-42@${businessId}`, name: 'Serie 42' },
    { objectID: `many-43@${businessId}`, name: 'Serie 43' },
    { objectID: `many-44@${businessId}`, name: 'Serie 44' },
  ]);
});

test("a salon's key opens its own customers only, and is given to its professionals only", async () => {
  const key = await keyOf(businessId);
  expect(key).toMatch(/^[0-9a-f]{32}$/);
  const client = clientFor(key);
  // The first two ids are the two ways to name a customer of this salon. The others fail: zorro is
  // not in its index, with or without the salon's id, and `marie@foreign` names a marie of another
  // salon.
  const requests = [`marie@${businessId}`, 'elodie', 'zorro', 'zorro@foreign', 'marie@foreign'].map((objectID) => ({
    indexName: 'business_customers',
    objectID,
  }));
  const { results } = await client.getObjects<{ id: string }>({ requests });
  expect(results.map((found) => found?.id ?? null)).toEqual(['marie', 'elodie', null, null, null]);

  // The user has no right at `foreign`, so no key is handed out.
  const refused = await server.call('getCustomerSearchApiKey', { token, businessId: 'foreign' });
  expect([refused.status, refused.reply.apiKey]).toEqual([403, undefined]);
  // The settings carry the key of the shared catalogue, which must not open customers.
  const { env } = await (await fetch(`${server.address}/settings.json`)).json();
  for (const stranger of [env.algoliaApiKey, '0'.repeat(32), '']) {
    await expect(
      clientFor(stranger || 'none').searchForHits({ requests: [{ indexName: 'business_customers' }] }),
    ).rejects.toThrow();
  }
});

// 1000 is above the limit of 50 searches, so the call is refused as a whole.
test('a call with a thousand searches is refused before it holds up the others', async () => {
  const requests = Array.from({ length: 1000 }, () => ({ indexName: 'business_customers', query: 'a' }));
  await expect(clientFor(await keyOf(businessId)).search({ requests })).rejects.toThrow('at most');
});

test('who no longer works at a salon finds none of its customers', async () => {
  const { database, accounts } = server.backEnd;
  // A salon of its own keeps the withdrawn right from disturbing the other tests.
  const right = `pros_acls/${accounts.findByEmail(server.demo.email)?.uid}/businesses/left`;
  await database.write(defaultDatabase, right, true);
  await database.write(defaultDatabase, 'business_customers/left', { anna: { name: 'Anna' } });
  const client = clientFor(await keyOf('left'));
  const find = () => client.searchSingleIndex({ indexName: 'business_customers', searchParams: { query: 'anna' } });
  expect((await find()).nbHits).toBe(1);
  // The key was given while the right existed and its entry stays stored. The refusal comes from
  // checking the right again at each search.
  await database.write(defaultDatabase, right, null);
  await expect(find()).rejects.toThrow('Invalid');
});

test('the catalogue gives products by their code', async () => {
  const { env } = await (await fetch(`${server.address}/settings.json`)).json();
  const client = clientFor(env.algoliaApiKey);
  const product = { objectID: '4006381333931', brand: 'Haarwerk', images: ['https://a.example/1.jpg'] };
  expect(await client.getObject({ indexName: 'products_de', objectID: product.objectID })).toMatchObject(product);
  // A single object that is missing rejects the call, while the batch below gives null in its
  // place.
  await expect(client.getObject({ indexName: 'products_de', objectID: '123' })).rejects.toThrow(
    'ObjectID does not exist',
  );
  const requests = ['123', product.objectID].map((objectID) => ({ indexName: 'products_de', objectID }));
  expect((await client.getObjects({ requests })).results).toMatchObject([null, product]);
});

test('each day with a closed register tells what its customers bought, and how many the salon had', async () => {
  const at = (time: string) => Date.parse(`2025-${time}`);
  // The same receipt lies in several periods, so the count of visits shows which periods were
  // included.
  const receipt = {
    createdAt: 1,
    customer: { id: 'anna', gender: 'female' },
    lines: [{ serviceId: 'cut', price: 3000 }],
  };
  const { database } = server.backEnd;
  const salon = 'counted';
  // Of the periods, `open` drops out because it was never closed, and `before` because its day
  // lies outside the filter. Morning and evening fall on one day and must become one hit.
  await database.update(defaultDatabase, '', {
    [`pros_acls/${server.backEnd.accounts.findByEmail(server.demo.email)?.uid}/businesses/${salon}`]: true,
    [`business_customers/${salon}`]: {
      anna: { name: 'Anna', createdAt: at('03-01T10:00Z') },
      ben: { name: 'Ben', createdAt: at('03-03T10:00Z') },
      gone: { name: 'Gone', createdAt: at('03-01T10:00Z'), deletedAt: at('03-03T10:00Z') },
    },
    [`pos_periods/${salon}`]: {
      morning: { createdAt: at('03-02T08:00Z'), closedAt: at('03-02T12:00Z'), receipts: { a: receipt } },
      evening: { createdAt: at('03-02T13:00Z'), closedAt: at('03-02T19:00Z'), receipts: { b: receipt } },
      next: { createdAt: at('03-03T08:00Z'), closedAt: at('03-03T19:00Z') },
      open: { createdAt: at('03-04T08:00Z'), receipts: { c: receipt } },
      before: { createdAt: at('02-28T08:00Z'), closedAt: at('02-28T19:00Z'), receipts: { d: receipt } },
    },
  });
  const client = clientFor(await keyOf(salon));
  const { hits } = await client.searchSingleIndex<{ day: number; stats: string; customersCount: number }>({
    indexName: 'custom_stats',
    searchParams: { query: '', filters: 'day >= 20250301 AND day <= 20250331', hitsPerPage: 1000 },
  });
  // On 2 March Anna and Gone are on file, as Ben comes a day later; on 3 March Ben has come and
  // Gone has left, so both days count 2. The first day adds up two receipts to 2 visits. The
  // period `next` has no receipts, hence no figures for women.
  expect(hits.map(({ stats, ...hit }) => [hit, JSON.parse(stats).all?.female.visits.service])).toEqual([
    [{ objectID: '20250302', day: 20250302, customersCount: 2, periods: ['morning', 'evening'] }, 2],
    [{ objectID: '20250303', day: 20250303, customersCount: 2, periods: ['next'] }, undefined],
  ]);
});

test('filters keep the order of their operators', () => {
  const hit = { day: 20260301, gender: 'f', tags: ['vip', 'new one'] };
  // Without brackets, `gender:m AND day=1 OR gender:f` is true through its last part alone. With
  // brackets, the false `gender:m` decides. A missing field does not count as 0.
  const cases: [filter: string, matches: boolean][] = [
    ['day >= 20260201 AND day <= 20260301', true],
    ['day:20260101 TO 20260228', false],
    ['gender:m AND day=1 OR gender:f', true],
    ['gender:m AND (day=1 OR gender:f)', false],
    ['NOT gender:m AND tags:"new one"', true],
    ['missing=0', false],
  ];
  expect(cases.map(([filter]) => [filter, readFilter(filter)(hit)])).toEqual(cases);
  // 1000 brackets pass the limit of 1024 characters and fail because no condition follows; 4000
  // are refused for their length before they are read.
  for (const brackets of [1000, 4000]) expect(() => readFilter('('.repeat(brackets))).toThrow('filter');
});
