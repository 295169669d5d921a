/*
 * Loads the build command only after node.mjs has accepted Node's version.
 */
import { run } from './node.mjs';

run(import('./commands/build.mjs'));
