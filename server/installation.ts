import type { BackEnd } from './backEnd';
import { buildDemoSalon } from './demo';
import { isRecord } from './http/exchange';
import { serverDatabase } from './names';
import type { Salon } from './settings';

export interface DemoSignIn {
  email: string;
  password: string;
}

const markPath = 'installation';

async function fill({ database, accounts, invitations }: BackEnd, salon: Salon) {
  console.log(salon === 'large' ? 'Preparing the large demo salon …' : 'Preparing the demo salon …');
  const demo = buildDemoSalon({ size: salon, now: new Date() });
  for (const [name, nodes] of Object.entries(demo.databases)) {
    for (const [path, value] of Object.entries(nodes)) await database.write(name, path, value);
  }
  for (const account of demo.accounts) {
    if (!accounts.findByEmail(account.email)) await accounts.create(account);
  }
  for (const invitation of demo.invitations) await invitations.invite(invitation);
  const { email = '', password = '' } = demo.accounts[0] ?? {};
  // Written last: a first start that was stopped half-way is done again.
  await database.write(serverDatabase, markPath, { salon, demo: { email, password } });
}

/** Fills an empty data folder with the demo salon, and tells how to sign in to it while its password is unchanged. */
export async function installDemo(backEnd: BackEnd, salon: Salon): Promise<DemoSignIn | undefined> {
  if (backEnd.database.read(serverDatabase, markPath) === null) await fill(backEnd, salon);
  const demo = backEnd.database.read(serverDatabase, `${markPath}/demo`);
  if (!isRecord(demo)) return undefined;
  const [email, password] = [String(demo['email']), String(demo['password'])];
  return (await backEnd.accounts.authenticate(email, password)) ? { email, password } : undefined;
}
