import { randomBytes } from 'node:crypto';
import type { Database } from '../database/database';
import { serverDatabase } from '../database/names';
import { textIn } from '../salons';
import { isRecord } from './exchange';

const passesPath = 'passes';
const lifetime = 15 * 60_000;

const isOver = (pass: unknown, at = Date.now()) => !isRecord(pass) || !(Number(pass['until']) > at);

/** The secret end of an address that leads to something for some minutes, for whoever has it. */
export async function givePass(database: Database, about: Readonly<Record<string, string>>): Promise<string> {
  const code = randomBytes(24).toString('hex');
  const passes = database.read(serverDatabase, passesPath);
  const old = Object.entries(passes ?? {}).flatMap(([key, pass]) => (isOver(pass) ? [[key, null]] : []));
  const given = { ...about, until: Date.now() + lifetime };
  await database.update(serverDatabase, passesPath, { ...Object.fromEntries(old), [code]: given });
  return code;
}

/** The same for something that anybody may ask for. All get one pass, or a stranger could have any number of them kept. */
export async function giveSharedPass(database: Database, field: string, value: string): Promise<string> {
  const passes: Readonly<Record<string, unknown>> = Object(database.read(serverDatabase, passesPath));
  const soon = Date.now() + lifetime / 2;
  const held = Object.entries(passes).find(([, pass]) => textIn(pass, field) === value && !isOver(pass, soon));
  return held?.[0] ?? givePass(database, { [field]: value });
}

/** What an address stands for, while it lasts. */
export function readPass(database: Database, code: string): Readonly<Record<string, unknown>> | undefined {
  if (!/^[\da-f]{48}$/.test(code)) return undefined;
  const pass: unknown = database.read(serverDatabase, `${passesPath}/${code}`);
  return isRecord(pass) && !isOver(pass) ? pass : undefined;
}

export const endPass = (database: Database, code: string): Promise<void> =>
  database.write(serverDatabase, `${passesPath}/${code}`, null);
