import { buffers, eventChannel } from 'redux-saga';
import { call, delay, put, take } from 'typed-redux-saga';
import { FirebaseEmitter } from '../../data/events';
import type { Stored } from '../../platform/firebase/protocol';
import type { Action } from './action';

type Body = Readonly<Record<string, Stored>>;

interface Monitor {
  /** The event that the listener raises. */
  readonly event: string;
  readonly start: () => Promise<unknown>;
  readonly stop?: () => unknown;
  /** The action for an event, or nothing. */
  readonly toAction: (body: Body) => Action | undefined;
  /**
   * Every event holds the whole collection, which is the usual case: then only the newest counts. Set to false for
   * single changes, of which none may be lost.
   */
  readonly isWhole?: boolean;
}

const PAUSE_BEFORE_RESTART = 5000;

/** Turns the events of a listener into actions until the task is cancelled. A listener that fails is started again. */
export function* monitor({ event, start, stop, toAction, isWhole = true }: Monitor): Generator {
  while (true) {
    const events = eventChannel<Body>(
      (emit) => FirebaseEmitter.addListener(event, emit).remove,
      isWhole ? buffers.sliding(1) : buffers.expanding(),
    );
    try {
      yield* call(start);
      while (true) {
        const action = toAction(yield* take(events));
        if (action) yield* put(action);
      }
    } catch (error) {
      console.warn(`The monitor of ${event} failed and starts again.`, error);
    } finally {
      events.close();
      stop?.();
    }
    yield* delay(PAUSE_BEFORE_RESTART);
  }
}
