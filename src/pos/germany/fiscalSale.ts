import { call, type SagaGenerator, select } from 'typed-redux-saga';
import { businessAllCustomPaymentMethods } from '../../catalogue/paymentMethods/state';
import { isGerman } from '../../core/business/countryGates';
import { isConnected } from '../../core/globalUI/state';
import { DEFERRED_PAYMENT_METHOD, NO_INTERNET_ERROR } from '../../core/vocabulary';
import { addCustomPaymentMethods, addDeferredPayment, type FiscalPayment } from '../fiscalPayments';
import type { AdditionalReceiptData, ReceiptPayment, StoredReceipt } from '../receipt';
import type { Validation } from '../sale/actions';
import { type PromisedPlace, promisedPlace } from '../validation/openPeriod';
import type { PreparedReceipt } from '../validation/preparation';
import { buildReceiptRecord } from '../validation/receiptRecord';
import { saleAtHand } from '../validation/storing';
import { registered, runGermanyReceiptProcess, warn } from './fiscalService';

/** What the fiscal service knows of a receipt, which must then be stored as it was told. */
export interface FiscalRecord {
  readonly at: number;
  readonly place: PromisedPlace;
  readonly fields: { readonly receiptAdditionnalData: AdditionalReceiptData };
}

/** German salons sell only while the fiscal service can be reached. */
export function* askForConnection(): SagaGenerator<object | undefined> {
  if (!(yield* select(isGerman)) || (yield* select(isConnected))) return {};
  yield* warn(NO_INTERNET_ERROR);
  return undefined;
}

/** The payments of a sale, of which a part may be due later. */
function fiscalPayments(
  { paymentMethods }: StoredReceipt,
  chosen: readonly ReceiptPayment[],
): { paymentMethods: readonly (FiscalPayment | ReceiptPayment)[]; unpaid?: AdditionalReceiptData } {
  const settled = paymentMethods ?? [];
  const instalments = chosen.filter(({ dueDate }) => dueDate);
  if (instalments.length === 0) return { paymentMethods: settled };
  const paidNow = settled.filter(({ method }) => method !== DEFERRED_PAYMENT_METHOD);
  const [open, ...dueToday] = addDeferredPayment({ paymentMethods: instalments }).paymentMethods;
  const totalUnpaid = open?.amount ?? 0;
  const paymentMethod = dueToday[0] ?? null;
  return {
    paymentMethods: [...(open ? [open] : []), ...dueToday, ...paidNow],
    ...(totalUnpaid > 0 && { unpaid: { totalUnpaid, deferredPayment: { paymentMethod } } }),
  };
}

/** The last question before a sale is stored, since what the fiscal service has recorded can't be taken back. */
export function* askFiscalService(
  receipt: PreparedReceipt,
  request: Validation,
): SagaGenerator<{ fiscal?: FiscalRecord } | undefined> {
  if (!(yield* select(isGerman))) return {};
  const place = yield* promisedPlace('receipt');
  if (!place) return undefined;
  const { sale, appliedLoyalty } = yield* call(saleAtHand, request, receipt);
  const record = buildReceiptRecord(sale, { sequence: 0, number: 0 }, { appliedLoyalty });
  const { paymentMethods, unpaid } = fiscalPayments(record, receipt.paymentMethods);
  const reported = addCustomPaymentMethods({ ...record, paymentMethods }, businessAllCustomPaymentMethods(sale.state));
  const de = yield* registered(() => runGermanyReceiptProcess(reported, sale.at));
  return de && { fiscal: { at: sale.at, place, fields: { receiptAdditionnalData: { de, ...unpaid } } } };
}
