import { once } from 'node:events';
import { connect, type Socket } from 'node:net';
import { Refusal } from '../http/exchange';

export interface Printer {
  /** Resolves when the printer has taken all bytes. What it has once taken is never sent again. */
  send(bytes: Uint8Array): Promise<void>;
  /** The drawer opens also when the printer has no paper or an open cover: change must be given all the same. */
  openDrawer(pulse: Uint8Array): Promise<void>;
}

export interface PrinterAddress {
  readonly host: string;
  readonly port: number;
}

const patience = 3000;
const statusPatience = 1000;
const askStatus = Uint8Array.of(0x1b, 0x06, 0x01);

const hasBit = (status: Buffer, byte: number, bit: number) => ((status[byte] ?? 0) & (1 << bit)) !== 0;

/** Why a printer cannot print. */
function trouble(status: Buffer): string | undefined {
  if (hasBit(status, 2, 5)) return 'The cover of the printer is open.';
  if (hasBit(status, 5, 3)) return 'The printer has no paper.';
  return hasBit(status, 2, 3) ? 'The printer is offline.' : undefined;
}

async function reach({ host, port }: PrinterAddress): Promise<Socket> {
  const socket = connect(port, host);
  try {
    await once(socket, 'connect', { signal: AbortSignal.timeout(patience) });
  } catch {
    socket.destroy();
    throw new Refusal(503, 'The printer cannot be reached.');
  }
  return socket;
}

/** A printer that says nothing counts as ready: not every model knows the question. */
async function checkStatus(socket: Socket): Promise<void> {
  const parts: Buffer[] = [];
  const answered = new Promise<void>((resolve) => {
    socket.on('data', (part: Buffer) => {
      parts.push(part);
      if (Buffer.concat(parts).length > 5) resolve();
    });
    setTimeout(resolve, statusPatience);
  });
  socket.write(askStatus);
  await answered;
  const reason = trouble(Buffer.concat(parts));
  if (reason) throw new Refusal(503, reason);
}

/** Resolves when all bytes have left. A printer that ends the connection before has not printed. */
async function handOver(socket: Socket, bytes: Uint8Array): Promise<void> {
  const closed = new Promise<void>((resolve) => socket.once('close', () => resolve()));
  const hasLeft = await new Promise<boolean>((resolve) => {
    closed.then(() => resolve(false));
    setTimeout(resolve, patience, true);
    socket.end(bytes, (error?: Error | null) => resolve(!error));
  });
  if (!hasLeft) throw new Refusal(503, 'The printer has ended the connection.');
  await Promise.race([closed, new Promise((resolve) => setTimeout(resolve, patience))]);
}

/** The receipt printer in the salon's network. It gets one document at a time, in the order in which they come. */
export function openPrinter(address: PrinterAddress): Printer {
  let turn: Promise<unknown> = Promise.resolve();

  async function hand(bytes: Uint8Array, needsPaper: boolean): Promise<void> {
    const socket = await reach(address);
    // What goes wrong from now on shows when the connection ends.
    socket.on('error', (error) => console.warn('The connection to the printer broke:', error));
    try {
      if (needsPaper) await checkStatus(socket);
      await handOver(socket, bytes);
    } finally {
      socket.destroy();
    }
  }

  function inTurn(bytes: Uint8Array, needsPaper: boolean): Promise<void> {
    const sent = turn.then(() => hand(bytes, needsPaper));
    turn = sent.catch(() => undefined);
    return sent;
  }

  return { send: (bytes) => inTurn(bytes, true), openDrawer: (pulse) => inTurn(pulse, false) };
}
