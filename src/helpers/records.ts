type PlainRecord = Readonly<Record<string, unknown>>;

/** A record of plain data, as opposed to a list, a date or an immutable collection. */
export const isPlainRecord = (value: unknown): value is PlainRecord => {
  if (typeof value !== 'object' || value === null) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
};

/** Follows the keys into a record whose type is not known. With a fallback, that stands in for what counts as false. */
export function safeRead(record: unknown, path: readonly (string | number)[] = [], fallback?: unknown): unknown {
  const found = path.reduce<unknown>(
    (value, key) =>
      typeof value === 'object' && value !== null && Object.hasOwn(value, key)
        ? (value as PlainRecord)[key]
        : undefined,
    record ?? {},
  );
  return fallback !== undefined && !found ? fallback : found;
}

/** The record without missing and null entries, at every depth. Lists become records of their positions. */
export const removeEmpty = (record: PlainRecord | readonly unknown[]): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(record)
      .filter(([, value]) => value !== null && value !== undefined)
      .map(([key, value]) => [key, Array.isArray(value) || isPlainRecord(value) ? removeEmpty(value) : value]),
  );

export const reduce = <Value, Result>(
  record: Readonly<Record<string, Value>> | null | undefined,
  fold: (accumulator: Result, value: Value, key: string) => Result,
  initial: Result,
): Result => Object.entries(record ?? {}).reduce((result, [key, value]) => fold(result, value, key), initial);

/** The entries under paths that begin with the given one, as a write of several places needs them. */
export const below = <Value>(path: string, record: Readonly<Record<string, Value>>): Record<string, Value> =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [`${path}/${key}`, value]));
