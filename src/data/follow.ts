import { buffers, eventChannel } from 'redux-saga';
import { delay, put, take } from 'typed-redux-saga';
import type { Action } from '../core/store/action';
import type { Query, Stored } from '../platform/firebase/protocol';
import { listenToValue, stopListening } from './listening';
import { databaseOf } from './shards';

const PAUSE_BEFORE_RESTART = 5000;

/**
 * Follows what stands at a path for as long as its task runs: it arrives whole, at the start and after every change,
 * and only the newest counts. Whoever reads it in makes it sound (`keepEqual` lays it over what is held).
 */
export function* follow<Value = Stored>(path: string, toAction: (value: Value) => Action, query?: Query): Generator {
  while (true) {
    const name = `followed ${path}${query ? ` by ${query.orderBy}` : ''}`;
    const values = eventChannel<{ value: Stored }>((emit) => {
      listenToValue({ name, of: 'salon', database: databaseOf(path), path, query }, (value) => emit({ value })).catch(
        (error: unknown) => console.warn(`"${path}" could not be followed.`, error),
      );
      return () => void stopListening(name);
    }, buffers.sliding(1));
    try {
      while (true) {
        const { value } = yield* take(values);
        yield* put(toAction(value));
      }
    } catch (error) {
      console.warn(`What stands at "${path}" could not be taken in; it is asked for again.`, error);
    } finally {
      values.close();
    }
    yield* delay(PAUSE_BEFORE_RESTART);
  }
}
