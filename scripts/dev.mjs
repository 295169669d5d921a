/*
 * Starts the development command, which a Node that is too old never gets to read.
 */
import { run } from './node.mjs';

run(import('./commands/dev.mjs'));
