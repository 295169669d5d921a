/*
 * Brings the printer and the store together in two sagas that run independently. One turns the
 * connection errors of the printer into an action and a prompt, the other hands the technical
 * forms of an action to the bridge.
 */
import { DateTime } from 'luxon';
import { buffers, eventChannel } from 'redux-saga';
import { call, put, take, takeLatest } from 'typed-redux-saga';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { formatDate } from '../../helpers/dates';
import { StarPrinterEmitter } from '../../platform/BVStarPrinter';
import { printTechnicalForm } from './bridge';
import { PrinterErrorPrompt } from './PrinterErrorPrompt';
import { printTechnicalFormAction, starPrinterConnectionError } from './state';

const WAITING_ERRORS = 10;

/** Tells of a printer that can't be reached, with what to look at. */
export function* printerErrorsSideEffects(): Generator {
  // Errors that come while the loop is busy wait here; once ten are waiting, further ones are
  // dropped.
  const errors = eventChannel<{ readonly errorType?: string }>(
    (emit) => StarPrinterEmitter.addListener('STAR_PRINTER_CONNECTION_ERROR', emit).remove,
    buffers.dropping(WAITING_ERRORS),
  );
  try {
    while (true) {
      console.warn('The printer answers with an error.', yield* take(errors));
      yield* put(starPrinterConnectionError());
      yield* put(currentPromptHasChanged({ component: PrinterErrorPrompt }));
    }
  } finally {
    // Reached when the saga is cancelled while it waits; closing the channel also ends the
    // subscription.
    errors.close();
  }
}

function* print({ payload }: ReturnType<typeof printTechnicalFormAction>) {
  try {
    const { customerName, technicalForms, technicalTitle } = payload;
    const today = formatDate(DateTime.now(), 'weekdayLongMonthYear');
    yield* call(printTechnicalForm, customerName, today, technicalForms, technicalTitle);
  } catch (error) {
    // An error that left this saga would also end the watcher that forked it, and later requests
    // would go unheard.
    console.warn('The technical forms could not be printed.', error);
  }
}

export function* technicalFormPrintSideEffects(): Generator {
  yield* takeLatest(printTechnicalFormAction, print);
}
