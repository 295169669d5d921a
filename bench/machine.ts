import { execFileSync } from 'node:child_process';

/**
 * Milliseconds of the fastest run of `work.mjs` on the machine for which times are promised. There a day of 40 staff was
 * redrawn in 28 ms; a machine that takes 1.9 ms for the work needs 46. Whoever changes the work measures it anew.
 */
const PROMISED = 1.9 * (28 / 46);

/** A machine that others share can be slower for seconds: the work is done some times, with pauses. */
const TIMES = 6;
const PAUSE = 3000;

/** How fast this machine is beside that one. The fastest run counts: what else goes on only makes runs longer. */
export async function speedOfMachine(): Promise<number> {
  let fastest = Number.POSITIVE_INFINITY;
  for (let time = 0; time < TIMES; time += 1) {
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
    fastest = Math.min(fastest, Number(execFileSync(process.execPath, ['bench/work.mjs'], { encoding: 'utf8' })));
  }
  return PROMISED / fastest;
}
