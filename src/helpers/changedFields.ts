import { deepEqual } from './deepEqual';

/**
 * What a form would store otherwise than when it opened, so that a save leaves alone what others have changed meanwhile.
 * Missing and null are the same. Of fields that belong together, all are given when one has changed.
 */
export function changedFields<Fields extends object>(
  was: Fields,
  now: Fields,
  together: readonly (readonly (keyof Fields)[])[] = [],
): Partial<Fields> {
  const fields = Object.keys(now) as (keyof Fields)[];
  const changed = new Set(fields.filter((field) => !deepEqual(now[field] ?? null, was[field] ?? null)));
  for (const group of together) {
    if (group.some((field) => changed.has(field))) for (const field of group) changed.add(field);
  }
  return Object.fromEntries([...changed].map((field) => [field, now[field]])) as Partial<Fields>;
}
