interface Sortable {
  readonly sort?: number | null;
  readonly name?: string | null;
}

export const compareTexts = (a: string, b: string): number => (a < b ? -1 : a > b ? 1 : 0);

/** Entries with a `sort` come first, in its order; the others follow by name. A `sort` of 0 counts as none. */
export function bySortThenName(a: Sortable, b: Sortable): number {
  if (a.sort && b.sort) return a.sort - b.sort;
  if (a.sort || b.sort) return a.sort ? -1 : 1;
  return compareTexts(a.name ?? '', b.name ?? '');
}

interface Binding {
  readonly startTime: number;
  readonly duration: number;
}

export const sortBindings = (a: Binding, b: Binding): number => a.startTime - b.startTime || a.duration - b.duration;
