const RUNS = 500;

/** A fixed piece of what server and page do most: records are made, written, read, sorted and found again. */
function work() {
  const made = Array.from({ length: 2_000 }, (_, index) => ({
    id: `customer-${(index * 7919) % 2_000}`,
    name: `Client ${index} Durand`,
    visits: [index % 50, index % 7],
  }));
  const read = JSON.parse(JSON.stringify(made));
  const byId = new Map(read.toSorted((one, other) => (one.id < other.id ? -1 : 1)).map((each) => [each.id, each]));
  return made.reduce((sum, { id }) => sum + (byId.get(id)?.visits[0] ?? 0), 0);
}

const times = Array.from({ length: RUNS }, () => {
  const start = performance.now();
  work();
  return performance.now() - start;
});
console.log(Math.min(...times));
