/*
 * Feeds the reader a download that stops in the middle of a key, and expects the complete entry
 * first and then a failure.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { readLargeRecord } from './largeRecords';

vi.mock('../settings', () => ({ readSettings: async () => ({ databases: { url: 'ws://salon.example/?ns={name}' } }) }));
vi.mock('./BVFirebaseManager', () => ({ BVFirebaseManager: { call: async () => 'token' } }));

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('gives up when the connection is lost on the way', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', async (_: URL, { signal }: RequestInit = {}) => {
    const start = (body: ReadableStreamDefaultController<Uint8Array>) => {
      body.enqueue(new TextEncoder().encode('{"ada":{"name":"Ada"},"be'));
      signal?.addEventListener('abort', () => body.error(signal.reason));
    };
    return new Response(new ReadableStream({ start }));
  });
  const entries = readLargeRecord('main', 'business_customers/salon');
  expect((await entries.next()).value).toEqual({ ada: { name: 'Ada' } });
  // Set up before the clock moves, so that the rejection already has a handler.
  const end = expect(entries.next()).rejects.toThrow('silent');
  await vi.advanceTimersByTimeAsync(60_000);
  await end;
});
