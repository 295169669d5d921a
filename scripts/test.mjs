/*
 * Runs the test command behind the version check that its import brings.
 */
import { run } from './node.mjs';

run(import('./commands/test.mjs'));
