/*
 * Counts how many writes ten clients get acknowledged in three seconds, while the memory of the
 * back end is sampled beside it. The result is a rate over all clients together and the highest
 * sample.
 */
import { deleteApp } from 'firebase/app';
import { forceWebSockets, get, limitToFirst, orderByKey, query, ref, set } from 'firebase/database';
import { openSalon } from '../journeys/salon';
import { type Client, memoryOf, memoryTaken, signIn } from './clients';
import type { Measured } from './measured';

const writers = 10;
const secondsOfWriting = 3;

async function singleWrites(clients: readonly Client[]): Promise<Measured> {
  let written = 0;
  const end = performance.now() + secondsOfWriting * 1000;
  await Promise.all(
    clients.map(async ({ database, salon }, index) => {
      const customers = ref(database, `business_customers/${salon}`);
      const keys = Object.keys((await get(query(customers, orderByKey(), limitToFirst(100)))).val());
      // Clients start ten customers apart, client 3 at key 30, so they seldom meet on one record;
      // the remainder wraps round after the last key.
      for (let turn = index * writers; performance.now() < end; turn++) {
        // Each client has one write under way at a time, so the rate depends on how soon the
        // server acknowledges.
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
    const written = await singleWrites(clients);
    await Promise.all(clients.map(({ app }) => deleteApp(app)));
    return [written, memoryTaken('memory of the back end with the large salon', Math.max(...memory))];
  } finally {
    // Stopped before the salon closes, since each sample needs the running process.
    clearInterval(watch);
    await salon.close();
  }
}
