import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['journeys/**/*.journey.ts'],
    testTimeout: 60_000,
    // What other tablets did takes a moment to arrive.
    expect: { poll: { timeout: 15_000 } },
    hookTimeout: 150_000,
    // Each journey has a server and a browser of its own.
    maxWorkers: 3,
  },
});
