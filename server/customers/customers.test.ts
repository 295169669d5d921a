/*
 * Runs the customer functions against a test server with a small salon whose numbers can be worked
 * out by hand. Before each test the customers, receipts and calendars are written afresh, so a
 * merge or an added receipt does not leak into the next test. The tests call the functions as a
 * signed-in user with access to the salon, and look into the database directly where a merge must
 * leave traces. Dates count back from today in the salon's time zone.
 */
import { DateTime } from 'luxon';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { getCalendarsShardIndex } from '../../src/data/shards';
import { defaultDatabase, veventsDatabases } from '../database/names';
import { startTestServer, type TestServer } from '../server.fake';

let server: TestServer;
let token: string;

const salon = 'salon';
const zone = 'Europe/Paris';
const today = DateTime.now().setZone(zone).startOf('day');
const ago = (days: number, time = '10:00') => `${today.minus({ days }).toFormat('yyyy-MM-dd')} ${time}`;
/**
 * Noon unless told otherwise, whereas `ago` means 10:00. An expected start of a visit therefore
 * needs hour 10.
 */
const instant = (days: number, hour = 12) => today.minus({ days }).set({ hour }).toMillis();
/**
 * Reaches from before the oldest visit, 42 days ago, to the end of today, so by default the period
 * cuts off no visit or receipt.
 */
const year = { start: today.minus({ days: 300 }).toMillis(), end: today.plus({ days: 1 }).toMillis() };

const [anna, marie, marieAgain] = ['-anna', '-marie', '-marieAgain'];
const customers = `business_customers/${salon}`;

/**
 * `more` is spread last, so it can replace the defaults as well as add to them.
 */
const visit = (customerId: string, days: number, more: object = {}) => ({
  s: ago(days),
  d: 30,
  ca: 'lea',
  se: 'cut',
  p: 3000,
  cu: { id: customerId, name: 'x', d: false },
  ...more,
});
/**
 * The calendars are spread over several databases. The shard index counts from 1 and the list of
 * names from 0, hence the subtraction.
 */
const veventsOf = (calendarId: string) => {
  const path = `calendar_vevents/${calendarId}`;
  return { path, name: veventsDatabases[getCalendarsShardIndex(path) - 1] ?? '' };
};

// A busy machine takes its time.
const soon = (check: () => void) => vi.waitFor(check, { interval: 10 });

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  server = await startTestServer();
  const user = await server.signIn();
  token = user.token;
  // Without this entry the signed-in user would have no claim to the salon that every call below
  // names.
  await server.backEnd.database.write(defaultDatabase, `pros_acls/${user.uid}/businesses/${salon}`, true);
});
afterAll(() => server.close());

beforeEach(async () => {
  const { database } = server.backEnd;
  await database.update(defaultDatabase, '', {
    [`businesses/${salon}`]: {
      timeZone: zone,
      calendars: { staff: { children: { lea: { name: 'Léa' }, tom: { name: 'Tom' } } } },
    },
    [customers]: {
      [anna]: { name: 'Anna', gender: 'female', createdAt: 1000 },
      [marie]: {
        name: 'Marie',
        phone: '+33612345678',
        comment: 'Vegan',
        createdAt: 5000,
        loyalty: { card: { points: 3, createdAt: 1 } },
        cures: { five: { quantity: 5, remainingAmount: 14_500 } },
        vevents: { v1: 'lea' },
      },
      [marieAgain]: {
        name: 'Marie D.',
        email: 'marie@example.org',
        comment: 'Likes tea',
        skipMarketingSMS: true,
        createdAt: 4000,
        loyalty: { card: { points: 4, createdAt: 2 }, other: { visits: 1, createdAt: 2 } },
        vevents: { v2: 'lea,tom' },
      },
    },
    [`business_emitted_cures/${salon}/old`]: { customerId: marieAgain, quantity: 1 },
    [`pos_periods/${salon}`]: {
      p1: {
        receipts: {
          r1: {
            createdAt: instant(20),
            customer: { id: anna },
            lines: [
              { serviceId: 'cut', price: 5200, title: 'Coupe' },
              { productId: 'oat', price: 1690, title: 'Avoine' },
              { cureId: 'five', price: 14_500, title: 'Forfait' },
            ],
          },
          r2: {
            createdAt: instant(19),
            customer: { id: marieAgain },
            lines: [
              { serviceId: 'cut', price: 8000 },
              { price: 1000, title: 'Divers' },
            ],
          },
          voucher: {
            createdAt: instant(19),
            customer: { id: marieAgain },
            lines: [{ giftVoucherId: 'spa', price: 5000 }],
          },
          r3: {
            createdAt: instant(18),
            status: 'cancellation',
            customer: { id: anna },
            lines: [{ productId: 'oat', price: -1690, title: 'Avoine' }],
          },
        },
      },
    },
  });
  // Each calendar may lie in a different shard, so these are writes of their own and not part of
  // the update above.
  for (const calendarId of ['lea', 'tom'])
    await database.write(veventsOf(calendarId).name, veventsOf(calendarId).path, null);
  // Anna has three visits that count: 42, 28 and 14 days ago, the last in two parts, a3 and a4,
  // tied by `sq`. The missed, the cancelled and today's entry are there to be left out.
  const lea = veventsOf('lea');
  await database.write(lea.name, lea.path, {
    a1: visit(anna, 42),
    a2: visit(anna, 28, { cby: 'website' }),
    a3: visit(anna, 14, { sq: 'a3,a4' }),
    a4: visit(anna, 14, { sq: 'a3,a4', s: ago(14, '10:30'), se: 'colour' }),
    missed: visit(anna, 7, { h: false }),
    cancelled: visit(anna, 6, { dat: 1 }),
    today: visit(anna, 0),
    v1: visit(marie, 3),
    v2: visit(marieAgain, 2, { ca: 'lea,tom' }),
  });
  const tom = veventsOf('tom');
  // A visit with two people has a copy in each calendar, under the same id.
  await database.write(tom.name, tom.path, { v2: visit(marieAgain, 2, { ca: 'lea,tom' }) });
});

