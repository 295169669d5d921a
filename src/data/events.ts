import { Emitter } from '../platform/Emitter';
import type { Stored } from '../platform/firebase/protocol';

type Payload = Readonly<Record<string, Stored>>;

interface FirebaseEvents {
  /** Becomes the action of this type. */
  FIREBASE_EVENT: { readonly type: string; readonly payload: Payload };
  AVAILABILITIES_WERE_INVALIDATED: { readonly invalidatedDays?: readonly string[] };
  /** A collection, whole, under one key. The event has the name of the action that it leads to. */
  [collection: string]: Payload;
}

/** Where everything arrives that happens in the database and the accounts. */
export const FirebaseEmitter = new Emitter<FirebaseEvents>();

export const raise = (type: string, payload: Payload = {}): void =>
  FirebaseEmitter.emit('FIREBASE_EVENT', { type, payload });

/** After the call that causes it has answered: callers start to wait only then. */
export const raiseLater = (type: string, payload?: Payload): void => {
  setTimeout(() => raise(type, payload));
};
