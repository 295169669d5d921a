import type { Plugin } from 'vite';

export interface Build {
  /** Greater with every build. */
  readonly label: string;
  /** Addresses of everything that the application may need, relative to its page. */
  readonly files: readonly string[];
}

const labelOf = (time: Date): string => `v${time.toISOString().slice(0, 16).replace(/[-:]/g, '').replace('T', '.')}`;

/** Gives each build of the application a label and a list of its files, and adds the service worker that keeps them. */
export function buildPlugin(): Plugin {
  const label = labelOf(new Date());
  return {
    name: 'application-build',
    apply: ({ build }, { command }) => command === 'build' && !build?.ssr,
    buildStart() {
      this.emitFile({ type: 'chunk', id: 'src/platform/serviceWorker.ts', fileName: 'service-worker.js' });
    },
    transformIndexHtml: () => [{ tag: 'meta', attrs: { name: 'build', content: label }, injectTo: 'head' }],
    generateBundle(_, bundle) {
      const files = Object.keys(bundle).filter((file) => file.startsWith('assets/') && !file.endsWith('.map'));
      const build: Build = { label, files };
      this.emitFile({ type: 'asset', fileName: 'build.json', source: JSON.stringify(build) });
    },
  };
}
