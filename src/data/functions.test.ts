/*
 * Checks how `callLambda` and `callForMoney` turn a status and a body into a reply or a thrown
 * value, with `fetch` replaced by a canned answer. The last test looks at the requests that were
 * sent instead.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { getAuthToken } from './accounts';
import { callForMoney, callLambda } from './functions';

vi.mock('../core/environment', () => ({
  env: { lambdasEndpoint: 'https://one/', newLambdasEndpoint: 'https://two/' },
  waitEnvToBeDefined: async () => 'LAB',
}));
vi.mock('./accounts', () => ({ getAuthToken: vi.fn(async () => 'token') }));

/**
 * A response body can be read only once, so each call gets a new `Response`.
 */
const answer = (body: string, status = 200, statusText = '') =>
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(body, { status, statusText }));

afterEach(() => {
  vi.restoreAllMocks();
});

// An empty `errorMessage` is no error, and the reply keeps it.
test.each<[string, unknown]>([
  ['null', null],
  ['{"errorMessage":"","a":1}', { errorMessage: '', a: 1 }],
])('the reply %s is a success', async (body, reply) => {
  answer(body);
  expect(await callLambda('name', {})).toEqual(reply);
});

// The reported message comes first, even with status 200, then the status text, and last the bare
// number, as in "HTTP 502".
test.each<[string, number, string, string]>([
  ['{"errorMessage":"No such salon"}', 200, '', 'No such salon'],
  ['{"errorMessage":"No such salon"}', 404, 'Not Found', 'No such salon'],
  ['{"half":"done"}', 500, 'Internal Server Error', 'Internal Server Error'],
  ['<html>', 502, '', 'HTTP 502'],
])('the reply %s with status %i fails with a text', async (body, status, statusText, reason) => {
  answer(body, status, statusText);
  // `toBe` holds the failure to a bare string; an `Error` with the same text would not pass.
  await expect(callLambda('name', {})).rejects.toBe(reason);
});

// The text gets through below 500 only: 402 throws "Declined", while 504 gives an `Error` although
// its body has a message. The cut-off body with status 200 fails in `JSON.parse`, which throws an
// `Error` too.
test.each<[string, number, unknown]>([
  ['{"errorMessage":"Declined"}', 402, 'Declined'],
  ['{"errorMessage":"Declined"}', 200, 'Declined'],
  ['{"errorMessage":"Timed out"}', 504, expect.any(Error)],
  ['<html>', 502, expect.any(Error)],
  ['<html>', 403, expect.any(Error)],
  ['{"half', 200, expect.any(Error)],
])('where money moves, only the function itself refuses: %s with status %i', async (body, status, failure) => {
  answer(body, status);
  const { signal } = new AbortController();
  await expect(callForMoney('name', {}, signal)).rejects.toEqual(failure);
});

test('the request names the function, the user and nothing that it was not given', async () => {
  const sent = answer('{}');
  await callLambda('signDeviceToEFR', { a: 1 }, true);
  // Set after the first call, so that only the second goes out without an `Authorization` header.
  vi.mocked(getAuthToken).mockRejectedValueOnce(new Error('Nobody is signed in.'));
  await callLambda('getEshopProducts');
  const headers = { 'Content-Type': 'application/json' };
  expect(sent.mock.calls).toEqual([
    [
      'https://two/signDeviceToEFR',
      { method: 'POST', headers: { ...headers, Authorization: 'Bearer token' }, body: '{"a":1}' },
    ],
    ['https://one/getEshopProducts', { method: 'POST', headers }],
  ]);
});
