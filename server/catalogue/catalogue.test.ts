/*
 * Runs the stock, move and skill code of the catalogue against one test server that is started
 * once and shared. The first test rebuilds yesterday's stock through the server's calls and a
 * mailed export; the second writes to the database and waits for its watchers to react. The last
 * two call the joining functions directly and compare the writes they return, or what these leave
 * in the database. Since the database outlives each test, a test first replaces the products or
 * services it is about to check.
 */
import { DateTime } from 'luxon';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { updateService } from '../../src/catalogue/services/commands';
import type { Formula } from '../../src/core/business/records';
import { defaultDatabase } from '../database/names';
import type { Writes } from '../database/tree';
import { startTestServer, type TestServer } from '../server.fake';
import { withMovesJoined } from './movedEntries';
import { withSkillsJoined } from './skills';

let server: TestServer;
let token: string;

const salon = 'salon';
/**
 * Source and target set are the same, so the update in the last test changes the service where it
 * stands.
 */
const cut = { serviceId: 'cut', from: 'hair', to: 'hair' };
const products = `business_products/${salon}`;
/**
 * The zone must match the one stored for the salon below, because the server ends a day by the
 * salon's own clock.
 */
const noon = DateTime.now().setZone('Europe/Paris').set({ hour: 12, minute: 0, second: 0, millisecond: 0 });
const yesterday = noon.minus({ days: 1 });
/**
 * Counts from the last millisecond of yesterday. That moment itself still belongs to yesterday, as
 * only movements after it are undone, so one minute is the earliest value used here for something
 * that came later.
 */
const later = (minutes: number) => yesterday.endOf('day').plus({ minutes }).toMillis();

// A busy machine takes its time.
const soon = (check: () => void) => vi.waitFor(check, { interval: 10 });

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  server = await startTestServer();
  const user = await server.signIn();
  token = user.token;
  const { database } = server.backEnd;
  await database.write(defaultDatabase, `pros_acls/${user.uid}/businesses/${salon}`, true);
  await database.write(defaultDatabase, `businesses/${salon}`, { name: 'Salon', timeZone: 'Europe/Paris' });
});
afterAll(() => server.close());

/**
 * A sale is given no price, so the field is left out instead of being stored as undefined.
 */
const movement = (type: string, quantity: number, minutes: number, purchasePrice?: number | string) => ({
  type,
  quantity,
  createdAt: later(minutes),
  ...(purchasePrice !== undefined && { purchasePrice }),
});

