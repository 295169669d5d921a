/*
 * Signs in to the salon's emulated Firebase services with the ordinary client library and returns
 * functions that work as that user. The sign-in has to be finished first, as the database and the
 * server functions are then used under its token. Whoever opens this must also close it.
 */
import { randomUUID } from 'node:crypto';
import { deleteApp, initializeApp } from 'firebase/app';
import { connectAuthEmulator, initializeAuth, inMemoryPersistence, signInWithEmailAndPassword } from 'firebase/auth';
import { forceWebSockets, get, getDatabase, goOffline, ref, update } from 'firebase/database';
import type { Salon } from './salon';

forceWebSockets();

/** The salon's data as another program reads and writes it, signed in as the demo professional. */
export async function openDatabase({ address, demo }: Pick<Salon, 'address' | 'demo'>) {
  // A fresh name gives each call an app of its own, so closing one leaves the others connected.
  const app = initializeApp({ apiKey: 'embedded', projectId: 'brivane' }, randomUUID());
  const auth = initializeAuth(app, { persistence: inMemoryPersistence });
  connectAuthEmulator(auth, address, { disableWarnings: true });
  await signInWithEmailAndPassword(auth, demo.email, demo.password);
  const database = getDatabase(app, `${address}?ns=brivane`);
  return {
    read: async (path: string) => (await get(ref(database, path))).val(),
    // The keys are paths from the root, and all of them are written together or not at all.
    update: (values: Readonly<Record<string, unknown>>) => update(ref(database), values),
    /** Calls a server function. */
    async call(name: string, request: object) {
      const { env } = await (await fetch(`${address}/settings.json`)).json();
      const headers = { Authorization: `Bearer ${await auth.currentUser?.getIdToken()}` };
      // An endpoint given as a mere path is completed with the salon's address.
      const answer = await fetch(new URL(`${env.lambdasEndpoint}${name}`, address), {
        ...{ method: 'POST', headers, body: JSON.stringify(request) },
      });
      return answer.json();
    },
    close: async () => {
      goOffline(database);
      await deleteApp(app);
    },
  };
}
