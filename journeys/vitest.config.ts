import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['journeys/**/*.journey.ts'],
    globalSetup: 'journeys/draft.ts',
    // All limits are for what hangs, not for how fast a busy machine is. Shortly before midnight, a salon waits for it.
    testTimeout: 480_000,
    hookTimeout: 480_000,
    expect: { poll: { timeout: 60_000 } },
    // Each journey has a server and a browser of its own, and keeps more than a core busy.
    maxWorkers: '75%',
  },
});
