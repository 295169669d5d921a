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

async function* piecesOf({ body }: Response, onMore: () => void): AsyncGenerator<string> {
  const reader = body?.getReader();
  const decoder = new TextDecoder();
  while (reader) {
    const { value } = await reader.read();
    if (!value) return;
    onMore();
    for (let start = 0; start < value.length; start += PIECE) {
      yield decoder.decode(value.subarray(start, start + PIECE), { stream: true });
    }
  }
}

/** A connection that was lost says nothing. The client looks for another one, a download would wait for ever. */
const LONGEST_SILENCE = 10_000;

/**
 * Reads a record of many entries while it arrives. The client takes a multiple of the time to hand one over, and answers
 * nothing else meanwhile; but only the client hears of changes.
 */
export async function* readLargeRecord(
  database: string,
  path: string,
): AsyncGenerator<Readonly<Record<string, Stored>>> {
  const address = await addressOf(database, path);
  const download = new AbortController();
  let silence: ReturnType<typeof setTimeout> | undefined;
  const expectMore = () => {
    clearTimeout(silence);
    silence = setTimeout(() => download.abort(new Error('The server has fallen silent.')), LONGEST_SILENCE);
  };
  expectMore();
  try {
    const response = await fetch(address, { signal: download.signal });
    if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
    yield* entriesOf(piecesOf(response, expectMore));
  } finally {
    clearTimeout(silence);
    download.abort();
  }
}
