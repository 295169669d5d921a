import type { Failure, FirebaseEvent, FirebaseOperations, FromWorker, Stored, ToWorker } from './protocol';

const failureOf = (error: unknown): Failure => ({
  message: error instanceof Error ? error.message : String(error),
  ...(typeof error === 'object' && error !== null && 'code' in error && { code: String(error.code) }),
});

const ENTRIES_IN_A_PART = 500;

/** Sends all of a large record but its last part. */
function sendParts(result: Stored, sendPart: (entries: Readonly<Record<string, Stored>>) => void): Stored {
  if (typeof result !== 'object' || result === null || Array.isArray(result)) return result;
  const entries = Object.entries(result);
  if (entries.length <= ENTRIES_IN_A_PART) return result;
  let sent = 0;
  for (; entries.length - sent > ENTRIES_IN_A_PART; sent += ENTRIES_IN_A_PART) {
    sendPart(Object.fromEntries(entries.slice(sent, sent + ENTRIES_IN_A_PART)));
  }
  return Object.fromEntries(entries.slice(sent));
}

/** Passes the page's calls on to the clients, and their answers and events back. */
export function serve(
  makeClient: (tell: (event: FirebaseEvent) => void) => Promise<FirebaseOperations>,
  send: (message: FromWorker) => void,
): (message: ToWorker) => void {
  let waiting: FirebaseEvent[] = [];
  const client = makeClient((event) => {
    waiting.push(event);
    // Callers start to wait for an event only when the call that causes it has answered.
    if (waiting.length === 1) {
      setTimeout(() => {
        const events = waiting;
        waiting = [];
        for (const each of events) send({ event: each });
      });
    }
  });

  return async (message) => {
    try {
      const operations = await client;
      const result = await Reflect.apply(operations[message.name], operations, message.args);
      const rest = sendParts(result, (entries) => send({ part: message.call, json: JSON.stringify(entries) }));
      send({ answer: message.call, result: rest });
    } catch (error) {
      send({ answer: message.call, failure: failureOf(error) });
    }
  };
}
