import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { pushPromptToQueue } from '../../core/globalUI/state';
import { lazyComponent } from '../../core/lazyComponent';
import type { DeviceServices, DiscoveringMethod } from '../../platform/cardReaders';
import { SetBluetoothPermission, SetGeolocationServiceIsEnabled, SetLocationPermission } from './actions';

const WarningStripeReaderService = lazyComponent(
  () => import('./WarningStripeReaderService'),
  'WarningStripeReaderService',
);

/** Readers that are found over the internet need nothing of the tablet. */
export const needsDeviceServices = (method: DiscoveringMethod | null): boolean =>
  method === 'bluetoothScan' || method === 'bluetoothProximity';

/** What is missing: each has a prompt of its own. */
export type MissingService = 'location' | 'bluetoothPermission' | 'bluetooth';

function* warn(missing: MissingService, services: DeviceServices) {
  const componentProps = { missing, services };
  yield* put(pushPromptToQueue({ component: WarningStripeReaderService, componentProps }));
}

/** Answers whether the readers may use the location; where not, a prompt says what to do. */
function* askForLocation(services: DeviceServices): SagaGenerator<boolean> {
  const isOn = yield* call(services.locationIsOn);
  yield* put(SetGeolocationServiceIsEnabled({ isEnabled: isOn }));
  if (isOn) yield* call(services.askForLocation);
  const isAllowed = isOn && (yield* call(services.locationIsAllowed));
  yield* put(SetLocationPermission({ isEnabled: isAllowed }));
  if (!isAllowed) yield* warn('location', services);
  return isAllowed;
}

function* askForBluetooth(services: DeviceServices): SagaGenerator<boolean> {
  yield* call(services.askForBluetooth);
  const isAllowed = yield* call(services.bluetoothIsAllowed);
  const isOn = yield* call(services.bluetoothIsOn);
  yield* put(SetBluetoothPermission({ isEnabled: isAllowed && isOn }));
  if (!isAllowed) yield* warn('bluetoothPermission', services);
  else if (!isOn) yield* warn('bluetooth', services);
  return isAllowed && isOn;
}

/** Asks for what the readers of this salon need of the tablet. Answers whether all of it is there. */
export function* askForServices(method: DiscoveringMethod | null, services: DeviceServices): SagaGenerator<boolean> {
  if (!needsDeviceServices(method)) return true;
  return (yield* call(askForLocation, services)) && (yield* call(askForBluetooth, services));
}

/** Looks without asking anybody. */
export function* readServices(services: DeviceServices): SagaGenerator<boolean> {
  const [locationIsOn, locationIsAllowed, bluetoothIsOn, bluetoothIsAllowed] = yield* call(() =>
    Promise.all([
      services.locationIsOn(),
      services.locationIsAllowed(),
      services.bluetoothIsOn(),
      services.bluetoothIsAllowed(),
    ]),
  );
  yield* put(SetGeolocationServiceIsEnabled({ isEnabled: locationIsOn }));
  yield* put(SetLocationPermission({ isEnabled: locationIsAllowed }));
  yield* put(SetBluetoothPermission({ isEnabled: bluetoothIsOn && bluetoothIsAllowed }));
  return locationIsOn && locationIsAllowed && bluetoothIsOn && bluetoothIsAllowed;
}
