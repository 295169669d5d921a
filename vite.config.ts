import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';
import { buildPlugin } from './src/platform/buildPlugin.ts';

/** A list of files is made anew, since the kept form of a module doesn't know of new ones. */
const keepNoLists: Plugin = {
  name: 'keep-no-lists',
  configureVitest({ experimental_defineCacheKeyGenerator }) {
    experimental_defineCacheKeyGenerator(({ sourceCode }) =>
      sourceCode.includes('import.meta.glob') ? false : undefined,
    );
  },
};

export default defineConfig({
  base: './',
  plugins: [buildPlugin(), keepNoLists],
  resolve: {
    alias: [{ find: /^react-native$/, replacement: 'react-native-web' }],
  },
  define: {
    __DEV__: JSON.stringify(process.env.NODE_ENV !== 'production'),
    // Animations of react-native-web that are stopped on their way ask for it, and browsers don't have it.
    global: 'globalThis',
  },
  build: { outDir: 'dist/app', target: 'es2022', chunkSizeWarningLimit: 800 },
  worker: { format: 'es' },
  test: {
    // A limit for what hangs, not for how fast a busy machine is.
    testTimeout: 180_000,
    // A server that is started shortly before midnight waits for it.
    hookTimeout: 360_000,
    setupFiles: 'src/helpers/patience.fake.ts',
    include: ['src/**/*.test.{ts,tsx}', 'server/**/*.test.ts'],
    server: { deps: { inline: ['react-native-web'] } },
    experimental: { fsModuleCache: true },
  },
});
