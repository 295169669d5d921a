/*
 * Listens on a local port and passes each connection on to the server, in both directions. Cutting
 * destroys the open connections and turns new ones away until the line is restored.
 */
import { once } from 'node:events';
import { connect, createServer, type Socket } from 'node:net';

/** A line of its own between a tablet and the salon's server, which can be cut while other tablets go on. */
export async function openLine(port: number) {
  let isCut = false;
  const sockets = new Set<Socket>();
  const server = createServer((near) => {
    if (isCut) {
      near.destroy();
      return;
    }
    const far = connect(port, '127.0.0.1');
    // Wired alike both ways, so that an error or an end on one side also takes down the other.
    for (const [socket, other] of [
      [near, far],
      [far, near],
    ] as const) {
      sockets.add(socket);
      socket.on('error', () => other.destroy());
      socket.on('close', () => {
        sockets.delete(socket);
        other.destroy();
      });
      socket.pipe(other);
    }
  });
  // Port 0 lets the system choose a free one, which is known only once the server listens.
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  const address = server.address();
  const cut = () => {
    isCut = true;
    for (const socket of sockets) socket.destroy();
  };
  return {
    address: `http://127.0.0.1:${typeof address === 'object' ? address?.port : ''}`,
    cut,
    restore: () => {
      isCut = false;
    },
    close: () => {
      // The server finishes closing only when no connection is left, so they are cut first.
      cut();
      server.close();
    },
  };
}
