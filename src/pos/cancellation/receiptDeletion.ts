import {
  CHEQUE_PAIEMENT_METHOD,
  DEFERRED_PAYMENT_METHOD,
  ONLINE_PAIEMENT_METHOD,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
} from '../../core/vocabulary';
import type { StoredReceipt } from '../receipt';

const LASTING: readonly string[] = [
  CHEQUE_PAIEMENT_METHOD,
  DEFERRED_PAYMENT_METHOD,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
];

/** True when one of the payments leaves traces elsewhere, so that the receipt may NOT be deleted. */
export const hasDeletablePms = ({
  paymentMethods,
  chargeId,
}: Partial<Pick<StoredReceipt, 'paymentMethods' | 'chargeId'>> = {}): boolean =>
  (paymentMethods ?? []).some(
    ({ method }) => LASTING.includes(method) || (method === ONLINE_PAIEMENT_METHOD && Boolean(chargeId)),
  );
