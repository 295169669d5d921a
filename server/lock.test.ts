/*
 * Tries lockFolder on a real temporary folder, new for each test and removed afterwards: first
 * with rivals that start together, then with a claim whose process is gone.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { lockFolder } from './lock';

let folder: string;

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'lock-'));
});
afterEach(() => rm(folder, { recursive: true }));

test('of many that start at the same moment one gets the folder, and the next one when it has ended', async () => {
  // Later rounds find the claim file of the round before, which must not count once its lock is
  // released.
  for (let round = 0; round < 20; round++) {
    const locks = await Promise.all(Array.from({ length: 8 }, () => lockFolder(folder)));
    const held = locks.filter((lock) => lock !== undefined);
    expect(held).toHaveLength(1);
    expect(await lockFolder(folder)).toBeUndefined();
    held[0]?.release();
  }
});

test('the claim of a process that was killed holds nobody up, also when another program has its port', async () => {
  const other = createServer().listen(0, '127.0.0.1');
  await new Promise((resolve) => other.once('listening', resolve));
  const { port } = other.address() as AddressInfo;
  // The other program answers in HTTP, not with the name "killed", so claim 4 counts as ended.
  await writeFile(join(folder, 'lock.4'), `${port} killed`);
  const lock = await lockFolder(folder);
  expect(lock).toBeDefined();
  lock?.release();
  other.close();
});
