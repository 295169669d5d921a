/*
 * Reaches the control command only once node.mjs has let this Node pass.
 */
import { run } from './node.mjs';

run(import('./commands/control.mjs'));