test("yesterday's stock is what the screen showed yesterday evening, and its export says the same", async () => {
  const { database } = server.backEnd;
  const old = yesterday.minus({ days: 100 }).toMillis();
  // The second batch is one millisecond younger, which fixes the order in which batches are taken
  // to have given. Serves for the stored state as well as for the expected one.
  const twoBatches = (dear: number, cheap: number) => ({
    a: { quantity: dear, purchasePrice: 900, createdAt: old },
    b: { quantity: cheap, purchasePrice: 500, createdAt: old + 1 },
  });
  await database.write(defaultDatabase, products, {
    care: {
      name: 'Soins',
      children: {
        // Yesterday evening: 5 at 7.60 and 4 at 8.00.
        oat: {
          name: 'Avoine',
          stocks: {
            a: { quantity: 1, purchasePrice: 760, createdAt: old },
            b: { quantity: 6, purchasePrice: 800, createdAt: old + 1 },
            c: { quantity: 10, purchasePrice: 684, createdAt: later(30) },
          },
        },
        // 7 without a price, which went into the first batch.
        mint: { name: 'Menthe', stocks: { d: { quantity: 9, purchasePrice: 500, createdAt: later(5) } } },
        rose: { name: 'Rose', stock: 3, deletedAt: later(9) },
        // Taken from all batches since: from the second, as the first was empty, and from both. One was ordered, too.
        lime: { name: 'Tilleul', stocks: twoBatches(0, 3) },
        fig: { name: 'Figue', stocks: twoBatches(0, 3) },
        fresh: { name: 'Neu', stocks: { e: { quantity: 2, purchasePrice: 100, createdAt: later(1) } } },
      },
    },
  });
  // The time has to equal that of the matching movement to the millisecond, since sold units are
  // looked up by product and time. Here r1 belongs to m1 and r2 to m2.
  const receipt = (minutes: number, batches: Record<string, number>, more = {}) => ({
    createdAt: later(minutes),
    lines: [
      {
        productId: 'oat',
        price: 100,
        purchasePrices: Object.fromEntries(Object.entries(batches).map(([id, quantity]) => [id, { quantity }])),
      },
    ],
    ...more,
  });
  await database.write(defaultDatabase, `pos_periods/${salon}/p/receipts`, {
    r1: receipt(10, { a: 3, b: 1 }),
    r2: receipt(20, { b: 1 }, { status: 'cancellation' }),
  });
  // Undone from the latest to the earliest, oat's batch a goes 1, 2 (m5), 5 (m1), and b goes 6, 4
  // (m4), 3 (m2), 4 (m1); m3 empties c, which is younger than the day. The old m0 must not count.
  // Lime's movements name no batches and have no receipt, so 1 and 2 units return to b, the first
  // that still holds something: 3, 4, 6. Fig's movements name their shares, which gives a 2 and b
  // 3 + 1 + 3 = 7.
  await database.write(defaultDatabase, `business_stock_movements/${salon}`, {
    oat: {
      m0: { type: 'update', quantity: 50, createdAt: old },
      m1: movement('sale', 4, 10),
      m2: movement('saleCancellation', 1, 20),
      m3: movement('update', 10, 30, 684),
      m4: movement('update', 2, 40, 800),
      m5: movement('update', -1, 50, 'any'),
    },
    mint: { m6: movement('update', 2, 5, 500) },
    fresh: { m7: movement('creation', 2, 1, 100) },
    lime: { m8: movement('update', -2, 10, 'any'), m10: movement('sale', 1, 20) },
    fig: {
      m9: { ...movement('update', -5, 10, 'any'), batches: { a: -2, b: -3 } },
      m11: { ...movement('sale', 1, 20), batches: { b: -1 } },
    },
  });
  const date = yesterday.toFormat('yyyyMMdd');
  const { reply } = await server.call('getProductsState', { businessId: salon, date }, token);
  // The product "fresh" is missing because its creation is among the later movements, and rose has
  // lost its later deletion date.
  expect(reply.care.children).toEqual({
    oat: {
      name: 'Avoine',
      stocks: {
        a: { quantity: 5, purchasePrice: 760, createdAt: old },
        b: { quantity: 4, purchasePrice: 800, createdAt: old + 1 },
      },
    },
    mint: { name: 'Menthe', stock: 7 },
    rose: { name: 'Rose', stock: 3 },
    lime: { name: 'Tilleul', stocks: twoBatches(0, 6) },
    fig: { name: 'Figue', stocks: twoBatches(2, 7) },
  });
  // Both ends are included. For oat, 1 given back, 10 and 2 added make 13, while 4 sold and 1
  // removed make 5.
  const period = { from: later(0), to: later(60) };
  expect((await server.call('stockMovements', { businessId: salon, ...period }, token)).reply).toEqual({
    oat: { addedQuantity: 13, subtractedQuantity: 5 },
    mint: { addedQuantity: 2, subtractedQuantity: 0 },
    fresh: { addedQuantity: 2, subtractedQuantity: 0 },
    lime: { addedQuantity: 0, subtractedQuantity: 3 },
    fig: { addedQuantity: 0, subtractedQuantity: 6 },
  });

  await database.write(defaultDatabase, `pos_exports/${salon}/one`, {
    exportStock: true,
    stocksStateAtDate: date,
    emails: ['owner@example.org', 'no address'],
    format: 'csv',
    localeLanguage: 'fr_FR',
  });
  await soon(() => expect(database.read(defaultDatabase, `pos_exports/${salon}/one/doneAt`)).not.toBeNull());
  const mail = await server.lastMessage();
  expect(mail).toContain('To: owner@example.org\r\n');
  // Takes the last base64 part of the mail. Cutting at two hyphens finds the boundary, as base64
  // contains none.
  const file = Buffer.from(mail.split('base64\r\n\r\n').at(-1)?.split('--')[0] ?? '', 'base64').toString();
  expect(file).toContain('Soins;Avoine;;Mixte;7,60;5;38,00\r\n');
  // Units are 9 + 7 + 3 + 6 + 9 = 34. Mint and rose have no price and add nothing to the value: 70
  // for oat, 30 for lime and 53 for fig make 153.
  expect(file).toContain('Total;;;;;34;153,00\r\n');
});

