import { createHmac, randomBytes } from 'node:crypto';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

/** Derives one key for each purpose from the secret of this installation. */
export type KeyFor = (purpose: string) => Buffer;

/** The secret is made at the first start and stays in the data folder. */
export async function openSecret(dataDir: string): Promise<KeyFor> {
  const file = join(dataDir, 'secret');
  await writeFile(file, randomBytes(32).toString('hex'), { flag: 'wx', mode: 0o600, flush: true }).catch(
    (error: NodeJS.ErrnoException) => {
      if (error.code !== 'EEXIST') throw error;
    },
  );
  const secret = Buffer.from((await readFile(file, 'utf8')).trim(), 'hex');
  if (secret.length !== 32)
    throw new Error(`${file} is damaged. Put it back from a copy, or delete it: all sign in again.`);
  return (purpose) => createHmac('sha256', secret).update(purpose).digest();
}
