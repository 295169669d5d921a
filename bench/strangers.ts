import { once } from 'node:events';
import { readdirSync, statSync } from 'node:fs';
import { connect, type Socket } from 'node:net';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { deleteApp } from 'firebase/app';
import { forceWebSockets, ref, set } from 'firebase/database';
import { WebSocket } from 'ws';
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

interface Strangers {
  /** What they do, for the table. */
  name: string;
  mostMemory: number;
  /** Resolves when they have done it. What they have opened ends with the measurement. */
  come(salon: Salon, ends: (() => void)[]): Promise<unknown>;
}

/** They take little memory, and keep no tablet waiting. */
async function measure({ name, mostMemory, come }: Strangers): Promise<Measured[]> {
  forceWebSockets();
  const salon = await openSalon();
  const memory: number[] = [];
  const watch = setInterval(() => memory.push(memoryOf(salon)), 50);
  const ends: (() => void)[] = [];
  try {
    const client = await signIn(salon, name);
    let isOver = false;
    const writing = longestWrite(client, () => isOver);
    await come(salon, ends);
    isOver = true;
    const value = await writing;
    await deleteApp(client.app);
    return [
      { ...memoryTaken(`memory of the back end while ${name}`, Math.max(...memory)), limit: mostMemory },
      { name: `longest write of a tablet while ${name}`, value, unit: 'ms', limit: 500, better: 'less' },
    ];
  } finally {
    clearInterval(watch);
    for (const end of ends) end();
    await salon.close();
  }
}

export const benchUnfinished = () =>
  measure({
    name: `${strangers} requests never end`,
    mostMemory: 400,
    async come(salon, ends) {
      while (ends.length < strangers) {
        const socket = await beginRequest(salon);
        ends.push(() => socket.destroy());
      }
    },
  });

export const benchUnread = () =>
  measure({
    name: 'strangers read no answers',
    mostMemory: 300,
    async come({ port }, ends) {
      const folder = 'dist/app/assets';
      const sizeOf = (file: string) => statSync(join(folder, file)).size;
      const [largest] = readdirSync(folder).toSorted((one, other) => sizeOf(other) - sizeOf(one));
      for (let count = 0; count < 1000; count++) {
        const socket = connect(port, '127.0.0.1').pause();
        socket.on('error', () => undefined);
        socket.write(`GET /assets/${largest} HTTP/1.1\r\nHost: 127.0.0.1:${port}\r\n\r\n`.repeat(1000));
        ends.push(() => socket.destroy());
        // The tablet lives in this process, too.
        if (count % 20 === 0) await setTimeout(1);
      }
      for (let count = 0; count < 5; count++) {
        const client = new WebSocket(`ws://127.0.0.1:${port}/.ws?v=5&ns=brivane`);
        client.on('error', () => undefined);
        await once(client, 'open');
        client.pause();
        for (let turn = 0; turn < 100_000; turn++) {
          client.send('{"t":"d","d":{"r":1,"a":"g","b":{"p":"/app_settings"}}}');
          if (turn % 200 === 0) await setTimeout(1);
        }
        ends.push(() => client.terminate());
      }
      await setTimeout(3000);
    },
  });
