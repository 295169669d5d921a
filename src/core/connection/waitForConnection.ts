import { select, take } from 'typed-redux-saga';
import { isConnected, presenceStatusChanged } from '../globalUI/state';

/** Returns as soon as the database can be reached. */
export function* waitForConnection() {
  while (!(yield* select(isConnected))) yield* take(presenceStatusChanged);
}
