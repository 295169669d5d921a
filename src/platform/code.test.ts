// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest';
import { loadCode } from './code';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

// Each row holds the server's answers in turn and how many loads fail. In the second, three loads
// fail: the answers true, false, true never give two in a row, so the fourth load succeeds. In the
// third, the second true ends it.
it.each<[string, boolean[], number, 'loads' | 'fails']>([
  ['is lost for a moment', [true], 1, 'loads'],
  ['comes and goes', [true, false, true], 3, 'loads'],
  ['is there, and the code is not', [true, true], Number.POSITIVE_INFINITY, 'fails'],
])('when the server %s', async (_, answers, failures, expected) => {
  vi.useFakeTimers();
  vi.stubGlobal('location', { href: 'http://salon.example/' });
  // Each failed load takes one answer, as long as no lost file is noted: those are fetched too.
  // The test that notes one therefore comes last.
  vi.stubGlobal('fetch', async () => ({ ok: answers.shift() }));
  let attempts = 0;
  const result = loadCode(async () => {
    attempts += 1;
    if (attempts <= failures) throw new Error('Failed to fetch');
  }).then(
    () => 'loads',
    () => 'fails',
  );
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await result).toBe(expected);
});

it('loads a part of which a file was lost when it was fetched ahead, as on an iPad that fell asleep', async () => {
  const file = 'http://salon.example/assets/state.js';
  const takenForMissing = new Set([file]);
  vi.stubGlobal('fetch', async (address: string) => {
    takenForMissing.delete(address);
    return { ok: true };
  });
  const link = Object.assign(document.createElement('link'), { rel: 'modulepreload', href: file });
  document.head.append(link);
  // An error event doesn't bubble. The listener on the window catches it on its way down, for
  // which the link must be in the document.
  link.dispatchEvent(new Event('error'));
  const result = loadCode(async () => {
    if (takenForMissing.size > 0) throw new Error('Importing a module script failed.');
    return 'loaded';
  });
  expect(await result).toBe('loaded');
});
