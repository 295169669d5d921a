/**
 * The pairs of neighbouring letters of a text, without its spaces. One that comes a second time counts apart, so that
 * the pairs that two texts share are those that both sets hold.
 */
export function letterPairs(text: string): readonly string[] {
  const letters = text.replace(/\s+/g, '');
  // A single letter is only like itself.
  if (letters.length < 2) return [`=${letters}`];
  const counts = new Map<string, number>();
  return Array.from({ length: letters.length - 1 }, (_, index) => {
    const pair = letters.slice(index, index + 2);
    const count = counts.get(pair) ?? 0;
    counts.set(pair, count + 1);
    return count ? `${pair}${count}` : pair;
  });
}

/** Twice the shared pairs by all pairs: 1 for texts that are equal, 0 for those that have nothing in common. */
export function similarity(one: ReadonlySet<string>, other: ReadonlySet<string>): number {
  let shared = 0;
  for (const pair of one) if (other.has(pair)) shared += 1;
  return (2 * shared) / (one.size + other.size);
}

/** From here on, a name alone makes a pair. */
export const MUCH_ALIKE = 0.75;

/**
 * Two texts that are much alike share at least one of the rarer pairs of each: so many of its pairs that the others
 * would not do. Whoever looks only there has to compare few texts with each other and misses none.
 */
export function telltales(pairs: readonly string[], frequency: ReadonlyMap<string, number>): readonly string[] {
  const needed = Math.ceil((MUCH_ALIKE * pairs.length) / (2 - MUCH_ALIKE));
  const rareness = (pair: string) => frequency.get(pair) ?? 0;
  return [...pairs].sort((a, b) => rareness(a) - rareness(b) || (a < b ? -1 : 1)).slice(0, pairs.length - needed + 1);
}
