/** Sums by their names, in groups within groups. Null stands where a group is known to have none. */
export interface Figures {
  readonly [name: string]: Figures | number | null | undefined;
}

const isGroup = (value: Figures[string]): value is Figures => typeof value === 'object' && value !== null;

function sumOf(one: Figures[string], other: Figures[string]): Figures[string] {
  if (isGroup(one) && isGroup(other)) return addFigures(one, other);
  if (typeof one === 'number' && typeof other === 'number') return one + other;
  return other ?? one;
}

/** What stands on both sides is summed, the rest is taken from the side that has it. */
export function addFigures(one: Figures, other: Figures): Figures {
  const sums: Record<string, Figures[string]> = { ...one };
  for (const [name, value] of Object.entries(other)) sums[name] = sumOf(sums[name], value);
  return sums;
}

/** Collects sums one at a time. */
export function figuresCollector() {
  interface Group extends Record<string, Group | number> {}
  const all: Group = {};
  const figures: Figures = all;
  return {
    all: figures,
    add(path: readonly string[], amounts: Readonly<Record<string, number>>) {
      let group = all;
      for (const name of path) {
        const inner = group[name];
        const next: Group = typeof inner === 'object' ? inner : {};
        group[name] = next;
        group = next;
      }
      for (const [name, amount] of Object.entries(amounts)) {
        const former = group[name];
        group[name] = (typeof former === 'number' ? former : 0) + amount;
      }
    },
  };
}
