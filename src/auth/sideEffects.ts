import {
  all,
  call,
  delay,
  fork,
  put,
  race,
  type SagaGenerator,
  select,
  spawn,
  take,
  takeLatest,
} from 'typed-redux-saga';
import { changeBusiness, userSelectBusiness } from '../core/business/actions';
import { patiently } from '../core/connection/patience';
import { waitForConnection } from '../core/connection/waitForConnection';
import { env } from '../core/environment';
import {
  appHasLoaded,
  appLoadedStateChanged,
  currentBusinessChanged,
  currentBusinessId,
  currentDropdownChanged,
  isConnected,
} from '../core/globalUI/state';
import { attempt } from '../core/guarded';
import { clearLocalSettings, getStaysSignedIn, setLastAuthEmail, setStaysSignedIn } from '../core/localSettings';
import { finishedRegistration } from '../core/registrationLink';
import { loadedSalonCode, loadSalonCode } from '../core/salonCode';
import { leavesBusiness, signsOut } from '../core/store/leaving';
import type { State } from '../core/store/state';
import {
  authWithEmailAndPassword,
  confirmPassword,
  createAccount,
  getAuthToken,
  signInWithToken,
  unauth,
} from '../data/accounts';
import { fetch, fetchPro } from '../data/database';
import { callLambda } from '../data/functions';
import { monitorPasswordResets, monitorPro } from '../data/monitors';
import { ifPossible } from '../helpers/errors';
import { MissingCode } from '../platform/code';
import { systemName } from '../platform/system';
import type { AccessLists, AuthError, NamedBusiness, Professional } from './records';
import {
  authStatusChanged,
  businessesOf,
  creatingProfile,
  currentProChanged,
  currentUserEmail,
  currentUserId,
  firebaseAuthTimedOut,
  firebaseUserAuthFailed,
  hasProFirebaseData,
  loadingFailed,
  passwordConfirmationFailed,
  passwordConfirmationWasRequired,
  passwordWasConfirmed,
  proHasChanged,
  setupUserProfile,
  storeAvailableBusinessName,
  userAuthFailed,
  userConfirmedPassword,
  userPasswordWasReset,
  userRequestedAuth,
  userRequestedUnauth,
  userRetriedLoading,
} from './state';

const SIGN_IN_TIMEOUT = 60_000;
const PASSWORD_RESET_TIMEOUT = 15_000;
/** Longest wait for the writes that precede a sign-out, and for the report that follows it. */
const LAST_WRITES_TIMEOUT = 3_000;
const SIGN_OUT_REPORT_TIMEOUT = 5_000;

const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));

/** What ended a request that no refused password was the reason of. */
const failureOf = (error: unknown): AuthError | undefined =>
  (['NETWORK_ERROR', 'TOO_MANY_ATTEMPTS', 'WEAK_PASSWORD', 'USER_NOT_CREATED'] as const).find(
    (code) => code === messageOf(error),
  );

function* requestSignIn(email: string, password: string) {
  try {
    yield* call(authWithEmailAndPassword, email || '_', password || '_');
  } catch (error) {
    yield* put(userAuthFailed({ error: failureOf(error) ?? 'NETWORK_ERROR' }));
  }
}

function* signIn({ payload }: ReturnType<typeof userRequestedAuth>) {
  const { email, password, passwordConfirmation, acceptedCGV } = payload;
  if (passwordConfirmation && passwordConfirmation !== password) {
    yield* put(userAuthFailed({ error: 'PASSWORD_CONFIRMATION_DOES_NOT_MATCH' }));
    return;
  }
  if (acceptedCGV === false) {
    yield* put(userAuthFailed({ error: 'CGV_NOT_ACCEPTED' }));
    return;
  }
  yield* fork(requestSignIn, email, password);
  const { timedOut } = yield* race({
    answered: take([authStatusChanged, firebaseUserAuthFailed, userAuthFailed]),
    timedOut: delay(SIGN_IN_TIMEOUT),
  });
  if (timedOut) {
    yield* put(firebaseAuthTimedOut());
    yield* put(userAuthFailed({ error: 'NETWORK_ERROR' }));
  }
}

function* setUpAccount(uid: string) {
  const token = yield* call(getAuthToken);
  yield* call(callLambda, 'createProAccount', { uid, token });
}

/** A refused sign-in is taken as a first one: the account is created with the same e-mail and password. */
function* createProfile({ payload: { credentials } }: ReturnType<typeof firebaseUserAuthFailed>) {
  yield* put(creatingProfile());
  let uid: string;
  try {
    uid = yield* call(createAccount, credentials.email, credentials.password);
  } catch (error) {
    yield* put(userAuthFailed({ error: failureOf(error) ?? 'WRONG_CREDENTIALS' }));
    return;
  }
  try {
    yield* patiently(() => setUpAccount(uid));
    yield* put(authStatusChanged({ uid, createdProfile: true }));
  } catch (error) {
    console.warn('The account could not be set up.', messageOf(error));
    // Only a function that was reached refuses, with a text.
    yield* signOutBecause(typeof error === 'string' ? 'USER_NOT_CREATED' : 'NETWORK_ERROR');
  }
}

