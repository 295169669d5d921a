/*
 * Hands over to the start command when the imported version check passes.
 */
import { run } from './node.mjs';

run(import('./commands/start.mjs'));
