export interface Action<Payload = unknown> {
  readonly type: string;
  readonly payload: Payload;
}

/** Makes actions of one type. Stands for its own type wherever a pattern is awaited (`takeEvery(creator, …)`). */
export interface ActionCreator<Args extends readonly unknown[], Payload> {
  (...args: Args): { type: string; payload: Payload };
  readonly type: string;
  toString(): string;
}

/** A creator whose payload is made from positional arguments. */
export function preparedAction<Args extends readonly unknown[], Payload>(
  type: string,
  prepare: (...args: Args) => Payload,
): ActionCreator<Args, Payload> {
  const creator = (...args: Args) => ({ type, payload: prepare(...args) });
  return Object.assign(creator, { type, toString: () => type });
}

type Arguments<Payload extends object> = Partial<Payload> extends Payload ? [args?: Payload] : [args: Payload];

/** A creator that picks the listed keys, and only those, from its argument into the payload. */
export function action<Payload extends object = Record<never, never>>(
  type: string,
  keys: readonly (keyof Payload & string)[] = [],
): ActionCreator<Arguments<Payload>, Payload> {
  return preparedAction(type, (...[args]: Arguments<Payload>) => {
    const given: Partial<Payload> = args ?? {};
    return Object.fromEntries(keys.map((key) => [key, given[key]])) as Payload;
  });
}
