import { deleteApp } from 'firebase/app';
import { forceWebSockets, get, limitToFirst, orderByKey, query, ref, set } from 'firebase/database';
import { build } from 'vite';
import { openSalon, openTablet, type Salon } from '../journeys/salon';
import { type Client, memoryOf, memoryTaken, signIn } from './clients';
import { type Measured, median } from './measured';

const pages = 5;
const writers = 10;
const secondsOfWriting = 3;

// Runs in a browser, as on a tablet. The connection is there already when the time starts.
const listener = `
  import { initializeApp } from 'firebase/app';
  import { connectDatabaseEmulator, forceWebSockets, get, getDatabase, onValue, ref } from 'firebase/database';
  globalThis.listen = async ({ address, port, mockUserToken, salon }) => {
    forceWebSockets();
    const database = getDatabase(initializeApp({ projectId: 'bench' }), address + '/?ns=brivane');
    connectDatabaseEmulator(database, '127.0.0.1', port, { mockUserToken });
    await get(ref(database, 'businesses/' + salon + '/name'));
    const start = performance.now();
    const customers = await new Promise((resolve, reject) =>
      onValue(ref(database, 'business_customers/' + salon), (found) => resolve(found.size), reject));
    return { customers, milliseconds: performance.now() - start };
  };
`;

async function bundle(code: string): Promise<string> {
  const name = 'virtual:listener';
  const built = await build({
    configFile: false,
    logLevel: 'error',
    plugins: [
      { name, resolveId: (id) => (id === name ? id : undefined), load: (id) => (id === name ? code : undefined) },
    ],
    build: { write: false, rolldownOptions: { input: name } },
  });
  const [result] = [built].flat();
  const [chunk] = result && 'output' in result ? result.output : [];
  if (!chunk) throw new Error('The listener could not be built.');
  return chunk.code;
}

async function firstListen({ address, port }: Salon, { token: mockUserToken, salon }: Client): Promise<Measured> {
  const code = await bundle(listener);
  const times: number[] = [];
  let size = 0;
  while (times.length < pages) {
    // A page of the server that runs nothing by itself.
    const { page, close } = await openTablet(`${address}/settings.json`);
    await page.addScriptTag({ content: code, type: 'module' });
    await page.waitForFunction('globalThis.listen');
    const order = JSON.stringify({ address, port, mockUserToken, salon });
    const { customers, milliseconds } = await page.evaluate<{ customers: number; milliseconds: number }>(
      `listen(${order})`,
    );
    size = customers;
    times.push(milliseconds);
    await close();
  }
  return {
    name: `first listen on ${size.toLocaleString('en')} customers`,
    value: median(times),
    unit: 'ms',
    limit: 500,
    better: 'less',
  };
}

async function singleWrites(clients: readonly Client[]): Promise<Measured> {
  let written = 0;
  const end = performance.now() + secondsOfWriting * 1000;
  await Promise.all(
    clients.map(async ({ database, salon }, index) => {
      const customers = ref(database, `business_customers/${salon}`);
      const keys = Object.keys((await get(query(customers, orderByKey(), limitToFirst(100)))).val());
      for (let turn = index * writers; performance.now() < end; turn++) {
        await set(ref(database, `business_customers/${salon}/${keys[turn % keys.length]}/comment`), `Note ${turn}`);
        written++;
      }
    }),
  );
  return {
    name: `acknowledged single writes from ${clients.length} clients`,
    value: written / secondsOfWriting,
    unit: 'a second',
    limit: 1000,
    better: 'more',
  };
}

export async function benchDatabase(): Promise<Measured[]> {
  forceWebSockets();
  const salon = await openSalon({ salon: 'large' });
  const memory: number[] = [];
  const watch = setInterval(() => memory.push(memoryOf(salon)), 200);
  try {
    const clients = await Promise.all(Array.from({ length: writers }, (_, index) => signIn(salon, `bench-${index}`)));
    const [first] = clients;
    if (!first) throw new Error('Nobody has signed in.');
    const measured = [await firstListen(salon, first), await singleWrites(clients)];
    await Promise.all(clients.map(({ app }) => deleteApp(app)));
    return [...measured, memoryTaken('memory of the back end with the large salon', Math.max(...memory))];
  } finally {
    clearInterval(watch);
    await salon.close();
  }
}
