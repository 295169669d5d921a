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

type Arguments<Payload extends object> = Partial<Payload> extends Payload ? [payload?: Payload] : [payload: Payload];

/** A creator that takes its payload as one record: `action<{ discountId: string }>('USER_DELETED_DISCOUNT')`. */
export const action = <Payload extends object = Record<never, never>>(
  type: string,
): ActionCreator<Arguments<Payload>, Payload> =>
  preparedAction(type, (...[payload]: Arguments<Payload>) => payload ?? ({} as Payload));
