import { execFileSync } from 'node:child_process';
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

/** Follows how much memory the back end takes, until it is asked for the most. */
export function watchMemory(salon: Salon, name: string): { most(): Measured; stop(): void } {
  const memory: number[] = [];
  const watch = setInterval(() => {
    memory.push(Number(execFileSync('ps', ['-o', 'rss=', '-p', String(salon.processId())])) / 1000);
  }, 200);
  return {
    most: () => ({ name, value: Math.max(...memory), unit: 'MB', limit: 400, better: 'less' }),
    stop: () => clearInterval(watch),
  };
}
