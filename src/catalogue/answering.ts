import { call, select, takeEvery } from 'typed-redux-saga';
import { currentBusinessId } from '../core/globalUI/state';
import { attempt } from '../core/guarded';
import type { ActionCreator } from '../core/store/action';
import type { State } from '../core/store/state';
import { persist, pushIds } from '../data/database';
import type { Values } from './commands';

export interface Moment {
  readonly businessId: string;
  readonly at: number;
  readonly newId: () => string;
}

/** Answers every action of a kind with one write: what the command makes of it, by paths from the root. */
export const answering =
  <Catalogue>(read: (state: State) => Catalogue) =>
  <Payload>(
    creator: ActionCreator<never, Payload>,
    command: (payload: Payload, catalogue: Catalogue, moment: Moment) => Values,
    idsNeeded: (payload: Payload) => number = () => 1,
  ) =>
    takeEvery(creator.type, ({ payload }: { type: string; payload: Payload }) =>
      attempt(function* writeCommand() {
        const businessId = yield* select(currentBusinessId);
        if (!businessId) return;
        const ids = [...(yield* call(pushIds, `businesses/${businessId}`, idsNeeded(payload)))];
        const moment = { businessId, at: Date.now(), newId: () => ids.shift() ?? '' };
        const values = command(payload, yield* select(read), moment);
        if (Object.keys(values).length > 0) yield* call(persist, '/', values);
      }),
    );
