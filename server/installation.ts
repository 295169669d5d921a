import type { BackEnd } from './backEnd';
import type { Database } from './database/database';
import { serverDatabase } from './database/names';
import { buildDemoSalon, type Demo } from './demo';
import { areMadeLater } from './demo/records';
import { isRecord } from './http/exchange';
import type { Salon } from './settings';

export interface DemoSignIn {
  email: string;
  password: string;
}

const markPath = 'installation';

/** So many places wait for the disk together: each alone would take a moment. */
const together = 16;

export async function writeDemo(database: Database, { databases }: Pick<Demo, 'databases'>) {
  const writes: Promise<void>[] = [];
  for (const [name, nodes] of Object.entries(databases)) {
    for (const [path, value] of Object.entries(nodes)) {
      const places = areMadeLater(value) ? value() : [['', value] as const];
      for (const [key, child] of places) {
        writes.push(database.write(name, key ? `${path}/${key}` : path, child));
        if (writes.length === together) await Promise.all(writes.splice(0));
      }
    }
  }
  await Promise.all(writes);
}

/** Fills an empty back end with the demo salon. */
export async function installDemo({ database, accounts, invitations }: BackEnd, salon: Salon) {
  console.log(salon === 'large' ? 'Preparing the large demo salon …' : 'Preparing the demo salon …');
  const demo = buildDemoSalon({ size: salon, now: new Date() });
  await writeDemo(database, demo);
  for (const account of demo.accounts) await accounts.create(account);
  const { uid = '', email = '', password = '' } = demo.accounts[0] ?? {};
  // Whoever can read how to sign in to the demo can also read who is invited.
  for (const invitation of demo.invitations) await invitations.invite({ ...invitation, inviter: uid });
  await database.write(serverDatabase, markPath, { salon, demo: { email, password } });
}

/** Whether a first start has filled this back end. */
export const isInstalled = ({ database }: BackEnd) => database.read(serverDatabase, markPath) !== null;

/** How to sign in to the demo salon, while its password is unchanged. */
export async function demoSignIn({ database, accounts }: BackEnd): Promise<DemoSignIn | undefined> {
  const demo = database.read(serverDatabase, `${markPath}/demo`);
  if (!isRecord(demo)) return undefined;
  const [email, password] = [String(demo['email']), String(demo['password'])];
  return (await accounts.authenticate(email, password)) ? { email, password } : undefined;
}
