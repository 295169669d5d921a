/*
 * Sends the data of this tablet, with the salon and the user's token, to the function that
 * registers it for fiscal signing.
 */
import { call, select } from 'typed-redux-saga';
import { isGerman } from '../../core/business/countryGates';
import { currentPosDEShardIndex } from '../../core/business/selectors';
import {
  getBrand,
  getDeviceId,
  getModel,
  getSerialNumber,
  getSoftwareVersion,
  getSWBrand,
} from '../../core/deviceInformation';
import { getUserToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';

function* registerDevice(businessId: string, posDEShardIndex: number) {
  const device = {
    ...{ posDEShardIndex, businessId },
    userToken: yield* call(getUserToken),
    id: yield* call(getDeviceId),
    brand: yield* call(getBrand),
    model: yield* call(getModel),
    serialNumber: yield* call(getSerialNumber),
    softwareBrand: yield* call(getSWBrand),
    softWareVersion: yield* call(getSoftwareVersion),
  };
  yield* call(() => callLambda('signDeviceToEFR', device, true));
}

/** The fiscal service must know every tablet on which a German salon sells. */
export function* efrDeviceSigningSideEffects({ businessId }: { businessId: string }): Generator {
  const posDEShardIndex = yield* select(currentPosDEShardIndex);
  // Compared with undefined, not by truth, so that a shard index of 0 still registers.
  if (!(yield* select(isGerman)) || posDEShardIndex === undefined) return;
  try {
    // The values are gathered one after another inside this call, so a failure to read any of them
    // ends in the same catch as a failed request.
    yield* call(registerDevice, businessId, posDEShardIndex);
  } catch (error) {
    // A failure is only logged, so it doesn't reach the saga that started this one.
    console.warn('The fiscal service does not know this tablet yet.', error);
  }
}
