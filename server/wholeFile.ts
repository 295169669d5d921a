import { rename, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';

/** Writes a file that is there whole or not at all, wherever the machine stops. It is nobody else's to read. */
export async function writeWhole(file: string, text: string) {
  const draft = join(dirname(file), `.${basename(file)}.new`);
  await writeFile(draft, text, { mode: 0o600, flush: true });
  await rename(draft, file);
}
