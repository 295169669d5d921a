import { call, delay, put, type SagaGenerator, select, take } from 'typed-redux-saga';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessId } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import { getLocalDeviceId, setLocalDeviceId } from '../../core/localSettings';
import { persist, pushId, updateMap } from '../../data/database';
import { isOpenElsewhere, windowName } from '../../data/thisWindow';
import type { Reader } from '../../platform/cardReaders';
import { ConnectReader, SetConnectedReader, SetConnectionStatus, SetDiscovering, SetReaders } from './actions';
import { needsDeviceServices } from './services';
import {
  selectConnectedReader,
  selectDiscoveringMethod,
  selectLastConnectedReaders,
  selectLocationId,
  selectTPESettings,
} from './state';
import { checked, notice, type Terminal } from './terminal';

function* settingsPath(): SagaGenerator<string> {
  return `businesses/${yield* select(currentBusinessId)}/settings/tpe`;
}

/** The tablet to which a reader belongs. */
function* ownerOf({ serialNumber }: Reader) {
  return (yield* select(selectLastConnectedReaders))?.[serialNumber];
}

function* deviceId(path: string): SagaGenerator<string> {
  const held = yield* call(getLocalDeviceId);
  if (held) return held;
  const id = yield* call(pushId, `${path}/lastConnectedReaders`);
  yield* call(setLocalDeviceId, id);
  return id;
}

/** A reader belongs to a tablet once it is connected: a try that fails takes it from nobody. */
function* takeOver({ serialNumber }: Reader) {
  const path = yield* settingsPath();
  const settings = yield* select(selectTPESettings);
  yield* call(updateMap, path, {
    [`lastConnectedReaders/${serialNumber}`]: {
      ...{ deviceId: yield* deviceId(path), connectedSince: Date.now() },
      window: yield* call(windowName),
    },
    [`knownReaders/${serialNumber}`]: true,
    ...(settings?.lastConnectedReader === serialNumber && { lastConnectedReader: null }),
  });
}

/** Only as long as it is this window's: a colleague may have it by now, or another window of this tablet. */
export function* letGo(reader: Reader) {
  const owner = yield* ownerOf(reader);
  if (!owner || owner.deviceId !== (yield* call(getLocalDeviceId))) return;
  if (owner.window && owner.window !== (yield* call(windowName))) return;
  yield* call(persist, `${yield* settingsPath()}/lastConnectedReaders/${reader.serialNumber}`, null);
}

export function* connectReader({ kit }: Terminal, { payload }: ReturnType<typeof ConnectReader>) {
  const { reader, isKnown } = payload;
  if (!reader.serialNumber) return;
  const bodyArgs = { reader: reader.label || reader.serialNumber };
  yield* put(SetConnectedReader({ reader }));
  yield* put(SetConnectionStatus({ status: 'connecting' }));
  try {
    const order = { reader, locationId: yield* select(selectLocationId) };
    const isNear = needsDeviceServices(yield* select(selectDiscoveringMethod));
    const answer = checked(
      yield* call(() => (isNear ? kit.connectBluetoothReader(order) : kit.connectInternetReader(order))),
    );
    const connected = answer.reader ?? reader;
    yield* put(SetConnectedReader({ reader: connected }));
    yield* put(SetConnectionStatus({ status: 'connected' }));
    yield* put(SetReaders({ readers: [] }));
    yield* put(SetDiscovering({ discovering: false }));
    yield* call(attempt, takeOver, connected);
    if (!isKnown) yield* put(notice('tpe/readers/toaster/connexion/success', { type: 'success', bodyArgs }));
  } catch (error) {
    console.warn('A card reader could not be connected.', error);
    yield* put(SetConnectedReader({ reader: null }));
    yield* put(SetConnectionStatus({ status: 'notConnected' }));
    yield* put(notice('tpe/readers/toaster/connexion/error', { type: 'error', bodyArgs }));
  }
}

function* disconnect({ kit }: Terminal) {
  checked(yield* call(kit.disconnectReader));
  yield* put(SetConnectedReader({ reader: null }));
  yield* put(SetConnectionStatus({ status: 'notConnected' }));
}

export function* disconnectReader(terminal: Terminal) {
  const reader = yield* select(selectConnectedReader);
  if (!reader) return;
  try {
    yield* call(disconnect, terminal);
    yield* call(attempt, letGo, reader);
  } catch (error) {
    console.warn('A card reader could not be disconnected.', error);
    const bodyArgs = { reader: reader.label || reader.serialNumber };
    yield* put(notice('tpe/readers/toaster/disconnexion/error', { type: 'error', bodyArgs }));
  }
}

/** The reader that this tablet had last, unless another one of its windows works with it. */
export function* ownReader(): SagaGenerator<string | undefined> {
  const own = yield* call(getLocalDeviceId);
  for (const [serialNumber, owner] of Object.entries((yield* select(selectLastConnectedReaders)) ?? {})) {
    if (!own || owner.deviceId !== own) continue;
    if (!owner.window || !(yield* call(isOpenElsewhere, owner.window))) return serialNumber;
  }
  return undefined;
}

/** When the search has found it, it is connected without a word. */
export function* connectLastConnectedReader({ kit }: Terminal, { payload }: ReturnType<typeof SetReaders>) {
  if (kit.connectedReader || (yield* select(selectConnectedReader)) || payload.readers.length === 0) return;
  const serialNumber = yield* call(ownReader);
  const reader = payload.readers.find((each) => each.serialNumber === serialNumber);
  const isNear = needsDeviceServices(yield* select(selectDiscoveringMethod));
  if (reader && (isNear || reader.status === 'online')) yield* put(ConnectReader({ reader, isKnown: true }));
}

function* wasTakenOver(reader: Reader): SagaGenerator<boolean> {
  const owner = (yield* ownerOf(reader))?.deviceId;
  if (owner && owner !== (yield* call(getLocalDeviceId))) return true;
  return (yield* select(selectTPESettings))?.lastConnectedReader === reader.serialNumber;
}

function* tellTakeOver({ label, serialNumber }: Reader) {
  const args = { reader: label || serialNumber };
  yield* put(notice('tpe/readers/toaster/connexionSwaped/error', { type: 'error', titleArgs: args, bodyArgs: args }));
}

/** A colleague has connected this tablet's reader to another one. */
export function* followOwner(terminal: Terminal) {
  while (true) {
    yield* take(businessHasLoaded);
    const reader = yield* select(selectConnectedReader);
    if (!reader || !terminal.kit.connectedReader || !(yield* wasTakenOver(reader))) continue;
    yield* call(attempt, disconnect, terminal);
    yield* call(tellTakeOver, reader);
  }
}

/** The salon's record says a moment later that another tablet has the reader. */
const NEWS_OF_OWNER = 3000;

/** The reader is off, out of reach, or somebody else's now. */
export function* loseReader() {
  const reader = yield* select(selectConnectedReader);
  if (!reader) return;
  yield* put(SetConnectedReader({ reader: null }));
  yield* put(SetConnectionStatus({ status: 'notConnected' }));
  yield* put(SetReaders({ readers: [] }));
  for (let waited = 0; waited < NEWS_OF_OWNER; waited += 100) {
    if (yield* wasTakenOver(reader)) return yield* call(tellTakeOver, reader);
    yield* delay(100);
  }
  yield* call(attempt, letGo, reader);
}
