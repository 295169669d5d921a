import { Map } from 'immutable';

/** So long may one stretch of work keep the page from drawing. */
const STRETCH = 5;
const FEW = 100;

/** One turn of the page: taps and frames come first. */
const turn = () => new Promise<void>((resolve) => setImmediate(resolve));

/** For a long work that hands the page back from time to time: `if (pace.isLate()) await pace.rest()`. */
export function paced() {
  let begin = performance.now();
  return {
    isLate: () => performance.now() - begin > STRETCH,
    rest: async () => {
      await turn();
      begin = performance.now();
    },
  };
}

/** Does the same work for many items without stopping the page. Works that follow each other share their pace. */
export async function inSlices<Item>(items: Iterable<Item>, work: (item: Item) => void, pace = paced()): Promise<void> {
  for (const item of items) {
    work(item);
    if (pace.isLate()) await pace.rest();
  }
}

/** Builds a large collection beside the store, to be dispatched as one action. */
export async function buildInSlices<Entry>(records: Readonly<Record<string, Entry>>): Promise<Map<string, Entry>> {
  const entries = Object.entries(records);
  if (entries.length <= FEW) return Map(entries);
  const built = Map<string, Entry>().asMutable();
  await inSlices(entries, ([key, entry]) => built.set(key, entry));
  return built.asImmutable();
}
