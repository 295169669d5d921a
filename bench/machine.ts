/**
 * The fastest run of `work` on the machine for which times are promised, in milliseconds: 8 cores, Node 20, with nothing
 * else going on. Whoever changes `work` measures it there anew.
 */
const PROMISED = 1.9;
const RUNS = 2_000;

/** A fixed piece of what server and page do most: records are made, written, read, sorted and found again. */
function work(): number {
  const made = Array.from({ length: 2_000 }, (_, index) => ({
    id: `customer-${(index * 7919) % 2_000}`,
    name: `Client ${index} Durand`,
    visits: [index % 50, index % 7],
  }));
  const read: typeof made = JSON.parse(JSON.stringify(made));
  const byId = new Map(read.toSorted((one, other) => (one.id < other.id ? -1 : 1)).map((each) => [each.id, each]));
  return made.reduce((sum, { id }) => sum + (byId.get(id)?.visits[0] ?? 0), 0);
}

/** How fast this machine is beside that one. The fastest run counts: what else goes on only makes runs longer. */
export function speedOfMachine(): number {
  const times = Array.from({ length: RUNS }, () => {
    const start = performance.now();
    work();
    return performance.now() - start;
  });
  return PROMISED / Math.min(...times);
}
