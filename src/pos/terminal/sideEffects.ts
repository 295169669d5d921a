/*
 * Runs the card terminal of one salon from opening the reader kit until the saga is cancelled.
 * What the kit reports goes through one channel and becomes store actions, except a lost reader,
 * which is handled by its own saga. Requests from the store go the other way, each to a saga that
 * gets the shared terminal, made of the kit and the device's services. Beside these listeners, one
 * loop starts the kit and starts it again when the discovering method changes.
 */
import { buffers, eventChannel } from 'redux-saga';
import { call, delay, fork, put, race, select, take, takeEvery, takeLatest, takeLeading } from 'typed-redux-saga';
import { businessHasLoaded } from '../../core/business/actions';
import { businessStripeLocationId, currentBusinessCountryCode } from '../../core/business/selectors';
import { env, waitEnvToBeDefined } from '../../core/environment';
import { currentBusinessId } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import type { Action } from '../../core/store/action';
import { askTerminal } from '../../data/paymentPlatform';
import { onApplicationState } from '../../platform/applicationState';
import type { CardReaderReports } from '../../platform/cardReaders';
import { loadCardReaders } from '../../platform/knownReaders';
import * as TPEActions from './actions';
import {
  connectLastConnectedReader,
  connectReader,
  disconnectReader,
  followOwner,
  loseReader,
  ownReader,
} from './connecting';
import {
  abortDiscovering,
  editReader,
  installAvailableUpdates,
  pairReader,
  relaunchDiscovering,
  startDiscovering,
} from './discovering';
import { abortCreatePayment, startPayment } from './payment';
import { askForServices, needsDeviceServices, readServices } from './services';
import { terminalSettingsSideEffects } from './settings/sideEffects';
import { selectDiscoveringMethod } from './state';
import { ask, type Terminal } from './terminal';

/**
 * A lost reader travels as a plain word because it calls for a saga to run, not for a change of
 * state.
 */
type Report = Action | 'readerIsLost';

/** What the kit tells, as actions. */
const reportsTo = (emit: (report: Report) => void): CardReaderReports => ({
  connectionStatusChanged: (status) => emit(TPEActions.SetConnectionStatus({ status })),
  unexpectedlyDisconnected: () => emit('readerIsLost'),
  readersFound(readers) {
    // An empty list is a result too: it sets this flag to true, and the next list with a reader in
    // it sets it back. The readers follow second, and that action also sets off connecting to the
    // last reader.
    emit(TPEActions.SetHasDiscoveredNoReaders({ hasDiscoveredNoReaders: readers.length === 0 }));
    emit(TPEActions.SetReaders({ readers }));
  },
  discoveryFinished: () => emit(TPEActions.SetHasDiscoveredNoReaders({ hasDiscoveredNoReaders: false })),
  paymentStatusChanged: (paymentStatus) => emit(TPEActions.SetPaymentStatus({ paymentStatus })),
  batteryLevelChanged: (batteryLevel) => emit(TPEActions.SetBatteryLevel({ batteryLevel })),
  // The reducer clears the running flag and the progress with each new update, so an offer starts
  // at 0.
  updateAvailable: (update) => emit(TPEActions.SetUpdate({ update })),
  updateStarted: () => emit(TPEActions.SetUpdating({ updating: true })),
  updateProgressed: (progress) => emit(TPEActions.SetUpdateProgress({ progress })),
  // After an error the update is still on offer.
  updateFinished: ({ error }) =>
    emit(error ? TPEActions.SetUpdating({ updating: false }) : TPEActions.SetUpdate({ update: null })),
});

/**
 * In milliseconds. It spaces the attempts to open the kit, and is the longest wait before the
 * device's services are read again.
 */
const PAUSE_BEFORE_RETRY = 5000;

/** Opens the kit for this salon, as soon as the platform answers, and looks for the reader that this tablet had. */
function* initialise(terminal: Terminal) {
  while (true) {
    try {
      // A failure further down, such as no answer about the location, brings the loop back here,
      // so the kit is initialized again on each attempt.
      yield* call(terminal.kit.initialize);
      const countryCode = yield* select(currentBusinessCountryCode);
      // A location that the business already has saves the request. It is read anew on every
      // attempt, so one that has loaded meanwhile is used.
      const known = yield* select(businessStripeLocationId);
      const locationId = known ?? (yield* ask('getOrCreateLocationId', { countryCode }));
      yield* put(TPEActions.SetLocationId({ locationId }));
      break;
    } catch (error) {
      console.warn('The card readers are not ready yet.', error);
      yield* delay(PAUSE_BEFORE_RETRY);
    }
  }
  // Comes after the loop, so whoever sees this flag can count on the location being in the state.
  yield* put(TPEActions.SDKHasBeenInitialized());
  if (yield* call(ownReader)) yield* put(TPEActions.StartDiscovering({ showPopupNoReadersFound: false }));
}

