import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Salon } from './salon';

/** What a salon's server has sent, the oldest first. A message that is still being written has a hidden name. */
export async function sentMessages({ dataDir }: Pick<Salon, 'dataDir'>, kind = ''): Promise<string[]> {
  const outbox = join(dataDir, 'outbox');
  const names = (await readdir(outbox).catch(() => [])).filter((name) => !name.startsWith('.') && name.includes(kind));
  return Promise.all(names.sort().map((name) => readFile(join(outbox, name), 'utf8')));
}
