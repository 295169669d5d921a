import { truncate } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openSalon } from './salon';

test('a data file that was cut off is named at the start, and not a reason to die without a word', async () => {
  const salon = await openSalon();
  await salon.stop();
  await truncate(join(salon.dataDir, 'tree', 'data.mdb'), 40_000);
  await expect(salon.start()).rejects.toThrow(/ended with 2:[\s\S]*cannot be used: it cannot be read to its end/);
  await salon.close();
});
