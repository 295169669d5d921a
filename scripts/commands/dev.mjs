import { spawn } from 'node:child_process';
import { watch } from 'node:fs';
import { installPackages } from '../packages.mjs';
import { endWithNpm } from '../parent.mjs';

installPackages();
endWithNpm();
const { build } = await import('vite');

const folder = 'node_modules/.cache/brivane-dev';
const settingCannotBeUsed = 2;
let server;
let isStopping = false;

async function start() {
  await build({
    logLevel: 'error',
    build: { ssr: 'server/dev.ts', outDir: folder, emptyOutDir: true, copyPublicDir: false, sourcemap: true },
  });
  server = spawn(process.execPath, ['--enable-source-maps', `${folder}/dev.js`, ...process.argv.slice(2)], {
    stdio: 'inherit',
    env: { ...process.env, NODE_ENV: 'development' },
  });
  server.once('exit', (code) => {
    // No change of a source mends a setting.
    if (isStopping || code === settingCannotBeUsed) process.exit(code ?? 0);
  });
}

async function restart() {
  const former = server;
  if (former && former.exitCode === null) {
    const ended = new Promise((resolve) => former.once('exit', resolve));
    former.kill('SIGTERM');
    await ended;
  }
  await start().catch((error) => console.error(error.message));
}

/** The page follows its sources by itself; a change of the server starts it again. */
let pause;
let queue = restart();
watch('server', { recursive: true }, (_event, file) => {
  if (file && /\.test\.\w+$/.test(file)) return;
  clearTimeout(pause);
  pause = setTimeout(() => {
    queue = queue.then(restart);
  }, 200);
});

for (const signal of ['SIGINT', 'SIGTERM']) {
  process.on(signal, () => {
    isStopping = true;
    if (!server || server.exitCode !== null) process.exit(0);
    server.kill('SIGTERM');
  });
}
