import { vi } from 'vitest';

/** A limit for what hangs, not for how fast a busy machine is. */
const LONGEST = 60_000;

const { waitFor } = vi;
vi.waitFor = (check, options) =>
  waitFor(check, { timeout: LONGEST, ...(typeof options === 'number' ? { timeout: options } : options) });

if (typeof document !== 'undefined') {
  const { configure } = await import('@testing-library/dom');
  configure({ asyncUtilTimeout: LONGEST });
}
