import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import type { Stored, WriteMark } from '../platform/firebase/protocol';
import { availabilitiesMayHaveChanged } from './availabilities';
import { raise } from './events';
import { currentShard, databaseAt, getCalendarsShardIndex, timeclockDatabase } from './shards';

/** For which salon's shard a journalled write is made, when, and by which mark it is known again. */
interface WriteOrigin {
  readonly shard: string;
  readonly at: number;
  readonly mark: WriteMark;
}

export const WRITE_WAS_REFUSED = 'DATABASE_WRITE_WAS_REFUSED';
/** Begins the reason of a refusal by the client itself. */
export const INVALID_WRITE = 'INVALID_WRITE';

interface Settling {
  readonly confirm: () => void;
  readonly refuse: (reason: string) => void;
}

let writes = 0;
const settling = new Map<number, Settling>();
let origin: WriteOrigin | undefined;
let confirmations: Promise<void>[] = [];

BVFirebaseManager.listen((event) => {
  if (event.about !== 'write') return;
  const write = settling.get(event.write);
  settling.delete(event.write);
  if (event.refusal === undefined) write?.confirm();
  else write?.refuse(event.refusal);
});

/** The moment of the write: for one out of the journal, when the user made it. */
export const writtenAt = (): number => origin?.at ?? Date.now();

/**
 * Runs an operation that writes, and tells besides its result when the server has confirmed all that it wrote. Whoever
 * asks for that answers for refusals too.
 */
export function observed<Result>(of: WriteOrigin, operation: () => Result): [result: Result, confirmed: Promise<void>] {
  const outer = { origin, confirmations };
  origin = of;
  confirmations = [];
  try {
    const result = operation();
    const confirmed = Promise.all(confirmations).then(() => undefined);
    confirmed.catch(() => undefined);
    return [result, confirmed];
  } finally {
    ({ origin, confirmations } = outer);
  }
}

function send(database: Promise<string>, values: Readonly<Record<string, Stored>>): Promise<void> {
  if (Object.keys(values).length === 0) return Promise.resolve();
  writes += 1;
  const write = writes;
  const mark = origin?.mark;
  const confirmed = new Promise<void>((resolve, reject) => {
    settling.set(write, { confirm: resolve, refuse: (reason) => reject(new Error(reason)) });
  });
  const isObserved = origin !== undefined;
  if (isObserved) confirmations.push(confirmed);
  else {
    confirmed.catch((error: Error) => raise(WRITE_WAS_REFUSED, { paths: Object.keys(values), reason: error.message }));
  }
  const taken = database.then((name) => BVFirebaseManager.call('write', name, write, values, mark));
  taken.catch((error: Error) => {
    if (isObserved) settling.get(write)?.refuse(`${INVALID_WRITE}: ${error.message}`);
    settling.delete(write);
  });
  return taken;
}

/**
 * Writes values at their full paths; null removes. What belongs to one database is written there in one step. Resolves
 * when the own listeners have seen the values, with or without a connection.
 */
export async function write(values: Readonly<Record<string, Stored>>, days?: readonly string[] | null): Promise<void> {
  const shard = origin?.shard ?? currentShard();
  const databases = new Map<number, Record<string, Stored>>();
  for (const [path, value] of Object.entries(values)) {
    const index = getCalendarsShardIndex(path);
    databases.set(index, { ...databases.get(index), [path]: value });
  }
  availabilitiesMayHaveChanged(Object.keys(values), days);
  await Promise.all(
    [...databases].sort(([one], [other]) => one - other).map(([index, part]) => send(databaseAt(index, shard), part)),
  );
}

export const writeInTimeclock = (values: Readonly<Record<string, Stored>>): Promise<void> =>
  send(timeclockDatabase(), values);
