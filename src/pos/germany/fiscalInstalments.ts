/*
 * Reports instalments as a receipt without lines, whose payments cancel each other out.
 */
import { call, select } from 'typed-redux-saga';
import { businessAllCustomPaymentMethods } from '../../catalogue/paymentMethods/state';
import { isGerman } from '../../core/business/countryGates';
import { sumOf } from '../../helpers/sums';
import { addCustomPaymentMethods, OPEN } from '../fiscalPayments';
import { runGermanyReceiptProcess } from './fiscalService';

/** Tells the fiscal service that instalments of an earlier sale came in: nothing is sold, and less is open. */
export function* registerInstalments(amounts: readonly number[], method: string): Generator {
  if (!(yield* select(isGerman))) return;
  const open = -sumOf(amounts);
  // Instalments of 2000 and 1500 give an open amount of -3500 and two payments by the method, so
  // the sum is 0.
  const payments = [{ method: OPEN, amount: open }, ...amounts.map((amount) => ({ method, amount }))];
  const { paymentMethods } = addCustomPaymentMethods(
    { paymentMethods: payments },
    yield* select(businessAllCustomPaymentMethods),
  );
  try {
    yield* call(runGermanyReceiptProcess, { lines: [], paymentMethods }, Date.now());
  } catch (error) {
    // The failure is logged and not thrown, so the caller can't tell it from success.
    console.warn('The fiscal service does not know of an instalment.', error);
  }
}