const ask = async (name: string, request: object = {}) =>
  (await server.call(name, { businessId: salon, hasPOS: true, ...year, ...request }, token)).reply;

test('a customer has the figures of visits that took place and of what was sold and kept', async () => {
  const figures = await ask('getCustomerStats', { customerId: anna });
  // One of three visits was booked on the website, which makes 33.33 percent. They lie 14 days
  // apart, so the frequency of 2 is in weeks.
  expect(figures.appointments).toEqual({
    byWeb: 1,
    byPro: 2,
    byWebRate: expect.closeTo(33.33, 1),
    total: 3,
    frequency: 2,
  });
  // The product sold for 1690 in r1 is taken back by r3 and vanishes from the list. The package
  // for 14,500 is not counted as revenue, which leaves the cut for 5200.
  expect(figures.revenue).toMatchObject({
    total: 5200,
    totalByService: 5200,
    totalByProduct: 0,
    byService: [{ serviceId: 'cut', revenue: 5200 }],
    byProduct: [],
  });
  const withoutRegister = await ask('getCustomerStats', { customerId: anna, hasPOS: false });
  // Without a register the prices of the visits count: four entries at 3000 make 12,000, and
  // shared among three visits that is 4000 each.
  expect(withoutRegister.revenue).toMatchObject({ total: 12_000, average: 4000 });

  const withVoucher = await ask('getCustomerStats', { customerId: marieAgain });
  // The lines of r2 add up to 8000 + 1000. The receipt for the voucher neither adds its 5000 nor
  // lowers the average.
  expect(withVoucher.revenue).toMatchObject({ total: 9000, average: 9000 });

  // A function, so that the second use asks the server again after a receipt was added.
  const receipts = () => ask('getCustomerReceipts', { customerId: anna });
  // The newest comes first: r3 is from 18 days ago, r1 from 20.
  expect((await receipts()).map(({ receiptId }: { receiptId: string }) => receiptId)).toEqual(['r3', 'r1']);
  await server.backEnd.database.write(defaultDatabase, `pos_periods/${salon}/p2/receipts/r4`, {
    createdAt: Date.now(),
    customer: { id: anna },
    lines: [{ productId: 'oat', price: 100, title: 'Neu' }],
  });
  // A receipt in a new period must show up in the very next answer, even though the list has been
  // asked for before.
  expect((await receipts())[0]).toMatchObject({
    posPeriodId: 'p2',
    lines: [{ productId: 'oat', price: 100, title: 'Neu' }],
  });
});

