import type { Failure, FirebaseEvent, FirebaseOperations, FromWorker, ToWorker } from './protocol';

const failureOf = (error: unknown): Failure => ({
  message: error instanceof Error ? error.message : String(error),
  ...(typeof error === 'object' && error !== null && 'code' in error && { code: String(error.code) }),
});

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
      send({ answer: message.call, result });
    } catch (error) {
      send({ answer: message.call, failure: failureOf(error) });
    }
  };
}
