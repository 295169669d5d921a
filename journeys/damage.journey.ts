/*
 * Damages a salon's data file in two ways, by overwriting a page and by cutting off the end, and
 * expects each start to fail with the same message. The salon is stopped before its file is
 * touched.
 */
import { open, truncate } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openSalon } from './salon';

const PAGE = 4096;

test('data that was cut off or destroyed in one place is named at the start, and never a smaller salon', async () => {
  const salon = await openSalon();
  await salon.stop();
  const data = join(salon.dataDir, 'tree', 'data.mdb');
  const unreadable = /ended with 2:[\s\S]*cannot be used: it cannot be read to its end/;
  const file = await open(data, 'r+');
  // Rounded down to where a page begins, so that exactly one page is destroyed: of 100 pages it is
  // the one at byte 204,800.
  const middle = Math.floor((await file.stat()).size / PAGE / 2) * PAGE;
  await file.write(Buffer.alloc(PAGE, 0xff), 0, PAGE, middle);
  await file.close();
  await expect(salon.start()).rejects.toThrow(unreadable);
  await truncate(data, 40_000);
  await expect(salon.start()).rejects.toThrow(unreadable);
  await salon.close();
});
