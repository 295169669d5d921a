import { once } from 'node:events';
import { connect, type Socket } from 'node:net';
import { deleteApp } from 'firebase/app';
import { forceWebSockets, ref, set } from 'firebase/database';
import { openSalon, type Salon } from '../journeys/salon';
import { type Client, memoryOf, memoryTaken, signIn } from './clients';
import type { Measured } from './measured';

const strangers = 600;
const announced = 5 * 1024 * 1024;
const almostAll = Buffer.alloc(announced - 1, 'x');

/** Sends all of a request but its last letter. */
async function beginRequest({ port }: Salon): Promise<Socket> {
  const socket = connect(port, '127.0.0.1');
  // The server may end it at any moment.
  socket.on('error', () => undefined).resume();
  const head = `POST /remote-control/pingRemoteControl HTTP/1.1\r\nHost: 127.0.0.1:${port}\r\nContent-Length: ${announced}`;
  socket.write(`${head}\r\n\r\n`);
  const sent = new Promise((resolve) => socket.write(almostAll, resolve));
  await Promise.race([sent, once(socket, 'close')]);
  return socket;
}

async function longestWrite({ database, salon }: Client, isOver: () => boolean): Promise<number> {
  let longest = 0;
  for (let turn = 0; !isOver(); turn++) {
    const start = performance.now();
    await set(ref(database, `business_goods_tags/${salon}/bench`), { name: `Tag ${turn}` });
    longest = Math.max(longest, performance.now() - start);
  }
  return longest;
}

export async function benchStrangers(): Promise<Measured[]> {
  forceWebSockets();
  const salon = await openSalon();
  const memory: number[] = [];
  const watch = setInterval(() => memory.push(memoryOf(salon)), 50);
  const sockets: Socket[] = [];
  try {
    const client = await signIn(salon, 'bench');
    const writing = longestWrite(client, () => sockets.length === strangers);
    while (sockets.length < strangers) sockets.push(await beginRequest(salon));
    const value = await writing;
    await deleteApp(client.app);
    return [
      memoryTaken(`memory of the back end while ${strangers} requests never end`, Math.max(...memory)),
      { name: 'longest write of a tablet meanwhile', value, unit: 'ms', limit: 500, better: 'less' },
    ];
  } finally {
    clearInterval(watch);
    for (const socket of sockets) socket.destroy();
    await salon.close();
  }
}
