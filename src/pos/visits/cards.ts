import { idsOf } from '../../calendar/records';
import { stepsOfVisit } from '../../calendar/state';
import type { State } from '../../core/store/state';
import { STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../core/vocabulary';
import { paymentMethodWasAddedToReceipt } from '../sale/actions';
import type { ReceiptAppointment } from '../sale/records';
import { currentReceiptPaymentMethods, currentReceiptVisits } from '../sale/selectors';
import { SettlePayment } from '../terminal/actions';

/** What readers took for a visit before it had a receipt. */
export const cardsOfVisit = (state: State, appointment: ReceiptAppointment | null): readonly string[] => [
  ...new Set(stepsOfVisit(state, Object.keys(appointment ?? {})).flatMap(({ tpeChargeIds }) => idsOf(tpeChargeIds))),
];

/** Brings into the sale at hand what cards have paid for its visits. The payment platform tells how much that was. */
export function addedCards(state: State) {
  const held = new Set(currentReceiptPaymentMethods(state).map(({ paymentIntentId }) => paymentIntentId));
  const method = STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD;
  return cardsOfVisit(state, currentReceiptVisits(state))
    .filter((id) => !held.has(id))
    .flatMap((paymentIntentId) => [
      paymentMethodWasAddedToReceipt({ paymentMethod: { amount: 0, method, paymentIntentId } }),
      SettlePayment({ paymentIntentId }),
    ]);
}
