import { deepEqual } from './deepEqual';
import { isPlainRecord } from './records';

/** A record of which any part may be missing, at every depth. Lists are whole. */
export type Part<Whole> = Whole extends readonly unknown[] | ((...args: never) => unknown)
  ? Whole
  : Whole extends object
    ? { readonly [Key in keyof Whole]?: Part<Whole[Key]> }
    : Whole;

const laidOver = (former: unknown, incoming: unknown): unknown => {
  if (incoming === undefined || deepEqual(former, incoming)) return former;
  if (!isPlainRecord(former) || !isPlainRecord(incoming)) return incoming;
  const changes = Object.entries(incoming)
    .map(([key, value]) => [key, laidOver(Object.hasOwn(former, key) ? former[key] : undefined, value)] as const)
    .filter(([key, value]) => value !== undefined && !(Object.hasOwn(former, key) && former[key] === value));
  return changes.length === 0 ? former : { ...former, ...Object.fromEntries(changes) };
};

/**
 * Lays what came in over what was there: records are joined, lists and all else replaced. What is missing (undefined)
 * changes nothing, null is a value. Parts that stay equal stay the same object.
 */
export const overlay = <Whole>(former: Whole, incoming: Part<Whole> | undefined): Whole =>
  laidOver(former, incoming) as Whole;
