import type { BackEnd } from './backEnd';
import { turn } from './customers/digest';
import { defaultDatabase } from './database/names';
import { isBranch } from './database/values';
import { Refusal } from './http/exchange';

export interface PushedRequest {
  readonly businessId: string;
  readonly requestId: string;
  readonly record: { readonly [field: string]: unknown };
}

/**
 * Does what a tablet has asked for. What it throws is logged, and the request is tried again at the next start, unless it
 * was refused: that would end the same way each time.
 */
export type CarryOut = (request: PushedRequest, backEnd: BackEnd) => Promise<unknown>;

const isOpen = (record: unknown): record is PushedRequest['record'] =>
  isBranch(record) && record['doneAt'] === undefined;

/**
 * Carries out, in the background and those of a kind one after the other, what tablets ask for with a new record below
 * `<node>/<businessId>`. Each request is done once; one that was not finished when the server stopped is taken up again.
 * Of a finished request only the time stays.
 */
export function followRequests(
  backEnd: BackEnd,
  handlers: Readonly<Record<string, CarryOut>>,
): { close(): Promise<void> } {
  const { database } = backEnd;
  // Each kind has a line of its own, or a ticket would wait for archives.
  const waiting = new Map(Object.keys(handlers).map((node) => [node, new Map<string, () => Promise<void>>()] as const));
  const work = new Map<string, Promise<void>>();
  let isClosed = false;

  function add(node: string, businessId: string, requestId: string, carryOut: CarryOut): void {
    const path = `${node}/${businessId}/${requestId}`;
    const line = waiting.get(node);
    if (!line || line.has(path)) return;
    line.set(path, async () => {
      const record = database.read(defaultDatabase, path);
      if (!isOpen(record)) return;
      try {
        await carryOut({ businessId, requestId, record }, backEnd);
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        console.warn(`The request ${path} was refused:`, error.message);
      }
      if (database.read(defaultDatabase, path) === null) return;
      await database.write(defaultDatabase, path, { doneAt: { '.sv': 'timestamp' } });
    });
    if (!work.has(node)) work.set(node, workOff(node, line));
  }

  async function workOff(node: string, line: Map<string, () => Promise<void>>): Promise<void> {
    // Whoever has begun this is told of it before it ends.
    await turn();
    for (const [path, carryOut] of line) {
      if (isClosed) break;
      await carryOut().catch((error) => console.error(`The request ${path} could not be carried out:`, error));
      line.delete(path);
    }
    work.delete(node);
  }

  function addAll(node: string, carryOut: CarryOut): void {
    for (const [businessId, requests] of Object.entries(database.read(defaultDatabase, node) ?? {})) {
      for (const [requestId, record] of Object.entries(requests ?? {})) {
        if (isOpen(record)) add(node, businessId, requestId, carryOut);
      }
    }
  }

  const stops = Object.entries(handlers).map(([node, carryOut]) => {
    addAll(node, carryOut);
    return database.watch(defaultDatabase, node, (changedPath) => {
      const [, businessId, requestId] = changedPath.split('/');
      if (businessId && requestId) add(node, businessId, requestId, carryOut);
      else addAll(node, carryOut);
    });
  });

  return {
    async close() {
      isClosed = true;
      for (const stop of stops) stop();
      await Promise.all(work.values());
    },
  };
}
