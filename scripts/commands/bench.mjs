/*
 * Measures the program and exits with 1 when a promise is broken or a measurement throws.
 * Packages, browser and build come first, then Vite loads the TypeScript files of bench, and their
 * exported functions return rows with a value and its limit. The limits in milliseconds are
 * stretched by the slowness of the machine before the table is made.
 */
import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { requireBrowser } from '../browser.mjs';
import { installPackages } from '../packages.mjs';

installPackages();
await requireBrowser();
// Whoever stops the measurements also stops the servers that they have started.
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(1));
const built = spawnSync(process.execPath, ['scripts/build.mjs'], { stdio: 'inherit' });
// A build that a signal has ended has no status, and counts as failed too.
if (built.status !== 0) process.exit(built.status ?? 1);

/** It takes longer than all others together. */
const ONLY_WHEN_NAMED = 'walks.ts';
/**
 * Words pick files by a part of their name: "walk" is enough for walks.ts.
 */
const wanted = process.argv.slice(2);
const files = readdirSync('bench')
  .filter((name) => name.endsWith('.ts'))
  .filter((name) => (wanted.length === 0 ? name !== ONLY_WHEN_NAMED : wanted.some((word) => name.includes(word))));

const { createServer } = await import('vite');
const loader = await createServer({
  server: { middlewareMode: true, ws: false, hmr: false },
  appType: 'custom',
  logLevel: 'error',
});
const { speedOfMachine } = await loader.ssrLoadModule('/bench/machine.ts');
const speed = await speedOfMachine();
/** On a faster machine the limits stay: part of each time is spent waiting for a frame or an answer. */
const slowness = Math.max(1, 1 / speed);
console.log(
  `This machine is ${speed.toFixed(2)} times as fast as the one for which times are promised. ` +
    `Here, their limits are ${slowness === 1 ? 'the same' : `${slowness.toFixed(2)} times as long`}.`,
);
const rows = [];
let hasFailed = false;

for (const file of files) {
  const module = await loader.ssrLoadModule(`/bench/${file}`);
  for (const [name, bench] of Object.entries(module)) {
    if (!name.startsWith('bench') || typeof bench !== 'function') continue;
    console.log(`${file}: ${name} …`);
    try {
      rows.push(...(await bench()));
    } catch (error) {
      // One failed measurement spoils the result, but the others still run and get their rows.
      hasFailed = true;
      console.error(error);
    }
  }
}
await loader.close();

/**
 * Small values keep two decimals: 3.14159 becomes 3.14, while 1234.6 becomes 1,235.
 */
const write = (value, unit) => `${value.toLocaleString('en', { maximumFractionDigits: value < 10 ? 2 : 0 })} ${unit}`;
const table = [
  ['promise', 'measured', 'limit', ''],
  ...rows.map(({ name, value, unit, limit: promised, better }) => {
    // At speed 0.5 the slowness is 2, so a promise of 100 ms is held to 200 ms. Other units, such
    // as sizes, don't depend on speed.
    const limit = unit === 'ms' ? promised * slowness : promised;
    const isKept = better === 'less' ? value <= limit : value >= limit;
    hasFailed ||= !isKept;
    return [
      name,
      write(value, unit),
      `${better === 'less' ? 'at most' : 'at least'} ${write(limit, unit)}`,
      isKept ? 'kept' : 'BROKEN',
    ];
  }),
];
const widths = table[0].map((_, column) => Math.max(...table.map((row) => row[column].length)));
console.log(
  `\n${table
    .map((row) =>
      row
        .map((cell, column) => cell.padEnd(widths[column]))
        .join('  ')
        .trimEnd(),
    )
    .join('\n')}\n`,
);
process.exit(hasFailed ? 1 : 0);
