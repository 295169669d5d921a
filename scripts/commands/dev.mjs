import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { installPackages } from '../packages.mjs';
import { endWithNpm } from '../parent.mjs';

installPackages();
endWithNpm();
const { build } = await import('vite');

const folder = 'node_modules/.cache/brivane-dev';
const settingCannotBeUsed = 2;
let server;
let isStopping = false;

async function restart() {
  if (server) {
    const ended = once(server, 'exit');
    server.kill('SIGTERM');
    await ended;
  }
  if (isStopping) return;
  server = spawn(process.execPath, ['--enable-source-maps', `${folder}/dev.js`, ...process.argv.slice(2)], {
    stdio: 'inherit',
    env: { ...process.env, NODE_ENV: 'development' },
  });
  server.once('exit', (code) => {
    server = undefined;
    // No change of a source mends a setting.
    if (isStopping || code === settingCannotBeUsed) process.exit(code ?? 0);
  });
}

/** A file that was imported before it is there is noticed when it comes. */
const awaitMissingFiles = {
  name: 'await-missing-files',
  enforce: 'post',
  resolveId(name, importer) {
    if (!importer || !name.startsWith('.')) return;
    let place = dirname(resolve(dirname(importer), name));
    while (!existsSync(place)) place = dirname(place);
    this.addWatchFile(place);
  },
};

/** The page follows its sources by itself; a change of what the server is built from starts it again. */
const builder = await build({
  logLevel: 'error',
  plugins: [awaitMissingFiles],
  build: {
    ssr: 'server/dev.ts',
    outDir: folder,
    emptyOutDir: true,
    copyPublicDir: false,
    sourcemap: true,
    // Git replaces many files in a row.
    watch: { buildDelay: 200 },
  },
});
let queue = Promise.resolve();
builder.on('event', ({ code }) => {
  if (code === 'BUNDLE_END') queue = queue.then(restart);
});

for (const signal of ['SIGINT', 'SIGTERM']) {
  process.on(signal, () => {
    isStopping = true;
    if (!server) process.exit(0);
    server.kill('SIGTERM');
  });
}
