import type { Action, ActionCreator } from './action';

type Handler<Slice, Payload> = (state: Slice, payload: Payload) => Slice;

interface SliceBuilder<Slice> {
  /** Handles the actions of one creator. A missing payload counts as an empty one. */
  on<Payload>(creator: ActionCreator<never, Payload>, handler: Handler<Slice, Payload>): SliceBuilder<Slice>;
  /** Handles every action for which the question is answered with yes, before the handlers of `on`. */
  when(question: (action: Action) => boolean, handler: Handler<Slice, unknown>): SliceBuilder<Slice>;
}

export type Reducer<Slice> = (state: Slice | undefined, action: Action) => Slice;

export function reducer<Slice>(initial: Slice, build: (slice: SliceBuilder<Slice>) => unknown): Reducer<Slice> {
  const byType = new Map<string, Handler<Slice, never>>();
  const questions: { question: (action: Action) => boolean; handler: Handler<Slice, unknown> }[] = [];
  const builder: SliceBuilder<Slice> = {
    on(creator, handler) {
      byType.set(creator.type, handler);
      return builder;
    },
    when(question, handler) {
      questions.push({ question, handler });
      return builder;
    },
  };
  build(builder);
  return (state = initial, action) => {
    const payload = action.payload ?? {};
    const asked = questions.find(({ question }) => question(action));
    if (asked) return asked.handler(state, payload);
    const handler = byType.get(action.type);
    return handler ? handler(state, payload as never) : state;
  };
}
