/*
 * Carries out two requests about the card terminal's settings. A save asks the platform first if
 * tips change, then writes to the database, then reports by toast, and last lets a reader go.
 * Accepting the conditions writes three business fields in one call.
 */
import { call, put, select, takeLatest, takeLeading } from 'typed-redux-saga';
import { saveBusinessFields } from '../../../core/business/saving';
import { currentBusinessId } from '../../../core/globalUI/state';
import { updateMap } from '../../../data/database';
import { AcceptCGS, DisconnectReader, SaveSettings } from '../actions';
import { selectConfigurationId, selectConnectedReader, selectHasTips } from '../state';
import { ask, notice } from '../terminal';

const SAVE = 'tpe/settings/toaster/save';

/** The readers come first: where they refuse, nothing is saved that they don't do. */
function* saveSettings({ payload: { readerUsed, printMerchantReceipt, hasTips } }: ReturnType<typeof SaveSettings>) {
  const businessId = yield* select(currentBusinessId);
  try {
    // The platform is only asked when tips differ from what is stored, so changing just the
    // receipt choice makes no request.
    if (hasTips !== (yield* select(selectHasTips))) {
      yield* ask('updateConfiguration', { configurationId: yield* select(selectConfigurationId), hasTips });
    }
    yield* call(updateMap, `businesses/${businessId}/settings/tpe`, { readerUsed, printMerchantReceipt, hasTips });
    yield* put(notice(`${SAVE}/success`, { type: 'success' }));
  } catch (error) {
    console.warn("The terminal's settings could not be saved.", error);
    yield* put(notice(`${SAVE}/error`, { type: 'error', bodyArgs: {} }));
    return;
  }
  // Reached only after a successful save, because the error branch returns. With 'multi' the
  // reader stays.
  if (readerUsed === 'other' && (yield* select(selectConnectedReader))) yield* put(DisconnectReader());
}

function* acceptCGS() {
  yield* call(saveBusinessFields, {
    'settings/tpe/hasAcceptedCGS': true,
    'settings/tpe/readerUsed': 'multi',
    'settings/tpe/printMerchantReceipt': true,
  });
}

export function* terminalSettingsSideEffects() {
  // A newer save cancels the saga of an earlier one still running.
  yield* takeLatest(SaveSettings, saveSettings);
  yield* takeLeading(AcceptCGS, acceptCGS);
}
