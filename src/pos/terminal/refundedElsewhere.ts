import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { askTerminal, type PaymentIntent } from '../../data/paymentPlatform';
import { heardInTime } from '../validation/inHand';
import { alreadyRefunded } from './refunding';
import { applyPayment, paidWith } from './settling';
import { selectPaymentIntents } from './state';

/**
 * Another tablet can give a card its money back from the visit that it has paid here. What is left of it pays the sale at
 * hand. Answers whether that has become less.
 */
export function* leaveRefundedCards(): SagaGenerator<boolean> {
  const cards = yield* select(selectPaymentIntents);
  const answers = yield* call(heardInTime<readonly { readonly paymentIntent: PaymentIntent }[]>, (businessId: string) =>
    Promise.all(cards.map(({ id }) => askTerminal('retrievePaymentIntent', businessId, { paymentIntentId: id }))),
  );
  const refunded = (answers ?? []).flatMap(({ paymentIntent }, index) => {
    const known = cards[index];
    return known && paidWith(paymentIntent).amount < paidWith(known).amount ? paymentIntent : [];
  });
  for (const paymentIntent of refunded) yield* call(applyPayment, paymentIntent);
  if (refunded.length > 0) yield* put(alreadyRefunded());
  return refunded.length > 0;
}
