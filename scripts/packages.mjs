import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';

const packagesIn = (file) => JSON.parse(readFileSync(file, 'utf8')).packages;

/** Whether what is installed is what the lock file asks for. Packages for other systems may be missing. */
function areInstalled() {
  const record = 'node_modules/.package-lock.json';
  if (!existsSync(record)) return false;
  const installed = packagesIn(record);
  return Object.entries(packagesIn('package-lock.json')).every(
    ([path, { version, optional, link }]) =>
      path === '' || link || (installed[path] ? installed[path].version === version : optional),
  );
}

/** Installs what is missing, and nothing when all is there. */
export function installPackages() {
  if (areInstalled()) return;
  console.log('Installing packages …');
  // "ci" starts from nothing; an existing folder only needs what has changed.
  const command = existsSync('node_modules') ? 'install' : 'ci';
  const { status } = spawnSync('npm', [command, '--no-progress'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  if (status === 0) return;
  console.error('\n  The packages could not be installed: npm says why above. The first start needs a network.\n');
  process.exit(status ?? 1);
}
