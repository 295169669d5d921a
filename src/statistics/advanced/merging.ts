type Tree = Readonly<Record<string, unknown>>;

const isTree = (value: unknown): value is Tree => typeof value === 'object' && value !== null && !Array.isArray(value);

const numberOf = (value: unknown): number => Number(value ?? 0) || 0;

function mergeValues(key: string, one: unknown, other: unknown): unknown {
  if (key === 'createdAt') return one || other;
  if (typeof one === 'number' || typeof other === 'number') return numberOf(one) + numberOf(other);
  if (isTree(one) && isTree(other)) return mergeTwo(one, other);
  return other ?? one;
}

/** Keys come from outside: a map takes each of them as nothing but a key. */
function mergeTwo(one: Tree, other: Tree): Tree {
  const merged = new Map(Object.entries(one));
  for (const [key, value] of Object.entries(other)) merged.set(key, mergeValues(key, merged.get(key), value));
  return Object.fromEntries(merged);
}

/** Nothing is merged into an empty record. */
type Merged<Stats> = Record<never, never> extends Stats ? Stats : Partial<Stats>;

/** Adds numbers up at any depth; of several creation times the first one counts. */
export function mergeStats<Stats extends object>(records: readonly (Stats | null | undefined)[]): Merged<Stats>;
export function mergeStats(records: readonly (Tree | null | undefined)[]): Tree {
  return records.reduce<Tree>((merged, record) => (record ? mergeTwo(merged, record) : merged), {});
}
