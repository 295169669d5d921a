/*
 * Makes sure that a browser can be found, or ends the process. The test is findBrowser from the
 * journeys, which throws when there is none. Between two such tests one source is tried; what its
 * installation returns is not looked at, because the next test tells.
 */
import { spawnSync } from 'node:child_process';

const run = (program, ...words) =>
  spawnSync(program, words, {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  }).status === 0;

/** Ways to a Chromium for a machine that has none. */
const sources = [
  {
    name: "Debian's chromium-headless-shell",
    // A program that can't be started has the status null, so a system without apt-get moves on to
    // the next source.
    isOpen: () => process.getuid?.() === 0 && run('apt-get', '--version'),
    get: () =>
      run('apt-get', 'update') && run('apt-get', 'install', '-y', '--no-install-recommends', 'chromium-headless-shell'),
  },
  {
    name: 'the Chromium of playwright-core',
    isOpen: () => true,
    get: () => run(process.execPath, 'node_modules/playwright-core/cli.js', 'install', '--no-shell', 'chromium'),
  },
];

/** Journeys and measurements need a browser, and get one before anybody has waited for the rest. */
export async function requireBrowser() {
  // Imported only here: callers install the packages first, and a static import would be resolved
  // before that.
  const { runnerImport } = await import('vite');
  const { module } = await runnerImport('./journeys/browsers.ts', { configFile: false, logLevel: 'error' });
  const failure = () => {
    try {
      module.findBrowser();
    } catch (error) {
      return error;
    }
  };
  for (const { name, isOpen, get } of module.browserName === 'chromium' ? sources : []) {
    if (!failure()) return;
    if (!isOpen()) continue;
    console.log(`This machine has no Chromium. Installing ${name} …`);
    get();
  }
  const error = failure();
  if (!error) return;
  console.error(`\n  ${error.message}\n`);
  process.exit(1);
}
