import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { version } from '../../package.json';
import type { Database } from '../database/database';
import { defaultDatabase } from '../database/names';

const noticePath = 'app_settings/new_app_update';

/** Tells open tablets that the server has a newer build of the application than the one that they run. */
export async function announceBuild(appDir: string, database: Database) {
  const text = await readFile(join(appDir, 'build.json'), 'utf8').catch(() => '{}');
  const { label }: { label?: string } = JSON.parse(text);
  if (!label || database.read(defaultDatabase, `${noticePath}/codePushLabel`) === label) return;
  await database.write(defaultDatabase, noticePath, {
    isCodePush: true,
    codePushLabel: label,
    target: version,
    showPopup: true,
  });
}
