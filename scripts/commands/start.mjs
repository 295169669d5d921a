import { spawnSync } from 'node:child_process';
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { installPackages } from '../packages.mjs';
import { endWithNpm } from '../parent.mjs';

installPackages();
endWithNpm();
// A process of its own: the server keeps none of the builder's memory.
const { status } = spawnSync(process.execPath, ['scripts/build.mjs'], { stdio: 'inherit' });
if (status !== 0) process.exit(status ?? 1);
process.env.NODE_ENV ??= 'production';
// From here on this process is the server, also for itself when it starts a helper.
process.argv[1] = resolve('dist/server/index.js');
await import(pathToFileURL(process.argv[1]).href);
