/*
 * Runs the real request handler over a temporary folder and loads it with raw connections that
 * send many requests at once. A plain client beside them shows that ordinary callers are still
 * served. Server, port and folder are shared by both tests and removed at the end.
 */
import { once } from 'node:events';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { Agent, createServer, get, type Server } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { megabyte } from './exchange';
import { createOrigins } from './origin';
import { serveEndpoints } from './serve';
import { staticFiles } from './staticFiles';

let folder: string;
let server: Server;
let port: number;

beforeAll(async () => {
  folder = mkdtempSync(join(tmpdir(), 'brivane-files-'));
  writeFileSync(join(folder, 'film.wasm'), Buffer.alloc(megabyte));
  writeFileSync(join(folder, 'note.txt'), 'Bonjour');
  // Port 0 lets the system choose a free one. The handler is attached only afterwards, because its
  // origins need the final port.
  server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  port = (server.address() as AddressInfo).port;
  const notFound = (_: unknown, response: { end(): void }) => response.end();
  server.on('request', serveEndpoints([staticFiles(folder)], createOrigins(`http://127.0.0.1:${port}`), notFound));
});
afterAll(() => {
  server.closeAllConnections();
  server.close();
  rmSync(folder, { recursive: true });
});

async function read(agent?: Agent): Promise<string> {
  const request = get({ host: '127.0.0.1', port, path: '/note.txt', ...(agent && { agent }) });
  const [response] = await once(request, 'response');
  let text = '';
  for await (const part of response) text += part;
  return text;
}

/** Asks for a file again and again, and reads nothing. */
function ask(path: string, times: number) {
  const socket = connect(port, '127.0.0.1');
  // An error event without a listener would be thrown and end the test run; being cut off may
  // cause one.
  socket.on('error', () => undefined);
  socket.write(`GET ${path} HTTP/1.1\r\nHost: 127.0.0.1:${port}\r\n\r\n`.repeat(times));
  return socket;
}

test('answers that nobody reads take no memory of their own, and keep nobody waiting', async () => {
  const before = process.memoryUsage().arrayBuffers;
  // Twenty requests per connection are just within what the server allows unanswered, so none is
  // cut off. A copy for each of the 3 × 20 answers would take 60 MB, above the 50 MB accepted
  // below.
  const strangers = Array.from({ length: 3 }, () => ask('/film.wasm', 20).pause());
  await setTimeout(500);
  expect(await read()).toBe('Bonjour');
  expect(process.memoryUsage().arrayBuffers - before).toBeLessThan(50 * megabyte);
  for (const socket of strangers) socket.destroy();
});

test('who asks on and on without waiting for answers is cut off, and a browser never is', async () => {
  const stranger = ask('/missing.txt', 5000);
  let answers = '';
  stranger.on('data', (part) => {
    answers += part;
  });
  // Listens before the long wait below, or the close could pass unnoticed and the test would hang.
  const closed = new Promise((resolve) => stranger.once('close', resolve));
  // One kept connection carries the 1100 requests in turn, each after the previous answer, so the
  // number of unanswered ones stays low however many follow.
  const agent = new Agent({ keepAlive: true, maxSockets: 1 });
  const texts = await Promise.all(Array.from({ length: 1100 }, () => read(agent)));
  expect(new Set(texts)).toEqual(new Set(['Bonjour']));
  await closed;
  expect(answers.split('HTTP/1.1').length).toBeLessThan(5000);
  agent.destroy();
});
