import { once } from 'node:events';
import { createServer, type Socket } from 'node:net';

type Trouble = 'noPaper' | 'open' | 'offline';

const statusOf: Readonly<Record<Trouble | 'ready', readonly number[]>> = {
  ready: [0x23, 0x86, 0, 0, 0, 0, 0, 0, 0],
  noPaper: [0x23, 0x86, 0x08, 0, 0, 0x08, 0, 0, 0],
  open: [0x23, 0x86, 0x28, 0, 0, 0, 0, 0, 0],
  offline: [0x23, 0x86, 0x08, 0, 0, 0, 0, 0, 0],
};

/** From 0x80 on, what the printer's page for western Europe has in place of control characters. */
const PAGE = '€ ‚ƒ„…†‡ˆ‰Š‹Œ Ž  ‘’“”•–—˜™š›œ žŸ';

/** The lines that stand on the paper. */
export function paperOf(bytes: Uint8Array): string[] {
  const text = [...bytes].map((byte) => PAGE[byte - 0x80] ?? String.fromCharCode(byte)).join('');
  // biome-ignore lint/suspicious/noControlCharactersInRegex: these are the commands between the texts
  const withoutCommands = text.replace(/\x1b(@|\x1dt.|[EF]|d.)|\x18|\x07|\x1b\x07../gs, '');
  return withoutCommands.split(/\r?\n\r?/).map((line) => line.trimEnd());
}

/** A printer for tests: it keeps what it is sent, and can be out of paper, open, silent or away. */
export async function startTestPrinter() {
  const documents: Buffer[] = [];
  let state: Trouble | 'ready' | 'silent' | 'hangingUp' = 'ready';
  const sockets = new Set<Socket>();
  const server = createServer((socket) => {
    sockets.add(socket);
    if (state === 'hangingUp') socket.destroy();
    let received = Buffer.alloc(0);
    socket.on('data', (part) => {
      received = Buffer.concat([received, part]);
      const question = received.indexOf(Buffer.of(0x1b, 0x06, 0x01));
      if (question < 0) return;
      received = Buffer.concat([received.subarray(0, question), received.subarray(question + 3)]);
      if (state !== 'silent' && state !== 'hangingUp') socket.write(Buffer.from(statusOf[state]));
    });
    socket.on('error', () => undefined);
    socket.on('close', () => {
      sockets.delete(socket);
      if (received.length > 0) documents.push(received);
    });
  });
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  const address = server.address();
  return {
    host: '127.0.0.1',
    port: typeof address === 'object' && address ? address.port : 0,
    documents,
    become(next: typeof state) {
      state = next;
    },
    async close() {
      for (const socket of sockets) socket.destroy();
      server.close();
      await once(server, 'close');
    },
  };
}
