import { buffers, eventChannel } from 'redux-saga';
import { delay, put, take } from 'typed-redux-saga';
import type { Action } from '../core/store/action';
import type { Query, Stored } from '../platform/firebase/protocol';
import { type Belonging, listenToValue, stopListening } from './listening';
import { databaseOf } from './shards';

const PAUSE_BEFORE_RESTART = 5000;

interface Followed {
  /** What it belongs to, and ends with: the open salon, unless told. */
  readonly of?: Belonging;
  readonly query?: Query;
}

/**
 * Follows what stands at a path for as long as its task runs: it arrives whole, at the start and after every change,
 * and only the newest counts. Whoever reads it in makes it sound (`keepEqual` lays it over what is held). What fails,
 * the start of the listener too, is tried again.
 */
export function* follow<Value = Stored>(
  path: string,
  toAction: (value: Value) => Action,
  { of = 'salon', query }: Followed = {},
): Generator {
  const name = `followed ${path}${query ? JSON.stringify(query) : ''}`;
  while (true) {
    const news = eventChannel<{ value: Stored } | { error: unknown }>((emit) => {
      listenToValue({ name, of, database: databaseOf(path), path, query }, (value) => emit({ value })).catch(
        (error: unknown) => emit({ error }),
      );
      return () => void stopListening(name);
    }, buffers.sliding(1));
    try {
      while (true) {
        const heard = yield* take(news);
        if ('error' in heard) throw heard.error;
        yield* put(toAction(heard.value));
      }
    } catch (error) {
      console.warn(`What stands at "${path}" could not be taken in; it is asked for again.`, error);
    } finally {
      news.close();
    }
    yield* delay(PAUSE_BEFORE_RESTART);
  }
}
