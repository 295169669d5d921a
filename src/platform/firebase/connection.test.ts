/*
 * Runs a real client against a local server that sends its greeting and then answers nothing. The
 * recorded states show one loss and one return.
 */
import { once } from 'node:events';
import { deleteApp, initializeApp } from 'firebase/app';
import { forceWebSockets, getDatabase } from 'firebase/database';
import { afterEach, expect, test, vi } from 'vitest';
import { WebSocketServer } from 'ws';
import { Connection } from './connection';

afterEach(() => {
  vi.useRealTimers();
});

test('a server that falls silent without closing the connection counts as lost, and is called again', async () => {
  const server = new WebSocketServer({ host: '127.0.0.1', port: 0 });
  // Port 0 lets the system choose, so the port is known only once the server listens.
  await once(server, 'listening');
  const address = server.address();
  const host = `127.0.0.1:${typeof address === 'object' && address ? address.port : 0}`;
  server.on('connection', (socket) => {
    socket.send(JSON.stringify({ t: 'c', d: { t: 'h', d: { ts: Date.now(), v: '5', h: host, s: 'session' } } }));
  });

  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  forceWebSockets();
  const app = initializeApp({ projectId: 'brivane' }, 'silence');
  const states: boolean[] = [];
  const database = getDatabase(app, `http://${host}?ns=brivane`);
  const connection = new Connection(database, ({ isConnected }) => states.push(isConnected));
  connection.retry();
  await vi.waitFor(() => expect(states).toEqual([true]));
  // Silence passes 45 seconds at the fifth sign, after 50 seconds, well within these two minutes.
  vi.advanceTimersByTime(2 * 60_000);
  await vi.waitFor(() => expect(states).toEqual([true, false, true]));

  connection.close();
  // Only intervals are faked, so this catches a repeated attempt or sign that close left running.
  expect(vi.getTimerCount()).toBe(0);
  await deleteApp(app);
  server.close();
});
