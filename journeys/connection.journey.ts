import { initializeApp } from 'firebase/app';
import { connectAuthEmulator, initializeAuth, inMemoryPersistence, signInWithEmailAndPassword } from 'firebase/auth';
import { get, getDatabase, ref } from 'firebase/database';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSalon, openTablet, type Salon, type Tablet } from './salon';
import { BUSINESS, findCustomer, openBusiness, signIn } from './steps';

let salon: Salon;
let tablet: Tablet;

beforeAll(async () => {
  salon = await openSalon();
  tablet = await openTablet('about:blank');
});
afterAll(async () => {
  await tablet?.close();
  await salon?.close();
});

/** What the register's journal holds on the server, read by another program. */
async function openJournal(businessId: string | null) {
  const app = initializeApp({ apiKey: 'embedded', projectId: 'brivane' });
  const auth = initializeAuth(app, { persistence: inMemoryPersistence });
  connectAuthEmulator(auth, salon.address, { disableWarnings: true });
  await signInWithEmailAndPassword(auth, salon.demo.email, salon.demo.password);
  const events = ref(getDatabase(app, `${salon.address}?ns=brivane`), `business_pos_technical_events/${businessId}`);
  return async () => Object.values((await get(events)).val() ?? {});
}

test('work goes on without a connection, and what was written then arrives once, even when the page was closed', async () => {
  const { page } = tablet;
  await page.clock.install();
  // A moment after the start, the browser fetches the screens that were not opened yet, and keeps the page last. When
  // the connection fails just then, it does so a minute later.
  await page.route('**/build.json', (route) => route.abort());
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
  await page.unroute('**/build.json');
  await page.clock.fastForward('01:00');
  const isKept = () => page.evaluate(async () => Boolean(await caches.match('/')));
  await expect.poll(isKept, { timeout: 30_000 }).toBe(true);
  await salon.stop('SIGKILL');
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
  // Nobody closes the page in the same moment.
  await page.waitForTimeout(300);
  await page.close();

  await salon.start();
  const opened = await tablet.browser.contexts()[0]?.newPage();
  await opened?.goto(salon.address);
  await opened?.getByRole('button', { name: BUSINESS }).waitFor();
  await expect.poll(await openJournal(businessId), { timeout: 15_000 }).toHaveLength(1);
});

test('two windows of a browser never take the same place, where one would write over what the other keeps', async () => {
  const context = await tablet.browser.newContext();
  const open = async () => {
    const page = await context.newPage();
    await page.goto(salon.address);
    return page;
  };
  const first = await open();
  const places = () =>
    first.evaluate(async () => {
      const names = (await indexedDB.databases()).map(({ name = '' }) => name);
      return names.filter((name) => name.startsWith('brivane-window-')).sort();
    });
  await expect.poll(places).toEqual(['brivane-window-0']);
  await first.waitForTimeout(300);
  // What the page does by itself after a while.
  await (await context.newCDPSession(first)).send('HeapProfiler.collectGarbage');
  await open();
  await expect.poll(places, { timeout: 5000 }).toEqual(['brivane-window-0', 'brivane-window-1']);
  await context.close();
});
