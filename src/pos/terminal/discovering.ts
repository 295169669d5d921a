import { call, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import type { AnyComponent } from '../../core/globalUI/records';
import { currentDropdownChanged } from '../../core/globalUI/state';
import { lazyComponent } from '../../core/lazyComponent';
import type { State } from '../../core/store/state';
import { KIT_ERRORS, type Reader } from '../../platform/cardReaders';
import {
  AbortDiscovering,
  DeleteReader,
  DisconnectReader,
  type EditReader,
  EditReaderSubmit,
  PairReaderSubmit,
  RelaunchDiscovering,
  SetBluetoothPermission,
  SetConnectedReader,
  SetDiscovering,
  SetReaders,
  SetRelaunching,
  StartDiscovering,
} from './actions';
import { askForServices, needsDeviceServices } from './services';
import {
  selectConnectedReader,
  selectDiscovering,
  selectDiscoveringMethod,
  selectLocationId,
  selectReaders,
} from './state';
import { ask, checked, codeOf, notice, type Terminal } from './terminal';

/** Seconds. */
export const TPEConfig = { timeout: 60, delayRelaunchDiscovering: 1 } as const;

const PairingReaderModal = lazyComponent(() => import('./PairingReaderModal'), 'PairingReaderModal');
const EditReaderModal = lazyComponent(() => import('./EditReaderModal'), 'EditReaderModal');

/** The search goes on until it is ended, a reader is connected, or nothing is found nearby for a minute. */
function* discover({ kit, services }: Terminal, tellsWhenNone: boolean) {
  const method = yield* select(selectDiscoveringMethod);
  if (!(yield* call(askForServices, method, services))) {
    // Whoever switches Bluetooth on when he is asked to goes on with what he wanted.
    const { answer } = yield* race({ answer: take(SetBluetoothPermission), isOver: take(AbortDiscovering) });
    if (!answer?.payload.isEnabled) return;
  }
  if (!kit.isInitialized || (yield* select(selectDiscovering))) return;
  yield* put(SetDiscovering({ discovering: true }));
  const { found, isLate } = yield* race({
    found: call(kit.discoverReaders, { discoveryMethod: method ?? 'internet' }),
    isLate: delay(TPEConfig.timeout * 1000),
  });
  if (found?.error && found.error.code !== KIT_ERRORS.cancelled) {
    yield* put(SetDiscovering({ discovering: false }));
    checked(found);
  }
  if (!isLate) {
    // The list of paired readers stays in view; a search nearby is over.
    if (needsDeviceServices(method)) yield* put(SetDiscovering({ discovering: false }));
    return;
  }
  const isEmpty = (yield* select(selectReaders)).length === 0;
  yield* call(abortDiscovering, { kit, services });
  if (isEmpty && tellsWhenNone)
    yield* put(notice('tpe/readers/toaster/discovering/error', { type: 'info', bodyArgs: {} }));
}

export function* startDiscovering(terminal: Terminal, { payload }: ReturnType<typeof StartDiscovering>) {
  if ((yield* select(selectDiscovering)) || (yield* select(selectConnectedReader))) return;
  try {
    yield* call(discover, terminal, payload.showPopupNoReadersFound ?? true);
  } catch (error) {
    console.warn('Card readers could not be searched for.', error);
  }
}

const NOTHING_TO_CANCEL: readonly unknown[] = [KIT_ERRORS.alreadyCompleted, 'INTEGRATION_ERROR.CANCEL_FAILED'];

export function* abortDiscovering({ kit }: Terminal) {
  if (!(yield* select(selectDiscovering))) return;
  try {
    const { error } = yield* call(kit.cancelDiscovering);
    if (error && !NOTHING_TO_CANCEL.includes(error.code)) checked({ error });
  } catch (error) {
    console.warn('The search for card readers could not be ended.', error);
  }
  yield* put(SetDiscovering({ discovering: false }));
  yield* put(SetReaders({ readers: [] }));
}

export function* relaunchDiscovering(terminal: Terminal) {
  yield* put(SetRelaunching({ relaunching: true }));
  try {
    yield* call(abortDiscovering, terminal);
    yield* delay(TPEConfig.delayRelaunchDiscovering * 1000);
  } finally {
    yield* put(SetRelaunching({ relaunching: false }));
  }
  yield* call(startDiscovering, terminal, StartDiscovering());
}

/** Tells what the platform has said to a change of the salon's readers. */
function* attemptChange(
  operation: string,
  toast: { bodyArgs?: object },
  change: () => Generator,
): SagaGenerator<boolean> {
  const bodyArgs = toast.bodyArgs && { bodyArgs: { ...toast.bodyArgs } };
  try {
    yield* call(change);
    yield* put(notice(`tpe/readers/toaster/${operation}/success`, { type: 'success', ...bodyArgs }));
    return true;
  } catch (error) {
    console.warn(`The salon's card readers could not be changed (${operation}).`, error);
    yield* put(notice(`tpe/readers/toaster/${operation}/error`, { type: 'error', ...bodyArgs }));
    return false;
  }
}

/** People can close a window while the platform is still being asked. */
const isOpen = (window: AnyComponent) =>
  select(({ globalUI }: State) => globalUI.currentDropdown?.component === window);

const fullScreen = { skipPositionning: true, noTouchWrap: true };

export function* pairReader(terminal: Terminal) {
  const { kit, services } = terminal;
  const method = yield* select(selectDiscoveringMethod);
  if (!(yield* call(askForServices, method, services)) || !kit.isInitialized) return;
  yield* call(abortDiscovering, terminal);
  yield* put(currentDropdownChanged({ component: PairingReaderModal, props: fullScreen }));
  while (true) {
    const { submitted } = yield* race({ submitted: take(PairReaderSubmit), closed: take(currentDropdownChanged) });
    if (!submitted) break;
    const { label, code } = submitted.payload;
    const isPaired = yield* attemptChange('pairing', { bodyArgs: { reader: label || code } }, function* () {
      const locationId = yield* select(selectLocationId);
      yield* ask('createReader', { registrationCode: code, locationId, ...(label && { label }) });
    });
    if (!(yield* isOpen(PairingReaderModal))) break;
    if (!isPaired) continue;
    yield* put(currentDropdownChanged());
    break;
  }
  yield* call(startDiscovering, terminal, StartDiscovering());
}

function* renameReader(reader: Reader, label: string): SagaGenerator<boolean> {
  const isRenamed = yield* attemptChange('editing', {}, function* () {
    const { serial_number } = yield* ask('updateReader', { readerId: reader.id, label });
    const readers = yield* select(selectReaders);
    const named = (each: Reader) => (each.serialNumber === serial_number ? { ...each, label } : each);
    yield* put(SetReaders({ readers: readers.map(named) }));
    const connected = yield* select(selectConnectedReader);
    if (connected) yield* put(SetConnectedReader({ reader: named(connected) }));
  });
  if (isRenamed && !(yield* select(selectConnectedReader))) yield* put(RelaunchDiscovering());
  return isRenamed;
}

function* deleteReader(reader: Reader): SagaGenerator<boolean> {
  return yield* attemptChange('deleting', {}, function* () {
    const { id } = yield* ask('deleteReader', { readerId: reader.id });
    yield* put(SetReaders({ readers: (yield* select(selectReaders)).filter((each) => each.id !== id) }));
    if ((yield* select(selectConnectedReader))?.id === id) yield* put(DisconnectReader());
  });
}

export function* editReader({ payload: { reader } }: ReturnType<typeof EditReader>) {
  const show = (shown: Reader) =>
    put(currentDropdownChanged({ component: EditReaderModal, props: { reader: shown, ...fullScreen } }));
  yield* show(reader);
  while (true) {
    const { renamed, deleted } = yield* race({
      renamed: take(EditReaderSubmit),
      deleted: take(DeleteReader),
      closed: take(currentDropdownChanged),
    });
    if (deleted) {
      if (!(yield* call(deleteReader, reader))) continue;
      if (yield* isOpen(EditReaderModal)) yield* put(currentDropdownChanged());
      yield* put(RelaunchDiscovering());
      return;
    }
    if (!renamed) return;
    const { label } = renamed.payload;
    const isRenamed = yield* call(renameReader, reader, label);
    if (!(yield* isOpen(EditReaderModal))) return;
    if (isRenamed) yield* show({ ...reader, label });
  }
}

export function* installAvailableUpdates({ kit }: Terminal) {
  try {
    checked(yield* call(kit.installAvailableUpdate));
  } catch (error) {
    console.warn('The card reader could not be updated.', codeOf(error), error);
  }
}
