import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { installPackages } from '../packages.mjs';

installPackages();
process.env.NODE_ENV = 'production';

const shared = ['package-lock.json', 'vite.config.ts', 'tsconfig.json'];

const targets = {
  server: {
    sources: ['server', 'src', ...shared],
    options: { ssr: 'server/index.ts', target: 'node20', copyPublicDir: false },
  },
  app: {
    sources: ['src', 'public', 'index.html', ...shared],
    options: {},
  },
};

function* filesOf(path) {
  if (!existsSync(path)) return;
  if (!statSync(path).isDirectory()) yield path;
  else for (const name of readdirSync(path).sort()) yield* filesOf(join(path, name));
}

/** Changes when a source is changed, added or removed; tests are no sources. */
function markOf(sources) {
  const hash = createHash('sha256');
  for (const file of sources.flatMap((source) => [...filesOf(source)])) {
    if (/\.(test|fake)\.\w+$/.test(file)) continue;
    const { size, mtimeMs } = statSync(file);
    hash.update(`${file} ${size} ${mtimeMs}\n`);
  }
  return hash.digest('hex');
}

const pack = promisify(brotliCompress);

/** Packs the code once: a server that did it at the first request would keep the first tablet waiting. */
async function packCode(folder) {
  const files = [...filesOf(folder)].filter((file) => /\.(js|css|wasm)$/.test(file));
  await Promise.all(files.map(async (file) => writeFile(`${file}.br`, await pack(await readFile(file)))));
}

/** Builds what has changed since the last time. A new build takes the place of the old one only when it is complete. */
async function buildStale() {
  for (const [name, { sources, options }] of Object.entries(targets)) {
    const folder = join('dist', name);
    const markFile = join('dist', `${name}.mark`);
    const mark = markOf(sources);
    if (existsSync(folder) && existsSync(markFile) && readFileSync(markFile, 'utf8') === mark) continue;
    console.log(`Building the ${name === 'app' ? 'application' : 'server'} …`);
    const { build } = await import('vite');
    const fresh = `${folder}.${process.pid}.new`;
    const former = `${folder}.${process.pid}.old`;
    mkdirSync('dist', { recursive: true });
    try {
      await build({ logLevel: 'error', build: { ...options, outDir: fresh, emptyOutDir: true } });
      if (name === 'app') await packCode(join(fresh, 'assets'));
      if (existsSync(folder)) renameSync(folder, former);
      renameSync(fresh, folder);
      writeFileSync(markFile, mark);
    } finally {
      rmSync(fresh, { recursive: true, force: true });
      rmSync(former, { recursive: true, force: true });
    }
  }
}

await buildStale().catch((error) => {
  console.error(error.message);
  process.exit(1);
});
