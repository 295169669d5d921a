import { afterEach, expect, it, vi } from 'vitest';
import { openAnswer } from './links';

afterEach(() => vi.unstubAllGlobals());

it('a page that waits for its address opens within the tap, and goes again when there is none', async () => {
  const page = { location: { replace: vi.fn() }, close: vi.fn() };
  const open = vi.fn(() => page);
  vi.stubGlobal('open', open);
  const answer = openAnswer(async () => 'https://account.example/7');
  expect(open).toHaveBeenCalledTimes(1);
  await answer;
  expect(page.location.replace.mock.calls).toEqual([['https://account.example/7']]);
  expect(page.close).not.toHaveBeenCalled();

  await expect(openAnswer(() => Promise.reject(new Error('offline')))).rejects.toThrow('offline');
  await expect(openAnswer(async () => 'javascript:alert(1)')).rejects.toThrow('Not a web address');
  expect(page.close).toHaveBeenCalledTimes(2);
  expect(page.location.replace).toHaveBeenCalledTimes(1);
});