/** Readers nearby need this tablet's location and Bluetooth: both are asked for once, and then waited for. */
function* waitForServices({ services }: Terminal) {
  const method = yield* select(selectDiscoveringMethod);
  if (yield* call(askForServices, method, services)) return;
  // Coming back to the app, for instance from the device's settings, is a good moment to read the
  // services again. The sliding buffer keeps one such return while a reading is under way, so none
  // is missed and several count as one.
  const returns = eventChannel<true>(
    (emit) => onApplicationState((state) => state === 'active' && emit(true)),
    buffers.sliding(1),
  );
  try {
    while (!(yield* call(readServices, services))) {
      // Whichever comes first only leads to another reading; the loop ends on what the services
      // say, not on the event itself.
      yield* race({
        back: take(returns),
        switched: take(TPEActions.SetBluetoothPermission),
        later: delay(PAUSE_BEFORE_RETRY),
      });
    }
  } finally {
    // Also reached when the saga is cancelled during the wait, so no listener for the
    // application's state stays behind.
    returns.close();
  }
}

function* start(terminal: Terminal) {
  if (needsDeviceServices(yield* select(selectDiscoveringMethod))) yield* call(waitForServices, terminal);
  yield* call(initialise, terminal);
}

/** Another way of finding readers reaches other ones. */
function* followDiscoveringMethod(terminal: Terminal) {
  while (true) {
    const method = yield* select(selectDiscoveringMethod);
    // Forked, because starting can wait for services or retry without end, and a change of method
    // must still be noticed meanwhile.
    const starting = yield* fork(attempt, start, terminal);
    // The business can load again with the same method; then nothing is restarted. Only a
    // different value leaves this loop.
    do yield* take(businessHasLoaded);
    while ((yield* select(selectDiscoveringMethod)) === method);
    // The old start has to end first: still running, it could open a search after the one below
    // was aborted. Then search and reader are let go, and the outer loop begins with the new
    // method.
    starting.cancel();
    yield* call(abortDiscovering, terminal);
    yield* call(disconnectReader, terminal);
  }
}

/** The card terminal of the open salon: its readers, and the payments on them. */
export function* terminalSideEffects() {
  yield* fork(terminalSettingsSideEffects);
  yield* call(waitEnvToBeDefined);
  const readers = yield* call(loadCardReaders, env.cardReaders);
  const businessId = yield* select(currentBusinessId);
  // Without a kit for this device or an open salon the saga ends here, before anything was opened
  // that would need closing.
  if (!readers || !businessId) return;
  const countryCode = yield* select(currentBusinessCountryCode);
  // The kit calls this whenever it needs a token. Salon and country are those read at the start,
  // so they stay the same for the life of this saga.
  const fetchToken = async () => (await askTerminal('createConnectionToken', businessId, { countryCode })).secret;
  let emit: (report: Report) => void = () => undefined;
  // The channel calls its subscriber at once, so emit is already the real listener when the kit
  // opens below. The expanding buffer holds reports that arrive before takeEvery listens.
  const reports = eventChannel<Report>((listener) => {
    emit = listener;
    return () => undefined;
  }, buffers.expanding());
  const kit = readers.open({ fetchToken, reports: reportsTo((report) => emit(report)) });
  const terminal: Terminal = { kit, services: readers.services };
  // The listeners are forks and don't hold this body up. The take at the end, which matches no
  // action, keeps it here until cancellation or an error leads to the finally block.
  try {
    yield* takeEvery(reports, function* (report: Report) {
      if (report === 'readerIsLost') yield* call(attempt, loseReader);
      else yield* put(report);
    });
    // A newer list of readers cancels an attempt that began with an older one.
    yield* takeLatest(TPEActions.SetReaders, connectLastConnectedReader, terminal);
    yield* takeLatest(TPEActions.ConnectReader, connectReader, terminal);
    yield* takeLatest(TPEActions.DisconnectReader, disconnectReader, terminal);
    yield* takeEvery(TPEActions.StartDiscovering, startDiscovering, terminal);
    yield* takeLatest(TPEActions.AbortDiscovering, abortDiscovering, terminal);
    yield* takeLatest(TPEActions.RelaunchDiscovering, relaunchDiscovering, terminal);
    yield* takeLatest(TPEActions.PairReader, pairReader, terminal);
    yield* takeLatest(TPEActions.EditReader, editReader);
    yield* takeLeading(TPEActions.InstallAvailableUpdates, installAvailableUpdates, terminal);
    // While a payment is being started, further requests are dropped, so a double tap doesn't
    // begin two payments.
    yield* takeLeading(TPEActions.StartPayment, startPayment, terminal);
    yield* takeLeading(TPEActions.AbortCreatePayment, abortCreatePayment, terminal);
    yield* fork(followOwner, terminal);
    yield* fork(followDiscoveringMethod, terminal);
    // Until the salon is left, or gives up its terminal.
    yield* take(() => false);
  } finally {
    // Closed before the kit is shut down, so what disconnecting reports no longer reaches the
    // store.
    reports.close();
    if (kit.connectedReader) kit.disconnectReader();
    kit.clearCachedCredentials();
  }
}
