/*
 * Runs `entriesOf` over JSON texts cut into pieces of a fixed length, so that cuts fall inside
 * strings, escapes and nested records. `cut` supplies the pieces, and `read` merges what comes out
 * into one record to compare with the source.
 */
import { expect, it } from 'vitest';
import { entriesOf } from './entries';

async function* cut(text: string, length: number): AsyncGenerator<string> {
  for (let start = 0; start < text.length; start += length) yield text.slice(start, start + length);
}

async function read(text: string, length: number): Promise<object> {
  const record = {};
  for await (const entries of entriesOf(cut(text, length))) Object.assign(record, entries);
  return record;
}

it('gives every entry once, wherever the text is cut', async () => {
  const record = {
    ada: { name: 'Ada "la} comtesse", 2', visits: { a: 1, b: [1, { c: ',' }] }, path: 'C:\\' },
    'b,"}\\': 'text, {with} \\" signs',
    c: 5,
    d: {},
    é: [],
  };
  for (const text of [JSON.stringify(record), JSON.stringify(record, null, 2)]) {
    // From one character a piece up to the whole text in one.
    for (let length = 1; length <= text.length; length += 1) expect(await read(text, length)).toEqual(record);
  }
  expect(await read('{}', 1)).toEqual({});
  expect(await read('null', 2)).toEqual({});
});

it('fails when the end is missing, and after the entries that came', async () => {
  // The first nine characters end in `"b`, just past the comma that closes `a`; the second piece
  // closes only the inner record, so the depth stays at 1.
  const entries = entriesOf(cut('{"a":1,"b":{"c":2}', 9));
  expect((await entries.next()).value).toEqual({ a: 1 });
  await expect(entries.next()).rejects.toThrow('too early');
});
