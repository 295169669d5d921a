/*
 * Asks the operator's server for orders while a salon is open and puts each answer in the store,
 * where the remote control's cards read it. The main saga waits for a salon to load, forks
 * `followOrders` for it and cancels that task when the professional signs out or the salon
 * changes. `followOrders` asks once at the start and again after each signal it takes. Consents to
 * terms are sent apart, whether or not a salon is being followed.
 */
import { call, cancel, delay, fork, put, select, take, takeLatest } from 'typed-redux-saga';
import { authStatusChanged, currentUserId } from '../../auth/state';
import { businessHasLoaded } from '../../core/business/actions';
import type { LoadedBusiness } from '../../core/business/records';
import { getAppVersion, getOSVersion } from '../../core/deviceInformation';
import { env } from '../../core/environment';
import { currentBusinessChanged, currentBusinessId } from '../../core/globalUI/state';
import { signsOut } from '../../core/store/leaving';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import { getUserToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import { monitorRemoteControl } from '../../data/monitors';
import { systemName } from '../../platform/system';
import {
  type RemoteControlAnswer,
  remoteControlAnswered,
  remoteControlSignalled,
  userSubmitRemoteControlToUpdate,
} from './state';

const LONGEST_DELAY = 180_000;
const LONGEST_DELAY_IN_LAB = 5_000;

interface PingedBusiness {
  readonly id: string;
  readonly business: LoadedBusiness;
}

/** The label of the running bundle: what follows the first hyphen of the version. */
const bundleLabel = (version = ''): string => version.split('-')[1] ?? '';

const runningVersion = ({ globalUI }: State) => globalUI.currentAppVersion;

/**
 * Does not throw when the request fails: a lost connection or an unreadable body becomes 'idle',
 * and so does a body of `null`. The saga that calls it therefore goes on to wait for the next
 * signal.
 */
async function ping(body: Record<string, unknown>): Promise<RemoteControlAnswer> {
  try {
    const response = await fetch(`${env.remoteControlEndpoint}pingRemoteControl`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
    const answer = await response.json();
    console.log('SIGNAL received', answer);
    return answer || { status: 'idle' };
  } catch (error) {
    console.warn('SIGNAL error', error);
    return { status: 'idle' };
  }
}

function* pingForBusiness({ id, business }: PingedBusiness) {
  // The record is long, and others wait for it too: it is written in a turn of its own.
  yield* delay(0);
  // '11.0.1-v12' gives 'v12'; a version without a hyphen, or none yet, gives an empty label.
  const codepushVersion = bundleLabel(yield* select(runningVersion));
  const answer = yield* call(ping, {
    app: 'pro-app',
    os: systemName,
    osVersion: getOSVersion(),
    appVersion: getAppVersion(),
    codepushVersion,
    businessId: id,
    business,
    userId: yield* select(currentUserId),
  });
  yield* put(remoteControlAnswered(answer));
}

function* followOrders(business: PingedBusiness) {
  yield* call(pingForBusiness, business);
  while (true) {
    // Signals are taken only here, so those that arrive during the pause or the request start no
    // further question.
    yield* take(remoteControlSignalled);
    // Every tablet is signalled at once; they answer spread over some minutes.
    const longest = env.environnement === 'lab' ? LONGEST_DELAY_IN_LAB : LONGEST_DELAY;
    // Gives a whole number from 0 up to and including the longest delay: adding 1 before rounding
    // down makes 180000 itself possible.
    const pause = Math.floor(Math.random() * (longest + 1));
    console.log('SIGNAL delaying', pause);
    yield* delay(pause);
    yield* call(pingForBusiness, business);
  }
}

/**
 * Takes the salon from the store when the consent is sent. A failure at any step, the token
 * included, ends in the error toast and leaves the saga ready for the next consent.
 */
function* submitConsent({ payload: { termsId } }: ReturnType<typeof userSubmitRemoteControlToUpdate>) {
  try {
    const userToken = yield* call(getUserToken);
    const businessId = yield* select(currentBusinessId);
    yield* call(callLambda, 'consentToProTerms', { userToken, businessId, termsId });
    yield* put(PushToastAction({ title: 'termsUpdate/success' }));
  } catch (error) {
    console.warn(error);
    yield* put(PushToastAction({ title: 'termsUpdate/error' }));
  }
}

export function* remoteControlSideEffects() {
  yield* takeLatest(userSubmitRemoteControlToUpdate, submitConsent);
  yield* call(monitorRemoteControl);
  while (true) {
    const { payload } = yield* take(businessHasLoaded);
    // Forked rather than called, so that the loop below can watch for the end while orders are
    // followed.
    const orders = yield* fork(followOrders, payload);
    while (true) {
      const action = yield* take([authStatusChanged, currentBusinessChanged]);
      // A new report of the same signed-in professional does not end the following.
      if (action.type === currentBusinessChanged.type || signsOut(action)) break;
    }
    // Also drops a pause or a question under way, so no late answer about this salon reaches the
    // store.
    yield* cancel(orders);
  }
}