test('what a tablet writes late for a product that has moved reaches it, and leaves nothing behind', async () => {
  const { database } = server.backEnd;
  await database.write(defaultDatabase, products, {
    former: { name: 'Former', sort: 1 },
    now: {
      name: 'Now',
      children: { oat: { name: 'Avoine', sort: 4, stocks: { a: { quantity: 5, purchasePrice: 760 } } } },
    },
  });
  // Nothing is left of oat in this set, so the increment is stored as a bare -2, which is then
  // added to the 5 in the new place. The entry's deletion date equals that of the set and is
  // therefore dropped.
  await database.update(defaultDatabase, `${products}/former`, {
    deletedAt: 7,
    'children/oat/deletedAt': 7,
    'children/oat/price': 1800,
    'children/oat/stocks/a/quantity': { '.sv': { increment: -2 } },
  });
  await soon(() => expect(database.read(defaultDatabase, `${products}/former/children`)).toBeNull());
  expect(database.read(defaultDatabase, `${products}/now/children/oat`)).toEqual({
    name: 'Avoine',
    price: 1800,
    sort: 4,
    stocks: { a: { quantity: 3, purchasePrice: 760 } },
  });

  const services = `businesses/${salon}/services`;
  await database.write(defaultDatabase, services, {
    a: { name: 'A' },
    b: { children: { cut: { name: 'Cut', price: 1 } } },
  });
  // The price arrives without a name and is plainly a fragment. The name alone looks like a whole
  // entry, and is recognised only because it has fewer fields than the one in the other set.
  // Waiting in between makes each arrive by itself.
  for (const [field, value] of Object.entries({ price: 2, name: 'Short cut' })) {
    await database.write(defaultDatabase, `${services}/a/children/cut/${field}`, value);
    await soon(() => expect(database.read(defaultDatabase, `${services}/a/children`)).toBeNull());
  }
  expect(database.read(defaultDatabase, `${services}/b/children/cut`)).toEqual({ name: 'Short cut', price: 2 });
});

