import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { constants } from 'node:fs';
import { copyFile, link, readdir, readFile, rm } from 'node:fs/promises';
import { type AddressInfo, connect, createServer } from 'node:net';
import { join } from 'node:path';
import { writeWhole } from './wholeFile';

const numberOf = (name: string) => Number(/^lock\.(\d+)$/.exec(name)?.[1] ?? 0);
const patience = 5000;

/** Whether the process that made a claim still runs: its door answers with the claim's name as long as it does. */
function isHeld(claim: string): Promise<boolean> {
  const [port, name] = claim.split(' ');
  return new Promise((resolve) => {
    const socket = connect(Number(port), '127.0.0.1').setEncoding('utf8');
    let said = '';
    socket.on('data', (text) => {
      said += text;
    });
    socket.on('end', () => resolve(said === name));
    // Another program that has the port by now refuses this, whatever it speaks.
    socket.write(`${name}\r\n\r\n`);
    socket.on('error', () => resolve(false));
    // Somebody is there and too busy to speak.
    socket.setTimeout(patience, () => {
      socket.destroy();
      resolve(true);
    });
  });
}

/** A claim is there whole from its first moment, and a number is claimed once. */
async function claim(draft: string, file: string): Promise<boolean> {
  try {
    // Some disks, such as those for cameras, know no links.
    await link(draft, file).catch((error) => {
      if (error.code === 'EEXIST') throw error;
      return copyFile(draft, file, constants.COPYFILE_EXCL);
    });
    return true;
  } catch (error) {
    if (error instanceof Error && 'code' in error && error.code === 'EEXIST') return false;
    throw error;
  }
}

/**
 * Keeps a folder for this process, or answers nothing when another one has it. Claims are files with numbers. The highest
 * one counts as long as its process runs, however that ends; it is never removed, only followed by the next.
 */
export async function lockFolder(folder: string): Promise<{ release(): void } | undefined> {
  const name = randomUUID();
  const door = createServer((socket) => {
    socket.on('error', () => undefined).once('data', () => socket.end(name));
  }).listen(0, '127.0.0.1');
  await once(door, 'listening');
  door.unref();
  const address: AddressInfo | string | null = door.address();
  const draft = join(folder, `lock.${name}`);
  const claims = async () => (await readdir(folder)).map(numberOf).sort((one, other) => other - one);
  try {
    await writeWhole(draft, `${typeof address === 'object' && address ? address.port : ''} ${name}`);
    for (;;) {
      const [highest = 0] = await claims();
      const former = highest > 0 ? await readFile(join(folder, `lock.${highest}`), 'utf8').catch(() => undefined) : '';
      // Gone since it was listed: there is a higher one by now.
      if (former === undefined) continue;
      if (former && (await isHeld(former))) {
        door.close();
        return undefined;
      }
      const own = highest + 1;
      if (!(await claim(draft, join(folder, `lock.${own}`)))) continue;
      const [last = 0, ...others] = await claims();
      // Somebody else found the folder free a moment earlier, and may have come and gone since.
      if (last !== own) await rm(join(folder, `lock.${own}`), { force: true });
      else {
        for (const other of others) if (other > 0) await rm(join(folder, `lock.${other}`), { force: true });
        return { release: () => door.close() };
      }
    }
  } catch (error) {
    door.close();
    throw error;
  } finally {
    await rm(draft, { force: true });
  }
}
