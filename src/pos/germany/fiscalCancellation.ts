/*
 * Reports the cancellation of a German sale before it is stored, and hands back the time, place
 * and fiscal data to store with it. An empty object lets the cancellation go on without fiscal
 * data; undefined stops it.
 */
import { call, type SagaGenerator, select } from 'typed-redux-saga';
import { businessAllCustomPaymentMethods } from '../../catalogue/paymentMethods/state';
import { isGerman } from '../../core/business/countryGates';
import { buildCancellationRecord } from '../cancellation/cancellationRecord';
import { addCustomPaymentMethods, addRefundDeferredPayment } from '../fiscalPayments';
import type { StoredReceipt } from '../receipt';
import type { Cancellation } from '../sale/actions';
import { promisedPlace } from '../validation/openPeriod';
import { salonTranslator } from '../validation/transmission';
import type { FiscalRecord } from './fiscalSale';
import { registered, runGermanyCancelReceiptProcess } from './fiscalService';

/** The last question before a sale is cancelled. Elsewhere than in Germany nobody is asked. */
export function* askFiscalServiceToCancel(
  request: Cancellation,
  sale: StoredReceipt,
): SagaGenerator<{ fiscal?: FiscalRecord } | undefined> {
  if (!(yield* select(isGerman))) return {};
  const place = yield* promisedPlace('cancelling');
  if (!place) return undefined;
  const translate = yield* call(salonTranslator);
  const state = yield* select();
  // One moment serves both the record that is reported and the one handed back.
  const at = Date.now();
  const { record } = buildCancellationRecord({ state, at, request, sale, translate }, request);
  const reported = addCustomPaymentMethods(
    { ...record, ...addRefundDeferredPayment(record) },
    businessAllCustomPaymentMethods(state),
  );
  // The number under which the service knows the sale being cancelled; null when the sale kept
  // none.
  const cancelled = sale.receiptAdditionnalData?.de?.transactionNumber ?? null;
  const de = yield* registered(() => runGermanyCancelReceiptProcess(reported, cancelled));
  // After a refusal or failure `de` is undefined and is passed on as such; the warning was already
  // shown by `registered`.
  return de && { fiscal: { at, place, fields: { receiptAdditionnalData: { de } } } };
}
