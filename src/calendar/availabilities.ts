import { buffers, eventChannel } from 'redux-saga';
import { call, delay, race, take } from 'typed-redux-saga';
import { AVAILABILITIES_WERE_INVALIDATED } from '../data/availabilities';
import { FirebaseEmitter } from '../data/events';
import { callLambda } from '../data/functions';

interface Invalidation {
  /** Days, "2026-05-10"; all when it names none. */
  readonly invalidatedDays?: readonly string[];
}

/** Changes that follow each other more quickly are told together. */
const PAUSE = 500;
const PAUSE_AFTER_FAILURE = 60_000;

/** Has the server prepare the free times of online booking again. Days wait until a call has succeeded. */
export function* cacheAvailabilities({ businessId }: { readonly businessId: string }): Generator {
  const events = eventChannel<Invalidation>(
    (emit) => FirebaseEmitter.addListener(AVAILABILITIES_WERE_INVALIDATED, emit).remove,
    buffers.expanding(),
  );
  try {
    let days: readonly string[] | undefined = [];
    while (true) {
      const hasFailed: boolean = days?.length !== 0;
      let next: Invalidation | undefined;
      if (hasFailed) ({ next } = yield* race({ next: take(events), isTime: delay(PAUSE_AFTER_FAILURE) }));
      else next = yield* take(events);
      while (next) {
        const added: readonly string[] | undefined = next.invalidatedDays;
        days = days && added && [...new Set([...days, ...added])];
        ({ next } = yield* race({ next: take(events), isQuiet: delay(PAUSE) }));
      }
      if (days?.length === 0) continue;
      try {
        yield* call(callLambda, 'cacheBusiness', { businessId, ...(days && { days }) });
        days = [];
      } catch (error) {
        console.warn('The free times of online booking wait for another attempt.', error);
      }
    }
  } finally {
    events.close();
  }
}
