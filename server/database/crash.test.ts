/*
 * Kills a writing child process in the middle of its work, then opens the folder it left and
 * checks what survived. The child prints a number only after that update's promise has resolved,
 * so its output lists what must be on disk. Each update writes one key on both sides, so half an
 * update shows as a difference.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { expect, it } from 'vitest';
import { openDatabase } from './database';

// Writes pairs that belong together, from several sides at once, and says each number when its write is acknowledged.
const writer = `
  import { createServer } from 'vite';
  const loader = await createServer({
    configFile: false, appType: 'custom', logLevel: 'error', optimizeDeps: { noDiscovery: true },
    server: { middlewareMode: true, ws: false, hmr: false, watch: null },
  });
  const { openDatabase } = await loader.ssrLoadModule('/server/database/database.ts');
  const database = await openDatabase(process.argv[1]);
  let next = 0;
  await Promise.all(Array.from({ length: 10 }, async () => {
    for (;;) {
      const number = next++;
      const key = 'k' + number;
      const many = Object.fromEntries(Array.from({ length: number % 40 ? 1 : 2000 }, (_, part) => ['p' + part, 'x'.repeat(50)]));
      await database.update('salon', '', { ['left/' + key]: { number }, ['right/' + key]: { number, many } });
      process.stdout.write(number + '\\n');
    }
  }));
`;

it('everything acknowledged survives a kill, and no update is there by half', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'database-'));
  for (const wanted of [50, 400, 1500]) {
    // Numbers start at 0 again in each round, so keys left from the round before would hide lost
    // writes.
    rmSync(folder, { recursive: true });
    const child = spawn(process.execPath, ['--input-type=module', '--eval', writer, folder], {
      stdio: ['ignore', 'pipe', 'inherit'],
    });
    const acknowledged: string[] = [];
    // Reading goes on after the kill until the pipe ends, so lines already sent still count and
    // there may be more than wanted.
    for await (const line of createInterface({ input: child.stdout })) {
      acknowledged.push(line);
      if (acknowledged.length === wanted) child.kill('SIGKILL');
    }
    // An exit that has already happened is not announced again, and waiting for it would hang.
    if (child.signalCode === null) await once(child, 'exit');
    expect(acknowledged.length).toBeGreaterThanOrEqual(wanted);
    const database = await openDatabase(folder);
    const keysOf = (side: string) => Object.keys(database.read('salon', side) ?? {}).sort();
    const left = keysOf('left');
    expect(keysOf('right')).toEqual(left);
    const large = left.filter((key) => Number(key.slice(1)) % 40 === 0);
    const parts = large.map((key) => Object.keys(database.read('salon', `right/${key}/many`) ?? {}).length);
    // This also fails if no large record was kept, since the set is then empty.
    expect(new Set(parts)).toEqual(new Set([2000]));
    const kept = new Set(left);
    // Checked in one direction only: a write can reach the disk before its number is printed.
    expect(acknowledged.filter((number) => !kept.has(`k${number}`))).toEqual([]);
    await database.close();
  }
  rmSync(folder, { recursive: true });
});
