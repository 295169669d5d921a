import { type SagaGenerator, select } from 'typed-redux-saga';
import { isConnected } from '../core/globalUI/state';

/** Why no money has moved, as the end of a key of `pos/paymentForm/error`. */
export class NotSettled extends Error {}

export function* needConnection(): SagaGenerator<void> {
  if (!(yield* select(isConnected))) throw new NotSettled('cardNeedsConnection');
}
