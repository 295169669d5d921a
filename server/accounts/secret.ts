import { createHmac, randomBytes } from 'node:crypto';
import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { SettingError } from '../settings';
import { writeWhole } from '../wholeFile';

/** Derives one key for each purpose from the secret of this installation. */
export type KeyFor = (purpose: string) => Buffer;

/** The secret is made at the first start and stays in the data folder. */
export async function openSecret(dataDir: string): Promise<KeyFor> {
  const file = join(dataDir, 'secret');
  if (!existsSync(file)) await writeWhole(file, randomBytes(32).toString('hex'));
  const secret = Buffer.from((await readFile(file, 'utf8')).trim(), 'hex');
  if (secret.length !== 32) {
    throw new SettingError(`${file} is damaged. Put it back from a copy, or delete it: then everybody signs in again.`);
  }
  return (purpose) => createHmac('sha256', secret).update(purpose).digest();
}
