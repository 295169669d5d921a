/*
 * Opens a salon, stops it before its files are copied to a temporary directory, and leaves that
 * directory's path in an environment variable. The returned function deletes the copy.
 */
import { cp, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { draftOfToday, openSalon } from './salon';

/** Makes one demo salon, of which each journey gets a copy. */
export default async function layDraft() {
  const salon = await openSalon();
  await salon.stop();
  const draft = await mkdtemp(join(tmpdir(), 'brivane-draft-'));
  for (const part of ['tree', 'secret']) await cp(join(salon.dataDir, part), join(draft, part), { recursive: true });
  await salon.close();
  process.env[draftOfToday()] = draft;
  return () => rm(draft, { recursive: true, force: true });
}
