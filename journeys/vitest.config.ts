import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['journeys/**/*.journey.ts'],
    globalSetup: 'journeys/draft.ts',
    // All limits are for what hangs, not for how fast a busy machine is.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    expect: { poll: { timeout: 60_000 } },
    // Each journey has a server and a browser of its own, and keeps more than a core busy.
    maxWorkers: '75%',
  },
});
