import { deleteApp, initializeApp } from 'firebase/app';
import { connectAuthEmulator, initializeAuth, inMemoryPersistence, signInWithEmailAndPassword } from 'firebase/auth';
import { forceWebSockets, get, getDatabase, onValue, orderByChild, query, ref, set, startAt } from 'firebase/database';
import { DateTime } from 'luxon';
import { openSalon } from '../journeys/salon';
import type { Measured } from './measured';

/** The worked time of a year, and how long somebody who writes meanwhile waits. */
export async function benchWorkedTime(): Promise<Measured[]> {
  forceWebSockets();
  const salon = await openSalon({ salon: 'large' });
  const app = initializeApp({ apiKey: 'bench', projectId: 'bench' }, 'staff');
  try {
    const auth = initializeAuth(app, { persistence: inMemoryPersistence });
    connectAuthEmulator(auth, salon.address, { disableWarnings: true });
    const { user } = await signInWithEmailAndPassword(auth, salon.demo.email, salon.demo.password);
    const database = getDatabase(app, `${salon.address}/?ns=brivane`);
    const [businessId = ''] = Object.keys((await get(ref(database, `pros_acls/${user.uid}/businesses`))).val());
    const token = await user.getIdToken();

    const now = DateTime.now().setZone('Europe/Paris');
    // Every open tablet follows the clocks of the last days.
    const clocks = ref(
      getDatabase(app, `${salon.address}/?ns=brivane-timeclock`),
      `timeclocks_businesses/${businessId}`,
    );
    const lastDays = query(clocks, orderByChild('start'), startAt(now.minus({ weeks: 1 }).toMillis()));
    await new Promise((resolve, reject) => onValue(lastDays, resolve, reject));

    const period = { gte: now.minus({ years: 1 }).startOf('day').toMillis(), lte: now.toMillis(), interval: 'byYear' };
    const start = performance.now();
    let isReady = false;
    const asked = fetch(`${salon.address}/functions/timeclocksGetWorkedTimeReporting`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
      body: JSON.stringify({ businessId, period }),
    }).then(async (response) => {
      const report = await response.json();
      isReady = true;
      return { people: Object.keys(Object(Object.values(report)[0])).length, milliseconds: performance.now() - start };
    });
    let slowest = 0;
    for (let turn = 0; !isReady; turn += 1) {
      const begun = performance.now();
      await set(ref(database, `business_customers/${businessId}/bench/comment`), `Note ${turn}`);
      slowest = Math.max(slowest, performance.now() - begun);
    }
    const { people, milliseconds } = await asked;
    return [
      {
        name: `worked time of a year, of ${people} people`,
        value: milliseconds,
        unit: 'ms',
        limit: 2000,
        better: 'less',
      },
      { name: 'the slowest write meanwhile', value: slowest, unit: 'ms', limit: 100, better: 'less' },
    ];
  } finally {
    await deleteApp(app);
    await salon.close();
  }
}
