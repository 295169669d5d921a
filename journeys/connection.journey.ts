/*
 * Checks what the application does when the server disappears, when two windows share a browser,
 * and when the browser is too old. The first test stops the salon and starts it again, and the
 * later ones rely on it running. They use contexts of their own in the same browser, so the clock
 * and the kept pages of the first tablet do not reach them.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { browserName } from './browsers';
import { openDatabase } from './database';
import { openSalon, openTablet, type Salon, type Tablet } from './salon';
import { BUSINESS, findCustomer, leave, openBusiness, signIn } from './steps';

let salon: Salon;
let tablet: Tablet;

beforeAll(async () => {
  salon = await openSalon();
  tablet = await openTablet('about:blank', { keepsApplication: true });
});
afterAll(async () => {
  await tablet?.close();
  await salon?.close();
});

test('work goes on without a connection, and what was written then arrives once, even when the page was closed', async () => {
  const { page } = tablet;
  // Must come before the page is loaded, so that the application's timers follow this clock and
  // minutes can be skipped.
  await page.clock.install();
  // A moment after the start, the browser fetches the screens that were not opened yet, and keeps the page last. When
  // the connection fails just then, it does so a minute later.
  await page.route('**/build.json', (route) => route.abort());
  // Listens before the page is opened, so that the message cannot be missed. It is awaited further
  // down, after the clock has moved on.
  const failure = page.waitForEvent('console', {
    predicate: (message) => message.text().includes('was not kept'),
    timeout: 0,
  });
  await page.goto(salon.address);
  await signIn(page, salon.demo);
  await openBusiness(page);
  const businessId = await page.evaluate(
    () => Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness,
  );

  await page.clock.fastForward('00:10');
  await failure;
  // From here on the file can be fetched, and the minute skipped next brings the second attempt.
  await page.unroute('**/build.json');
  await page.clock.fastForward('01:00');
  const isKept = () => page.evaluate(async () => Boolean(await caches.match('/')));
  // The server may only be killed once the page is in the cache, else there would be nothing to
  // work with.
  await expect.poll(isKept).toBe(true);
  await salon.stop('SIGKILL');
  // The application has to notice the loss before the clock moves on, since the notice appears
  // only some time later.
  await page.waitForFunction(() => !Reflect.get(window, 'brivaneReduxStore').getState().globalUI.connected);
  await page.clock.fastForward('03:00');
  await page.getByText('Connexion perdue').waitFor();
  await page.clock.fastForward('10:00');
  await page.getByText('En savoir plus').click();
  await page.getByText('Vérifiez que le Wi-Fi de la tablette est activé.').waitFor();
  await page.keyboard.press('Escape');

  await findCustomer(page);

  // Leaving a salon that has the register is noted in its journal.
  await page.evaluate(() =>
    Reflect.get(window, 'brivaneReduxStore').dispatch({ type: 'USER_REQUEST_CHANGED_BUSINESS', payload: {} }),
  );
  await page.getByRole('button', { name: BUSINESS }).waitFor();
  await leave(page);

  await salon.start();
  // A new page in the same context shares the storage of the closed one, and so can find what that
  // page could not send.
  const opened = await tablet.browser.contexts()[0]?.newPage();
  await opened?.goto(salon.address);
  await opened?.getByRole('button', { name: BUSINESS }).waitFor();
  const database = await openDatabase(salon);
  const codes = async () => {
    const journal: { code: number }[] = Object.values(
      (await database.read(`business_pos_technical_events/${businessId}`)) ?? {},
    );
    return journal.map(({ code }) => code).filter((code) => code === 40);
  };
  // The list must hold a single entry: one that was sent twice would give [40, 40].
  await expect.poll(codes).toEqual([40]);
  await database.close();
});

test('two windows of a browser never take the same place, in whose name both would number receipts', async () => {
  const context = await tablet.browser.newContext();
  const open = async () => {
    const page = await context.newPage();
    await page.goto(salon.address);
    const business = page.getByRole('button', { name: BUSINESS });
    const signInForm = page.getByLabel('Adresse e-mail');
    // The first window has to sign in, while a later one may find itself signed in already, as
    // both share a context. Whichever appears first decides.
    await business.or(signInForm).first().waitFor();
    if (await signInForm.isVisible()) await signIn(page, salon.demo);
    await openBusiness(page);
    return page;
  };
  const first = await open();
  /** A place is taken as long as the browser doesn't renew its database. */
  const placesTaken = () =>
    first.evaluate(async () => {
      const isTaken = ({ name = '', version = 0 }) =>
        new Promise<boolean>((resolve) => {
          // A database can only be opened with a higher version once its other connections are
          // closed. Success therefore means that the place is free, and a second without success
          // that a window holds it.
          const renewal = indexedDB.open(name, version + 1);
          renewal.onsuccess = () => {
            // Closed at once, so that the trial does not hold the place itself.
            renewal.result.close();
            resolve(false);
          };
          setTimeout(() => resolve(true), 1000);
        });
      const places = (await indexedDB.databases()).filter(({ name }) => name?.startsWith('brivane-window-'));
      return (await Promise.all(places.map(isTaken))).filter(Boolean).length;
    });
  await expect.poll(placesTaken).toBe(1);
  await first.waitForTimeout(300);
  // What the page does by itself after a while.
  if (browserName === 'chromium') {
    // A connection to which nothing refers any more could be closed by this, and its place would
    // look free to the second window. The command exists only in Chromium.
    await (await context.newCDPSession(first)).send('HeapProfiler.collectGarbage');
  }
  await open();
  // Had the second window taken the place of the first, there would still be only one.
  await expect.poll(placesTaken).toBe(2);
  await context.close();
});

test.each([
  ['the methods of lists', () => Reflect.deleteProperty(Array.prototype, 'toSorted')],
  [
    'the expressions',
    () => {
      // Stands in for a browser without lookbehind: building such an expression with "new RegExp"
      // throws, as it would there, and others are built as usual.
      window.RegExp = new Proxy(RegExp, {
        construct(type, [source, flags]) {
          if (String(source).includes('(?<=')) throw new SyntaxError('Invalid regular expression');
          return new type(source, flags);
        },
      });
    },
  ],
])('a browser that lacks %s which the application needs shows who has them', async (_, makeOlder) => {
  const context = await tablet.browser.newContext();
  // Runs before the scripts of the page, so the application meets the older browser from its first
  // line on.
  await context.addInitScript(makeOlder);
  const page = await context.newPage();
  await page.goto(salon.address);
  // The advice comes in French, German and Dutch, and the flag "s" lets the pattern run across
  // line breaks.
  await expect.poll(() => page.locator('body').innerText()).toMatch(/trop ancien.*zu alt.*te oud/s);
  await context.close();
});