test('a product that is moved late keeps what others did to it meanwhile, and takes what the form changed', async () => {
  const { database } = server.backEnd;
  const stocks = (quantity: number) => ({ a: { quantity, purchasePrice: 760 } });
  const asKnown = { name: 'Avoine', price: 1500, description: 'Ancien', stocks: stocks(8) };
  const asItStands = { name: 'Avoine', price: 1800, description: 'Doux', deletedAt: 7, stocks: stocks(5) };
  const movedTo = (setId: string, entry: object): Writes => [
    [['business_products', salon, setId, 'children', 'oat'], entry],
    [['business_products', salon, 'care', 'children', 'oat'], null],
  ];
  // The description is the same as the tablet had loaded, yet it wins over the newer one because
  // the note lists it. The price isn't listed, so 1800 stays, and the sort counts even without
  // being listed.
  const late = movedTo('hair', { ...asKnown, name: 'Avoine douce', sort: 3, movedWith: 'name,description' });
  const expected = {
    name: 'Avoine douce',
    price: 1800,
    deletedAt: 7,
    description: 'Ancien',
    sort: 3,
    stocks: stocks(5),
  };
  // Where it was, where it is going, and where yet another tablet has put it.
  for (const holder of ['care', 'hair', 'hands']) {
    // For "hands" the tablet's own writes don't clear the holder, so the join has to add that
    // removal itself. The set hair2 must come through untouched, though its name begins like the
    // target's.
    await database.write(defaultDatabase, products, {
      [holder]: { children: { oat: asItStands } },
      hair2: { sort: 2 },
    });
    const joined = withMovesJoined(database, defaultDatabase, late);
    await database.update(
      defaultDatabase,
      '',
      Object.fromEntries(joined.map(([path, value]) => [path.join('/'), value])),
    );
    expect(database.read(defaultDatabase, products), holder).toEqual({
      hair: { children: { oat: expected } },
      hair2: { sort: 2 },
    });
  }
  // Without the note it is taken as it comes; of one that is gone, what the tablet knew comes back.
  const plain = movedTo('hair', asKnown);
  expect(withMovesJoined(database, defaultDatabase, plain)).toEqual(plain);
  await database.write(defaultDatabase, products, null);
  // An empty note still marks a move. The result equals the plain writes, so the note itself is
  // never stored.
  expect(withMovesJoined(database, defaultDatabase, movedTo('hair', { ...asKnown, movedWith: '' }))).toEqual(plain);
});

test('of two tablets that each change who does a service, neither undoes what the other did', async () => {
  const { database } = server.backEnd;
  const place = `businesses/${salon}`;
  // An update leaves the salon's name and time zone in place. The system of a set decides whether
  // its calendars count as people or as resources.
  await database.update(defaultDatabase, place, {
    calendars: {
      staff: { system: 'people', children: { lea: { name: 'Léa' }, tom: { name: 'Tom' }, zoe: { name: 'Zoé' } } },
      rooms: { system: 'resources', children: { cabin: { name: 'Cabine' } } },
    },
  });
  const two = (...from: string[]) => ({ xor: { qty: 2, from } });
  const one = (...from: string[]) => ({ xor: { qty: 1, from } });
  const all = one('lea', 'tom', 'zoe');
  // In the first case one tablet removed Tom and the other Léa, so only Zoé remains. In the second
  // the tablet left the quantity at 1, so the stored 2 stands, and so does the cabin; in the third
  // it raised the quantity to 2, which wins over the stored 1.
  const cases: [loaded: Formula | null, wanted: Formula | null, present: Formula | null, joined: Formula | null][] = [
    [all, one('lea', 'zoe'), one('tom', 'zoe'), 'zoe'],
    [all, one('lea', 'zoe'), { and: [two('lea', 'tom', 'zoe'), 'cabin'] }, { and: [two('lea', 'zoe'), 'cabin'] }],
    [all, two('lea', 'tom', 'zoe'), one('tom', 'zoe'), two('tom', 'zoe')],
    [null, 'lea', 'tom', one('tom', 'lea')],
    ['lea', null, 'lea', null],
  ];
  for (const [formulaWas, formula, present, joined] of cases) {
    const set = { children: { cut: { name: 'Cut', formula: present ?? undefined } } };
    await database.write(defaultDatabase, `${place}/services`, { hair: set });
    const changes = { formula, formulaWas };
    const written = updateService({ sets: { hair: set }, isPaidOnline: false }, { ...cut, changes });
    const late = Object.entries(written).map(
      ([path, value]) => [[...place.split('/'), ...path.split('/')], value] as const,
    );
    const writes = withSkillsJoined(database, defaultDatabase, late);
    // Just one write may remain: the earlier formula serves the comparison and must not reach the
    // database.
    expect(writes).toEqual([[['businesses', salon, 'services', 'hair', 'children', 'cut', 'formula'], joined]]);
  }
});
