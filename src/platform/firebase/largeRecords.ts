import { entriesOf } from '../../helpers/entries';
import { readSettings } from '../settings';
import { BVFirebaseManager } from './BVFirebaseManager';
import type { Stored } from './protocol';

/** Each database also answers at the address of its connections. */
async function addressOf(database: string, path: string): Promise<URL> {
  const { databases } = await readSettings();
  const address = new URL(databases.url.replace('{name}', database).replace(/^ws/, 'http'));
  address.pathname = `/${path}.json`;
  address.searchParams.set('auth', await BVFirebaseManager.call('token'));
  return address;
}

/** So much is read in a few milliseconds. A browser hands over megabytes at a time. */
const PIECE = 64 * 1024;

async function* piecesOf({ body }: Response): AsyncGenerator<string> {
  const reader = body?.getReader();
  const decoder = new TextDecoder();
  while (reader) {
    const { value } = await reader.read();
    if (!value) return;
    for (let start = 0; start < value.length; start += PIECE) {
      yield decoder.decode(value.subarray(start, start + PIECE), { stream: true });
    }
  }
}

/**
 * Reads a record of many entries while it arrives. The client takes a multiple of the time to hand one over, and answers
 * nothing else meanwhile; but only the client hears of changes.
 */
export async function* readLargeRecord(
  database: string,
  path: string,
): AsyncGenerator<Readonly<Record<string, Stored>>> {
  const response = await fetch(await addressOf(database, path));
  if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
  yield* entriesOf(piecesOf(response));
}