/** Whether the sign-in is older than the last reset of the password, or no longer valid. */
function* signInIsOutdated(checkpoint: number) {
  const token = yield* call(getAuthToken);
  const answer = yield* call(callLambda<{ isValid?: boolean; authTime?: number }>, 'getAuthTokenData', { token });
  return !answer?.isValid || (answer.authTime ?? 0) * 1000 < checkpoint;
}

function* signInWithProToken(uid: string) {
  try {
    const token = yield* call(getAuthToken);
    const answer = yield* call(callLambda<{ token: string }>, 'getProAuthToken', {
      uid,
      token,
      isBusinessSharded: env.businessShardingStatus !== 'UNSHARDED',
      source: `tablet-${systemName}`,
    });
    yield* call(signInWithToken, answer.token);
  } catch (error) {
    console.warn('The database token could not be exchanged.', messageOf(error));
  }
}

function* namedBusinesses(businessIds: readonly string[]): SagaGenerator<NamedBusiness[]> {
  const names = yield* all(businessIds.map((id) => call(fetch<string>, `businesses/${id}/name`)));
  return businessIds.flatMap((businessId, index): NamedBusiness[] => {
    const businessName = names[index];
    return businessName ? [{ businessName, businessId }] : [];
  });
}

function* chooseBusiness(businessIds: readonly string[]) {
  const finished = yield* call(() => ifPossible(finishedRegistration()));
  const current = (yield* select(currentBusinessId)) ?? finished?.state;
  const [only, ...others] = businessIds;
  if (!current && others.length > 0) {
    const named = yield* call(namedBusinesses, businessIds);
    yield* put(storeAvailableBusinessName(named));
    return;
  }
  // A salon that is open stays open, and one that comes back from its registration opens, whichever comes first in the list.
  const businessId = current && businessIds.includes(current) ? current : only;
  if (businessId) yield* put(userSelectBusiness(businessId));
}

/** Results in the reason for which the professional can't stay signed in, if there is one. */
function* loadProfessional(uid: string): SagaGenerator<AuthError | undefined> {
  const { checkpoint, timedOut } = yield* race({
    checkpoint: call(fetch<number>, `pros_password_resets/${uid}`),
    timedOut: delay(PASSWORD_RESET_TIMEOUT),
  });
  if (timedOut) return 'NETWORK_ERROR';
  if (checkpoint && (yield* call(signInIsOutdated, checkpoint))) return 'PASSWORD_WAS_RESET';
  yield* call(signInWithProToken, uid);
  yield* call(monitorPasswordResets, uid);

  const profile: Partial<Professional> | null = yield* call(fetchPro, uid);
  if (!profile) {
    console.warn('Missing profile');
    return 'USER_NOT_CREATED';
  }
  if (profile.email) yield* call(ifPossible, setLastAuthEmail({ email: profile.email }));
  yield* call(ifPossible, setStaysSignedIn(true));
  const acls = yield* call(fetch<AccessLists>, `pros_acls/${uid}`);
  yield* put(setupUserProfile(acls));
  const { defaultSettings: _, ...professional }: Partial<Professional> = { ...profile, ...acls, uid };
  const businessIds = businessesOf(professional);
  if (businessIds.length === 0) return 'USER_NOT_CREATED';
  yield* put(currentProChanged(professional));
  yield* call(chooseBusiness, businessIds);
  return undefined;
}

function* loadSignedInPro() {
  const state = yield* select((current: State) => current);
  const uid = currentUserId(state);
  // While an account is being created, its own task announces the professional.
  if (!uid || appHasLoaded(state) || state.auth.creatingProfile) return;
  // Nobody is signed out for being offline: what the loss of the connection has interrupted starts over.
  do {
    yield* call(waitForConnection);
    try {
      const reason = yield* patiently(() => loadProfessional(uid));
      // The report of the sign-out ends this task.
      if (reason) yield* spawn(signOutBecause, reason);
      return;
    } catch (error) {
      console.warn('The professional could not be loaded.', error);
    }
  } while (!(yield* select(isConnected)));
  yield* put(loadingFailed({}));
}

function* openSalon(businessId: string) {
  const { openBusiness } = yield* call(loadSalonCode);
  yield* call(openBusiness, businessId);
}

/** Writes what a salon still needs to hear; nothing when none could have been open. */
function* finishSalon(open: State) {
  const salon = yield* call(loadedSalonCode);
  if (salon) yield* call(salon.finishBusiness, open);
}

