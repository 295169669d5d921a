import { defineConfig } from 'vitest/config';
import { buildPlugin } from './src/platform/buildPlugin.ts';

export default defineConfig({
  base: './',
  plugins: [buildPlugin()],
  resolve: {
    alias: [{ find: /^react-native$/, replacement: 'react-native-web' }],
  },
  define: { __DEV__: JSON.stringify(process.env.NODE_ENV !== 'production') },
  build: { outDir: 'dist/app', target: 'es2022', chunkSizeWarningLimit: 800 },
  worker: { format: 'es' },
  test: {
    // A limit for what hangs, not for how fast a busy machine is.
    testTimeout: 30_000,
    hookTimeout: 30_000,
    include: ['src/**/*.test.{ts,tsx}', 'server/**/*.test.ts'],
    server: { deps: { inline: ['react-native-web'] } },
    experimental: { fsModuleCache: true },
  },
});
