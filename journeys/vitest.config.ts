import { configDefaults, defineConfig } from 'vitest/config';

// All limits are for what hangs, not for how fast a busy machine is. Shortly before midnight, a salon waits for it.
const limits = { testTimeout: 480_000, hookTimeout: 480_000, expect: { poll: { timeout: 60_000 } } };
const iPad = 'journeys/ipad.journey.ts';

export default defineConfig({
  test: {
    globalSetup: 'journeys/draft.ts',
    // Each journey has a server and a browser of its own, and keeps more than a core busy.
    maxWorkers: '75%',
    projects: [
      {
        test: {
          ...limits,
          name: 'tablets',
          include: ['journeys/**/*.journey.ts'],
          exclude: [...configDefaults.exclude, iPad],
        },
      },
      // A browser that wakes up has some seconds to find its storage again: it gets the machine for itself.
      { test: { ...limits, name: 'ipad', include: [iPad], sequence: { groupOrder: 1 } } },
    ],
  },
});