function* goToBusiness({ payload: { businessId } }: ReturnType<typeof userSelectBusiness>) {
  try {
    yield* race([call(openSalon, businessId), take(leavesBusiness)]);
  } catch (error) {
    console.error('Erreur goToBusiness : ', error);
    yield* put(loadingFailed({ businessId, ...(error instanceof MissingCode && { lacksCode: true }) }));
  }
}

function* watchProfile() {
  while (true) {
    const { type, payload } = yield* take([authStatusChanged, hasProFirebaseData]);
    if (payload?.uid) yield* fork(monitorProfile, payload.uid, type === hasProFirebaseData.type);
  }
}

function* monitorProfile(uid: string, isAnnounced: boolean) {
  try {
    yield* call(monitorPro, uid, isAnnounced);
  } catch (error) {
    console.error('The profile is not followed.', messageOf(error));
  }
}

function* checkProExists({ payload }: ReturnType<typeof proHasChanged>) {
  if (!payload.pro && (yield* select(currentUserId))) yield* signOutBecause('USER_NOT_CREATED');
}

function* checkPasswordReset({ payload }: ReturnType<typeof userPasswordWasReset>) {
  const { uid, passwordResetCheckpoint } = payload;
  if (!passwordResetCheckpoint || uid !== (yield* select(currentUserId))) return;
  try {
    const isOutdated = yield* call(signInIsOutdated, passwordResetCheckpoint);
    if (isOutdated) yield* put(passwordConfirmationWasRequired());
  } catch (error) {
    console.warn('The age of the sign-in could not be checked.', messageOf(error));
  }
}

function* confirmUserPassword({ payload: { password } }: ReturnType<typeof userConfirmedPassword>) {
  const email = yield* select(currentUserEmail);
  let isConfirmed = false;
  try {
    isConfirmed = Boolean(password && email) && (yield* call(confirmPassword, email ?? '', password));
  } catch (error) {
    console.warn('The password could not be checked.', messageOf(error));
  }
  yield* put(isConfirmed ? passwordWasConfirmed() : passwordConfirmationFailed());
}

function* signOut() {
  const open = yield* select((current: State) => current);
  yield* race([call(finishSalon, open), delay(LAST_WRITES_TIMEOUT)]);
  yield* call(ifPossible, setStaysSignedIn(false));
  yield* call(attempt, clearLocalSettings);
  yield* call(attempt, unauth);
}

/** The accounts end a sign-in by themselves, after a new password for example: then nobody here has asked for it. */
function* tellEndedSignIn() {
  if (!(yield* call(ifPossible, getStaysSignedIn()))) return;
  yield* call(ifPossible, setStaysSignedIn(false));
  yield* put(userAuthFailed({ error: 'SIGN_IN_HAS_ENDED' }));
}

/** Signs out for a reason that the sign-in card tells. */
function* signOutBecause(error: AuthError) {
  // The report of the sign-out clears every error that came before it.
  yield* all([call(signOut), race([take(signsOut), delay(SIGN_OUT_REPORT_TIMEOUT)])]);
  yield* put(userAuthFailed({ error }));
}

function* leaveBusiness(open: State) {
  yield* put(currentDropdownChanged());
  yield* put(currentBusinessChanged({ businessId: null }));
  yield* put(appLoadedStateChanged({ hasLoaded: false }));
  yield* call(attempt, clearLocalSettings);
  yield* call(finishSalon, open);
}

/** When a task hears that the salon is left, the reducers have emptied the store: its former state is kept here. */
function* watchBusinessLeft() {
  while (true) {
    const open = yield* select((current: State) => current);
    const { type } = yield* take('*');
    if (type === changeBusiness.type) yield* fork(leaveBusiness, open);
  }
}

/** Waits for the next action after which somebody is signed in. */
export function* waitForAuthToBeDefined() {
  do yield* take('*');
  while (!(yield* select(currentUserId)));
}

export function* authSideEffects() {
  yield* fork(watchProfile);
  yield* fork(watchBusinessLeft);
  yield* takeLatest([authStatusChanged, userRetriedLoading], loadSignedInPro);
  yield* takeLatest(signsOut, tellEndedSignIn);
  yield* takeLatest(userRequestedAuth, signIn);
  yield* takeLatest(firebaseUserAuthFailed, createProfile);
  yield* takeLatest(userRequestedUnauth, signOut);
  yield* takeLatest(userPasswordWasReset, checkPasswordReset);
  yield* takeLatest(userConfirmedPassword, confirmUserPassword);
  yield* takeLatest(userSelectBusiness, goToBusiness);
  yield* takeLatest(proHasChanged, checkProExists);
  // The accounts may have reported before these tasks began to listen.
  const { isDefined, currentPro } = yield* select(({ auth }: State) => auth);
  if (isDefined) yield* put(authStatusChanged({ uid: currentPro?.uid }));
}
