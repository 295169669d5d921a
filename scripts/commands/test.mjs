/*
 * Runs the checks one after another, each in its own process, and stops at the first that fails.
 * The counts printed at the end are therefore reached only when every step has passed.
 */
import { spawnSync } from 'node:child_process';
import { mkdirSync, readFileSync } from 'node:fs';
import { requireBrowser } from '../browser.mjs';
import { installPackages } from '../packages.mjs';

installPackages();
await requireBrowser();
mkdirSync('node_modules/.cache', { recursive: true });

function run(title, file, ...words) {
  console.log(`\n— ${title}`);
  const { status } = spawnSync(process.execPath, [file, ...words], { stdio: 'inherit' });
  if (status !== 0) {
    console.error(`\n${title}: failed`);
    process.exit(status || 1);
  }
}

const counts = { passed: 0, failed: 0, skipped: 0 };

function runTests(title, ...words) {
  // "Unit tests" reports to unit-tests.json, so the two test runs don't overwrite each other.
  const report = `node_modules/.cache/${title.replaceAll(' ', '-').toLowerCase()}.json`;
  run(
    title,
    'node_modules/vitest/vitest.mjs',
    'run',
    ...words,
    '--reporter=default',
    '--reporter=json',
    `--outputFile=${report}`,
  );
  // Can be read now because run returns only after Vitest has ended well.
  const { numPassedTests, numFailedTests, numPendingTests, numTodoTests } = JSON.parse(readFileSync(report, 'utf8'));
  counts.passed += numPassedTests;
  counts.failed += numFailedTests;
  counts.skipped += numPendingTests + numTodoTests;
}

run('Types', 'node_modules/typescript/bin/tsc', '--noEmit');
// In a log its colours would be longer than its words.
run('Lint', 'node_modules/@biomejs/biome/bin/biome', 'ci', ...(process.stdout.isTTY ? [] : ['--colors=off']));
runTests('Unit tests');
// Comes before the journeys, so that a broken build ends the run before they start.
run('Build', 'scripts/build.mjs');
runTests('Journeys', '--config', 'journeys/vitest.config.ts');

console.log(`\n${counts.passed} passed, ${counts.failed} failed${counts.skipped ? `, ${counts.skipped} skipped` : ''}`);
