import { COLORS_BY_NAME } from '../../src/helpers/palette';

/** Children of a place that are made one after the other, so that a large salon is never whole in memory. */
export type Children = () => Iterable<readonly [key: string, value: unknown]>;

export const areMadeLater = (value: unknown): value is Children => typeof value === 'function';

/** Records under new keys, each told its place in the list, from 1 on. */
export function keyed<T, R>(
  items: readonly T[],
  newId: () => string,
  record: (item: T, sort: number) => R,
): Record<string, R> {
  return Object.fromEntries(items.map((item, index) => [newId(), record(item, index + 1)]));
}

export function colorOf(name: string): string {
  return found(COLORS_BY_NAME[name], name);
}

/** What was looked up; a name that leads nowhere is a slip in the description of a salon. */
export function found<T>(value: T | undefined, name: string): T {
  if (value === undefined) throw new Error(`The demo salon has no "${name}"`);
  return value;
}

export function total(numbers: readonly number[]): number {
  return numbers.reduce((sum, number) => sum + number, 0);
}

/** In the order in which each group is first met. */
export function grouped<T, K>(items: readonly T[], groupOf: (item: T) => K): Map<K, T[]> {
  const groups = new Map<K, T[]>();
  for (const item of items) {
    const group = groups.get(groupOf(item)) ?? [];
    groups.set(groupOf(item), group);
    group.push(item);
  }
  return groups;
}
