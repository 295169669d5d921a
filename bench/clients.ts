import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { initializeApp } from 'firebase/app';
import { connectAuthEmulator, initializeAuth, inMemoryPersistence, signInWithEmailAndPassword } from 'firebase/auth';
import { get, getDatabase, ref } from 'firebase/database';
import type { Salon } from '../journeys/salon';
import type { Measured } from './measured';

/** Somebody who works in the first salon, with a connection of his own. */
export async function signIn({ address, demo }: Salon, name: string) {
  const app = initializeApp({ apiKey: 'bench', projectId: 'bench' }, name);
  const auth = initializeAuth(app, { persistence: inMemoryPersistence });
  connectAuthEmulator(auth, address, { disableWarnings: true });
  const { user } = await signInWithEmailAndPassword(auth, demo.email, demo.password);
  const database = getDatabase(app, `${address}/?ns=brivane`);
  const [salon = ''] = Object.keys((await get(ref(database, `pros_acls/${user.uid}/businesses`))).val());
  return { app, database, salon, token: await user.getIdToken() };
}

export type Client = Awaited<ReturnType<typeof signIn>>;

/**
 * Memory that the process has for itself, in MB. Pages of the data file that the system keeps at hand don't count, where it
 * tells them apart: it takes them back when it needs room.
 */
export function memoryOf(salon: Salon): number {
  const processId = salon.processId();
  const status = `/proc/${processId}/status`;
  const own = existsSync(status) ? /RssAnon:\s+(\d+)/.exec(readFileSync(status, 'utf8'))?.[1] : undefined;
  return Number(own ?? execFileSync('ps', ['-o', 'rss=', '-p', String(processId)])) / 1000;
}

/** The memory of the back end at this moment, or the most that it had taken. */
export const memoryTaken = (name: string, value: number): Measured => ({
  ...{ name, value, unit: 'MB', limit: 400, better: 'less' },
});
