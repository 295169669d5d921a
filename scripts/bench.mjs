/*
 * Checks Node's version through its import before the measuring command is loaded.
 */
import { run } from './node.mjs';

run(import('./commands/bench.mjs'));
