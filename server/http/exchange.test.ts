/*
 * Checks how `readText` shares its memory among unfinished bodies: 40 endless requests exceed the
 * common limit, yet a small one that comes later is read.
 */
import { IncomingMessage } from 'node:http';
import { Socket } from 'node:net';
import { setImmediate } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { megabyte, type Refusal, readText } from './exchange';

function begin(part: Buffer, parts = 1) {
  const request = new IncomingMessage(new Socket());
  const answer = readText(request, 5 * megabyte).catch(({ status }: Refusal) => status);
  for (let count = 0; count < parts; count++) request.push(part);
  return { request, answer };
}

// Forty times 4 MB is 160 MB, above the 128 MB for all. Letters get there by the 512 bytes counted
// for each part: 40 × 8000 × 513 is about 164 million.
test.each([
  ['large parts', Buffer.alloc(4 * megabyte), 1],
  ['single letters', Buffer.from('x'), 8000],
])('requests that never end, in %s, make room for others, and the oldest go first', async (_, part, parts) => {
  const strangers = Array.from({ length: 40 }, () => begin(part, parts));
  await setImmediate();
  const tablet = begin(Buffer.from('{}'));
  tablet.request.push(null);
  expect(await tablet.answer).toBe('{}');
  const states = await Promise.all(strangers.map(({ answer }) => Promise.race([answer, setImmediate('waits')])));
  expect([states[0], states.at(-1)]).toEqual([503, 'waits']);
  // The held total outlives a test, so the remaining bodies must give back their share.
  for (const { request } of strangers) request.destroy(new Error('gone'));
  await Promise.all(strangers.map(({ answer }) => answer));
});
