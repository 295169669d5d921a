/*
 * Checks how long tokens hold when the clock on the wall is set while the server runs. Both clocks
 * are variables that the test moves by hand; a sign-in is read after 59 and 61 minutes, a reset
 * link after 61.
 */
import { expect, it } from 'vitest';
import { createTokens } from './tokens';

const minute = 60_000;
const year = 365 * 24 * 60 * minute;
const keyFor = () => Buffer.from('key');

it.each([
  ['goes right', 0, { after59: true, after61: false, link: false }],
  ['is set forward', year, { after59: true, after61: false, link: false }],
  ['is set back', -30 * minute, { after59: true, after61: true, link: true }],
])('a sign-in for an hour holds while the clock %s', (_, shift, expected) => {
  let [wall, passed] = [year, 0];
  const clocks = { now: () => wall, elapsed: () => passed };
  const tokens = createTokens(keyFor, clocks);
  const exp = (wall + 60 * minute) / 1000;
  const [signIn, link] = [tokens.sign('id', { exp }), tokens.sign('reset', { exp })];
  const holds = (kind: 'id' | 'reset', token: string) => tokens.read(kind, token) !== undefined;
  // The shift goes to the wall alone. Set a year forward, the sign-in still has 60 - 59 = 1 minute
  // left by elapsed time.
  [wall, passed] = [wall + shift + 59 * minute, 59 * minute];
  const after59 = holds('id', signIn);
  // Connections end by what is read.
  expect(Number(tokens.read('id', signIn)?.['exp']) * 1000).toBeGreaterThanOrEqual(wall + minute);
  // Of another start only the clock on the wall is known.
  expect(createTokens(keyFor, clocks).read('id', signIn) !== undefined).toBe(shift <= 0);
  [wall, passed] = [wall + 2 * minute, 61 * minute];
  expect({ after59, after61: holds('id', signIn), link: holds('reset', link) }).toEqual(expected);
});
