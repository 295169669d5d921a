/** The same seed draws the same numbers, from 0 to below 1. For tests that walk about at random. */
export function random(seed: number) {
  let state = seed;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  const upTo = (count: number) => Math.floor(next() * count);
  const pick = <One>(list: readonly One[]): One => {
    const one = list[upTo(list.length)];
    if (one === undefined) throw new Error('There is nothing to pick from');
    return one;
  };
  return { next, upTo, pick };
}

export type Random = ReturnType<typeof random>;
