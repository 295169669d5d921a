export const noop = (): void => {};

/** Remembers every result for good: for few arguments and results that never change. */
export function memoize<Argument, Result>(
  make: (argument: Argument) => Result,
  keyOf: (argument: Argument) => unknown,
): (argument: Argument) => Result {
  const results = new Map<unknown, { readonly result: Result }>();
  return (argument) => {
    const key = keyOf(argument);
    const known = results.get(key) ?? { result: make(argument) };
    results.set(key, known);
    return known.result;
  };
}
