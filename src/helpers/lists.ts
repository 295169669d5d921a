type Missing = null | undefined;

/** The database gives a list back as an array with holes, or as a record "0", "1", … when entries were removed. */
export const asList = <Item>(
  list: readonly (Item | Missing)[] | Readonly<Record<string, Item | Missing>> | Missing,
): Item[] => Object.values(list ?? {}).filter((item): item is Item => item !== null && item !== undefined);

export const times = <Item>(count: number, make: (index: number) => Item): Item[] =>
  Array.from({ length: count }, (_, index) => make(index));

/** The whole numbers from the first to the last, both included, upwards or downwards. */
export const range = (first: number, last: number, step = 1): number[] =>
  times(Math.floor(Math.abs(last - first) / step) + 1, (index) => first + index * step * Math.sign(last - first));

/** Cuts a list into rows of one size; `fill` completes the last row with nulls. */
export function chunkBy<Item>(list: readonly Item[], size: number, fill?: false): Item[][];
export function chunkBy<Item>(list: readonly Item[], size: number, fill: boolean): (Item | null)[][];
export function chunkBy<Item>(list: readonly Item[], size: number, fill = false): (Item | null)[][] {
  return times(Math.ceil(list.length / size), (row) => {
    const items = list.slice(row * size, (row + 1) * size);
    return fill ? times(size, (index) => items[index] ?? null) : items;
  });
}

/** The entries that somebody added to a list, or took from it, on top of what others have made of it meanwhile. */
export const editedList = <Item>(list: {
  readonly loaded: readonly Item[];
  readonly wanted: readonly Item[];
  readonly present: readonly Item[];
}): Item[] => {
  const [loaded, wanted] = [new Set(list.loaded), new Set(list.wanted)];
  const kept = list.present.filter((item) => wanted.has(item) || !loaded.has(item));
  return [...new Set([...kept, ...list.wanted.filter((item) => !loaded.has(item))])];
};
