import { bundle } from '../platform/bundle';
import { goesOnWithoutOwn, onLostDatabase } from '../platform/databases';
import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import { forgetSignIn } from '../platform/firebase/keptSignIn';
import { raise, raiseLater } from './events';
import { endListeners } from './listening';
import { followShard } from './shards';

/** Sign-in and everything around it. Who is signed in is told by events, never by results. */

let uid: string | null = null;

/** Id of the signed-in professional, or null. */
export const signedInUser = (): string | null => uid;

let signIns = 0;

/** Another number after every sign-in and sign-out. */
export const signInCount = (): number => signIns;

function accountHasChanged(now: string | null): void {
  signIns += 1;
  uid = now;
  if (!uid) {
    endListeners('salon', 'account');
    followShard(null);
  }
  raise('AUTH_STATUS_CHANGED', uid ? { uid } : {});
}

BVFirebaseManager.listen((event) => {
  if (event.about !== 'account') return;
  // While this window slept, another one may have signed out and somebody else in: nothing of the former may stay.
  if (uid && event.uid && uid !== event.uid) accountHasChanged(null);
  accountHasChanged(event.uid);
});

export function monitorAuth(): Promise<void> {
  // Nobody could sign in any more.
  onLostDatabase(() => uid || bundle.restartOnceReachable());
  return BVFirebaseManager.call('watchAccount');
}

/**
 * The answer of the accounts is an event: "AUTH_STATUS_CHANGED", or "FIREBASE_USER_AUTH_FAILED" with the credentials.
 * Without an answer it rejects, with "NETWORK_ERROR" or "TOO_MANY_ATTEMPTS".
 */
export async function authWithEmailAndPassword(email: string, password: string): Promise<void> {
  const isAccepted = await BVFirebaseManager.call('signIn', email, password);
  if (!isAccepted) raiseLater('FIREBASE_USER_AUTH_FAILED', { credentials: { email, password } });
}

/** Resolves with the id of the new user. A weak password rejects with the message "WEAK_PASSWORD". */
export const createAccount = (email: string, password: string): Promise<string> =>
  BVFirebaseManager.call('createAccount', email, password);

/** True when the password is right; the sign-in then counts as made now. */
export const confirmPassword = (email: string, password: string): Promise<boolean> =>
  BVFirebaseManager.call('confirmPassword', email, password);

export async function sendPasswordResetEmail(email: string): Promise<true> {
  await BVFirebaseManager.call('sendPasswordReset', email);
  return true;
}

export async function unauth(): Promise<void> {
  endListeners('salon', 'account');
  if (!goesOnWithoutOwn()) {
    await BVFirebaseManager.call('signOut');
    return;
  }
  // The client has lost the storage in which it keeps the sign-in, and only a new page gives it back.
  await forgetSignIn();
  await bundle.restartOnceReachable();
}

/** The token that server functions are shown. Rejects when nobody is signed in. */
export const getAuthToken = (): Promise<string> => BVFirebaseManager.call('token');
export const getUserToken = getAuthToken;

export const signInWithToken = (token: string): Promise<void> => BVFirebaseManager.call('signInWithToken', token);

export const setLanguageCode = (code: string): Promise<void> => BVFirebaseManager.call('setLanguage', code);
