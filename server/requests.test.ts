/*
 * Lets `followRequests` work on a real database in a temporary folder, with handlers made up by
 * the tests, and reads the result from the stored records. What is stored decides what a second
 * follower takes up, so each test begins with an empty folder and closes the database before
 * removing it. The last test is about the outbox instead, and reads back the message file it
 * writes.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { BackEnd } from './backEnd';
import { openDatabase } from './database/database';
import type { Tree } from './database/tree';
import { Refusal } from './http/exchange';
import { openOutbox } from './outbox';
import { type CarryOut, followRequests } from './requests';

let folder: string;
let database: Tree;

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'brivane-requests-'));
  database = await openDatabase(join(folder, 'tree'));
});
afterEach(async () => {
  await database.close();
  rmSync(folder, { recursive: true });
});

const backEnd = (): BackEnd => Object.assign(Object.create(null), { database });

it('does each request once, one after the other, also after a stop, and forgets what was asked', async () => {
  const done: string[] = [];
  let isBroken = true;
  const carryOut: CarryOut = async ({ requestId, record }) => {
    await new Promise((resolve) => setTimeout(resolve, 2));
    // An ordinary error leaves the record open, so `b` is tried again by the next follower. The
    // refusal below counts as finished and is not repeated.
    if (requestId === 'b' && isBroken) throw new Error('The disk is full');
    if (record['format'] === 'none') throw new Refusal(400, 'No address was chosen.');
    done.push(`${requestId} ${record['format']}`);
  };
  // Written before anyone follows, so `a` has to be found at the start; the three below arrive as
  // changes.
  await database.write('brivane', 'pos_exports/lyon/a', { format: 'csv' });
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  const refused = vi.spyOn(console, 'warn').mockReturnValue();
  const first = followRequests(backEnd(), { pos_exports: carryOut });
  await database.update('brivane', 'pos_exports', {
    ...{ 'lyon/b/format': 'xls', 'lyon/refused/format': 'none', 'gent/c': { format: 'csv' } },
  });
  await vi.waitFor(() => expect(done).toEqual(['a csv', 'c csv']));
  await first.close();
  expect([logged.mock.calls.length, refused.mock.calls.length]).toEqual([1, 1]);
  // A refused request ends like one that was done: its `format` is gone and only the time is left.
  expect(database.read('brivane', 'pos_exports/lyon/refused')).toEqual({ doneAt: expect.any(Number) });
  expect(database.read('brivane', 'pos_exports/lyon/a')).toEqual({ doneAt: expect.any(Number) });

  isBroken = false;
  const second = followRequests(backEnd(), { pos_exports: carryOut });
  // Only `b` still lacks `doneAt`. If `a` or `c` were taken up again, the list would have more
  // than three entries.
  await vi.waitFor(() => expect(done).toEqual(['a csv', 'c csv', 'b xls']));
  await second.close();
});

it('lets nothing but exports wait for exports', async () => {
  const done: string[] = [];
  let finishArchive = () => {};
  const archive = new Promise<void>((resolve) => {
    finishArchive = resolve;
  });
  const work = followRequests(backEnd(), {
    pos_exports: () => archive,
    pos_digital_receipts: async ({ requestId }) => done.push(requestId),
  });
  await database.write('brivane', 'pos_exports/lyon/archive', { format: 'archive' });
  await database.write('brivane', 'pos_digital_receipts/lyon/ticket', { email: 'anna@client.example' });
  await vi.waitFor(() => expect(done).toEqual(['ticket']));
  // Has to come before `close`, which waits for the work in hand and would not return while the
  // archive is pending.
  finishArchive();
  await work.close();
});

it('puts files into a message as mail programs read them', async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  const content = Buffer.from('Total;45,00 €\n'.repeat(20));
  await openOutbox(folder).send({
    to: 'owner@salon.example',
    subject: 'Données',
    text: 'Voici vos données.',
    attachments: [{ name: 'décembre.csv', type: 'text/csv; charset=utf-8', content }],
  });
  // The database lies in the same folder, so the message is picked out by its ending.
  const [name = ''] = readdirSync(folder).filter((file) => file.endsWith('.eml'));
  const message = readFileSync(join(folder, name), 'utf8');
  const boundary = /boundary="(\w+)"/.exec(message)?.[1];
  // Three boundaries make four pieces: the head of the message, the text, the attachment, and the
  // two hyphens that follow the last boundary.
  const [, text, attachment, end] = message.split(`--${boundary}`);
  expect(text).toContain('Voici vos données.');
  const [head = '', body = ''] = (attachment ?? '').split('\r\n\r\n');
  expect(head).toContain("filename*=utf-8''d%C3%A9cembre.csv");
  expect(Buffer.from(body, 'base64').equals(content)).toBe(true);
  expect(end?.trim()).toBe('--');
});
