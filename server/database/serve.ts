import type { IncomingMessage, Server } from 'node:http';
import type { Server as SecureServer } from 'node:https';
import type { Duplex } from 'node:stream';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import { WebSocketServer } from 'ws';
import type { Endpoint } from '../http/exchange';
import { type Amend, Connection, type Identify } from './connection';
import { Guard } from './guard';
import { parsePath } from './paths';
import { isName, type Tree } from './tree';

// Clients cut their messages into frames of 16,384 characters.
const largestFrame = 256 * 1024;
// A tablet that has lost its network says nothing: its last writes wait for this.
const pauseBetweenSigns = 20_000;

const compression = {
  threshold: 64 * 1024,
  zlibDeflateOptions: { level: 1 },
  clientNoContextTakeover: true,
  serverNoContextTakeover: true,
};

const isNear = (address = '') => /^(::ffff:)?127\.|^::1$/.test(address);

const pack = promisify(gzip);

/** Gives out single records, for `GET /PATH.json?ns=DATABASE&auth=TOKEN`. */
function recordsEndpoint(tree: Tree, guard: Guard, identify: Identify): Endpoint {
  return async ({ method, path, query, headers, address }) => {
    const name = query.get('ns');
    if (method !== 'GET' || !path.endsWith('.json') || name === null || !isName(name)) return undefined;
    const token = query.get('auth');
    const identity = token ? await identify(token) : undefined;
    const place = parsePath(path.slice(1, -'.json'.length));
    if (!guard.mayRead(identity?.uid, name, place)) return { status: 401, json: { error: 'Permission denied' } };
    const body = tree.textAt(name, place);
    const type = { 'Content-Type': 'application/json; charset=utf-8' };
    // Worth its time on a wireless network, not within a machine.
    if (isNear(address) || !/\bgzip\b/.test(String(headers['accept-encoding']))) return { headers: type, body };
    return { headers: { ...type, 'Content-Encoding': 'gzip' }, body: await pack(body, { level: 1 }) };
  };
}

/**
 * Answers the database clients on a web server, under the path "/.ws". The endpoint is for those who only read a record
 * once.
 */
export function serveDatabase({
  server,
  database: tree,
  identify,
  amend = (_, writes) => writes,
}: {
  server: Server | SecureServer;
  database: Tree;
  identify: Identify;
  amend?: Amend;
}): { endpoint: Endpoint; close(): Promise<void> } {
  const guard = new Guard(tree);
  const sockets = new WebSocketServer({ noServer: true, maxPayload: largestFrame, perMessageDeflate: compression });
  const connections = new Set<Connection>();

  const upgrade = (request: IncomingMessage, socket: Duplex, head: Buffer) => {
    const [path, query] = (request.url ?? '').split('?', 2);
    if (path !== '/.ws') {
      // Others may answer on the same server, such as the page in development.
      if (server.listenerCount('upgrade') === 1) socket.destroy();
      return;
    }
    const parameters = new URLSearchParams(query);
    const name = parameters.get('ns') ?? '';
    if (!isName(name)) {
      socket.on('error', () => socket.destroy());
      socket.end('HTTP/1.1 404 Not Found\r\nConnection: close\r\n\r\n');
      return;
    }
    sockets.handleUpgrade(request, socket, head, (client) => {
      // Its last writes come before what it writes now, not after.
      for (const former of connections) if (former.session === parameters.get('ls')) former.giveWay();
      const connection = new Connection(
        client,
        name,
        { tree, guard, identify, amend },
        !isNear(request.socket.remoteAddress),
      );
      let isAlive = true;
      const signs = setInterval(() => {
        if (!isAlive) client.terminate();
        isAlive = false;
        client.ping();
      }, pauseBetweenSigns);
      connections.add(connection);
      client.on('pong', () => {
        isAlive = true;
      });
      client.on('message', (data, isBinary) => {
        isAlive = true;
        connection.receive(isBinary ? '' : String(data));
      });
      client.on('error', (error) => connection.fail(error));
      client.on('close', () => {
        clearInterval(signs);
        connections.delete(connection);
        connection.end();
      });
      connection.greet(request.headers.host ?? '');
    });
  };
  server.on('upgrade', upgrade);

  const stopFollowing = tree.follow((change) => {
    const texts = new Map<string, string>();
    const mayEndRights = Guard.isTouchedBy(change);
    for (const connection of connections) {
      try {
        if (mayEndRights) connection.review();
        if (connection.name === change.name) connection.tell(change, texts);
      } catch (error) {
        // Its last writes must not come between this change and those who have yet to hear of it.
        queueMicrotask(() => connection.fail(error));
      }
    }
  });

  return {
    endpoint: recordsEndpoint(tree, guard, identify),
    async close() {
      server.off('upgrade', upgrade);
      const closed = [...sockets.clients].map((client) => new Promise((resolve) => client.once('close', resolve)));
      for (const client of sockets.clients) client.terminate();
      await Promise.all(closed);
      stopFollowing();
      guard.close();
    },
  };
}