test('the lists of a period name the best, the new and how often people come', async () => {
  const best = (filter: string, more = {}) => ask('getBestCustomers', { filter, ...more });
  // Amounts are a hundredth of the prices on the lines: 9000 becomes 90. Marie has bought nothing
  // and does not appear.
  expect(await best('total')).toMatchObject([
    { name: 'Marie D.', amount: 90 },
    { name: 'Anna', amount: 52 },
  ]);
  // Only the cancellation r3 falls into this period, and a customer with no more than that is not
  // among the best.
  expect(await best('total', { start: instant(18) - 1000 })).toEqual([]);
  // Both records of Marie have a single visit, and it takes two to have an interval.
  expect(await best('frequency')).toEqual([{ name: 'Anna', amount: 0, frequency: 2 }]);
  // New is who had the first visit within the period. The creation times, seconds after 1970, play
  // no part, and Anna first came 42 days ago.
  const news = await ask('getNewCustomers', { filter: 'list', start: today.minus({ days: 5 }).toMillis() });
  expect(news).toEqual([
    { name: 'Marie', createdAt: 5000, firstVevent: instant(3, 10), fromInternet: false },
    { name: 'Marie D.', createdAt: 4000, firstVevent: instant(2, 10), fromInternet: false },
  ]);
  // Anna's three cuts are two weeks apart. Her one colouring gives no interval, and the others
  // have neither a gender nor a second visit.
  expect(await ask('getOverallFrequencies')).toEqual({ cut: { female: 2 } });
});

test('two records of one person become one, with everything that names them, also when something comes late', async () => {
  const { database } = server.backEnd;
  // `userId` names the record that stays, `removed` the one that goes. The name "No" must have no
  // effect: the one in `userUpdates` is used.
  const merge = (userId: string, removed: string) =>
    server.call(
      'mergeCustomers',
      {
        businessId: salon,
        userId,
        userUpdates: { name: 'Marie Durand' },
        mergeableCustomers: { [removed]: { name: 'No' } },
      },
      token,
    );
  await database.write(defaultDatabase, `${customers}/account`, { name: 'Marie Web' });
  // This record exists and is refused all the same; the next one is refused though its id begins
  // with "-", as no such record exists.
  expect((await merge(marie, 'account')).status).toBe(400);
  expect((await merge(marie, '-nobody')).status).toBe(400);
  expect((await merge(marie, marieAgain)).reply).toEqual({});
  const kept = () => database.read(defaultDatabase, `${customers}/${marie}`);
  expect(database.read(defaultDatabase, `${customers}/${marieAgain}`)).toBeNull();
  // Points add up, 3 + 4 = 7, and of two creation times the earlier one stays. Comments are
  // joined, gaps such as the email are filled, and `formerIds` remembers the removed id.
  expect(kept()).toEqual({
    name: 'Marie Durand',
    phone: '+33612345678',
    email: 'marie@example.org',
    comment: 'Vegan\nLikes tea',
    skipMarketingSMS: true,
    createdAt: 4000,
    loyalty: { card: { points: 7, createdAt: 1 }, other: { visits: 1, createdAt: 2 } },
    cures: { five: { quantity: 5, remainingAmount: 14_500 } },
    vevents: { v1: 'lea', v2: 'lea,tom' },
    formerIds: { [marieAgain]: true },
  });
  expect(database.read(defaultDatabase, `business_emitted_cures/${salon}/old/customerId`)).toBe(marie);
  for (const [calendarId, veventId] of [
    ['lea', 'v1'],
    ['lea', 'v2'],
    ['tom', 'v2'],
  ] as const) {
    const { name, path } = veventsOf(calendarId);
    // Polls, since the calendars need not be rewritten yet when the merge has answered. Both
    // copies of v2 have to change.
    await soon(() =>
      expect(database.read(name, `${path}/${veventId}/cu`)).toEqual({ id: marie, name: 'Marie Durand', d: false }),
    );
  }
  // The receipt r2 and the one for the voucher were written for the removed record and are now
  // found under the kept one.
  expect(await ask('getCustomerReceipts', { customerId: marie })).toHaveLength(2);

  // A tablet that was offline used a visit of the package and earned a point.
  await database.update(defaultDatabase, `${customers}/${marieAgain}`, {
    'cures/five/quantity': { '.sv': { increment: -1 } },
    'loyalty/card/points': { '.sv': { increment: 1 } },
    'vevents/late': 'lea',
  });
  await soon(() => expect(database.read(defaultDatabase, `${customers}/${marieAgain}`)).toBeNull());
  // The late write counts as a difference: 5 - 1 visits and 7 + 1 points. The comment must not be
  // appended a second time.
  expect(kept()).toMatchObject({
    cures: { five: { quantity: 4 } },
    loyalty: { card: { points: 8 } },
    vevents: { late: 'lea' },
    comment: 'Vegan\nLikes tea',
  });
});
