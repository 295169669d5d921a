import { execFileSync } from 'node:child_process';

/**
 * Milliseconds of the fastest run of `work.mjs` on the machine for which times are promised. There a day of 40 staff was
 * redrawn in 28 ms; a machine that takes 1.9 ms for the work needs 46. Whoever changes the work measures it anew.
 */
const PROMISED = 1.9 * (28 / 46);
/** Now and then a whole process is slower than the machine. */
const PROCESSES = 5;

/** How fast this machine is beside that one. The fastest run counts: what else goes on only makes runs longer. */
export function speedOfMachine(): number {
  const measure = () => Number(execFileSync(process.execPath, ['bench/work.mjs'], { encoding: 'utf8' }));
  return PROMISED / Math.min(...Array.from({ length: PROCESSES }, measure));
}
