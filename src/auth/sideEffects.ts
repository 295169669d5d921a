import { all, call, delay, fork, put, race, type SagaGenerator, select, take, takeLatest } from 'typed-redux-saga';
import { hasPOS } from '../core/business/countryGates';
import { env } from '../core/environment';
import {
  appHasLoaded,
  appLoadedStateChanged,
  currentBusinessChanged,
  currentBusinessId,
  currentDropdownChanged,
  isConnected,
  presenceStatusChanged,
} from '../core/globalUI/state';
import { clearLocalSettings, getOrigin, setLastAuthEmail } from '../core/localSettings';
import { leavesBusiness } from '../core/store/leaving';
import type { State } from '../core/store/rootReducer';
import {
  authWithEmailAndPassword,
  confirmPassword,
  createAccount,
  fetch,
  fetchPro,
  getAuthToken,
  monitorPasswordResets,
  monitorPro,
  signInWithToken,
  unauth,
} from '../data/database';
import { callLambda } from '../data/functions';
import { handleError } from '../helpers/errors';
import { systemName } from '../platform/system';
import { pushTechnicalEvent } from '../pos/periods/technicalEvents';
import { openBusiness } from './openBusiness';
import type { AccessLists, AuthError, NamedBusiness, Professional } from './records';
import {
  authStatusChanged,
  businessesOf,
  changeBusiness,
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
  userSelectBusiness,
} from './state';

const SIGN_IN_TIMEOUT = 60_000;
const PASSWORD_RESET_TIMEOUT = 15_000;

const SIGN_OUT_REPORT_TIMEOUT = 1_000;
/** Longest wait for the writes that precede a sign-out. */
const LAST_WRITES_TIMEOUT = 3_000;

const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));

/** What ended a request that no refused password was the reason of. */
const failureOf = (error: unknown): AuthError | undefined =>
  (['NETWORK_ERROR', 'TOO_MANY_ATTEMPTS', 'WEAK_PASSWORD'] as const).find((code) => code === messageOf(error));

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
    const token = yield* call(getAuthToken);
    yield* call(callLambda, 'createProAccount', { uid, token });
    yield* put(authStatusChanged({ uid, createdProfile: true }));
  } catch (error) {
    console.warn('The account could not be set up.', messageOf(error));
    yield* call(unauth);
    // The report of the sign-out clears every error: the reason is shown after it.
    yield* race([take(authStatusChanged), delay(SIGN_OUT_REPORT_TIMEOUT)]);
    yield* call(clearLocalSettings);
    yield* put(userAuthFailed({ error: 'USER_NOT_CREATED' }));
  }
}

function* waitForConnection() {
  while (!(yield* select(isConnected))) yield* take(presenceStatusChanged);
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
  const current = yield* select(currentBusinessId);
  const [only, ...others] = businessIds;
  if (!current && others.length > 0) {
    const named = yield* call(namedBusinesses, businessIds);
    yield* put(storeAvailableBusinessName(named));
    return;
  }
  // A salon that is open stays open, whichever comes first in the list.
  const businessId = current && businessIds.includes(current) ? current : only;
  if (businessId) yield* put(userSelectBusiness(businessId));
}

function* loadProfessional(uid: string) {
  yield* call(waitForConnection);
  const { checkpoint, timedOut } = yield* race({
    checkpoint: call(fetch<number>, `pros_password_resets/${uid}`),
    timedOut: delay(PASSWORD_RESET_TIMEOUT),
  });
  const isOutdated = checkpoint ? yield* call(signInIsOutdated, checkpoint) : false;
  if (timedOut || isOutdated) {
    yield* call(signOut);
    return;
  }
  yield* call(signInWithProToken, uid);
  yield* call(monitorPasswordResets, uid);

  const profile: Partial<Professional> | null = yield* call(fetchPro, uid);
  if (!profile) {
    console.warn('Missing profile');
    yield* call(unauth);
    return;
  }
  if (profile.email) yield* call(setLastAuthEmail, { email: profile.email });
  const acls = yield* call(fetch<AccessLists>, `pros_acls/${uid}`);
  yield* put(setupUserProfile(acls));
  const { defaultSettings: _, ...professional }: Partial<Professional> = { ...profile, ...acls, uid };
  const businessIds = businessesOf(professional);
  if (businessIds.length === 0) {
    yield* call(signOut);
    return;
  }
  yield* put(currentProChanged(professional));
  yield* call(chooseBusiness, businessIds);
}

function* loadSignedInPro({ payload: { uid } }: { payload: { uid?: string } }) {
  const state = yield* select((current: State) => current);
  // While an account is being created, its own task announces the professional.
  if (!uid || appHasLoaded(state) || state.auth.creatingProfile) return;
  try {
    yield* call(loadProfessional, uid);
  } catch (error) {
    handleError(error);
    yield* put(loadingFailed({}));
  }
}

function* goToBusiness({ payload: { businessId } }: ReturnType<typeof userSelectBusiness>) {
  try {
    yield* race([call(openBusiness, businessId), take(leavesBusiness)]);
  } catch (error) {
    handleError(error);
    yield* put(loadingFailed({ businessId }));
  }
}

function* retryLoading({ payload: { businessId } }: ReturnType<typeof userRetriedLoading>) {
  const uid = yield* select(currentUserId);
  yield* put(businessId ? userSelectBusiness(businessId) : authStatusChanged({ uid }));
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
  if (!payload.pro && (yield* select(currentUserId))) yield* call(signOut);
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

function* closeRegisterSession() {
  const state = yield* select((current: State) => current);
  const businessId = currentBusinessId(state);
  if (!businessId || !hasPOS(state)) return;
  const author = { businessId, userId: currentUserId(state), origin: yield* call(getOrigin) };
  yield* call(pushTechnicalEvent, author, { code: 40, description: 'Arrêt (session) du terminal' });
}

/** What is written before the sign-out never keeps it from happening. */
function* signOut() {
  try {
    yield* race([call(closeRegisterSession), delay(LAST_WRITES_TIMEOUT)]);
  } catch (error) {
    handleError(error);
  }
  try {
    yield* call(unauth);
  } catch (error) {
    handleError(error);
  }
  yield* call(clearLocalSettings);
}

function* leaveBusiness() {
  yield* put(currentDropdownChanged());
  yield* put(currentBusinessChanged({ businessId: null }));
  yield* put(appLoadedStateChanged({ hasLoaded: false }));
  yield* call(clearLocalSettings);
}

/** Waits for the next action after which somebody is signed in. */
export function* waitForAuthToBeDefined() {
  do yield* take('*');
  while (!(yield* select(currentUserId)));
}

export function* authSideEffects() {
  yield* fork(watchProfile);
  yield* takeLatest(authStatusChanged, loadSignedInPro);
  yield* takeLatest(userRequestedAuth, signIn);
  yield* takeLatest(firebaseUserAuthFailed, createProfile);
  yield* takeLatest(userRequestedUnauth, signOut);
  yield* takeLatest(userPasswordWasReset, checkPasswordReset);
  yield* takeLatest(userConfirmedPassword, confirmUserPassword);
  yield* takeLatest(userSelectBusiness, goToBusiness);
  yield* takeLatest(userRetriedLoading, retryLoading);
  yield* takeLatest(changeBusiness, leaveBusiness);
  yield* takeLatest(proHasChanged, checkProExists);
}
