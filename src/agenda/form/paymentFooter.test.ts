/*
 * Checks that the main button keeps loading until the online charge is known, on both ways a
 * partly paid visit can take through the footer.
 */
import { expect, it } from 'vitest';
import { type PaymentState, veventPaymentFooterActions } from './paymentFooter';

const nothing = () => undefined;
/**
 * The charge id is what leads to those ways; each case adds a deposit or takes the register away.
 */
const visit: PaymentState = {
  ...{ isFrozen: false, hasPOS: true, hasPOSFunc: () => true, isPast: true, isMinOneWeekOld: false },
  ...{ totalPrice: 5200, deposit: 0, alreadyPaidAmount: 0, remainingPriceToPay: 5200 },
  ...{ onlinePaymentMethod: 'pm', isPrePayment: true, currentVevents: { chargeId: 'ch' } },
  ...{ goToReceipt: nothing, goToPayment: nothing, goToRefund: nothing, goToExistingReceipt: nothing },
};

it.each([
  ['a deposit', { isDeposit: 'partial' }],
  ['a price, in a salon without the register', { hasPOS: false, hasPOSFunc: () => false }],
])('waits for the platform to tell what is left of %s, also when that is nothing', (_, kind) => {
  const waits = (chargeLoaded: boolean) =>
    veventPaymentFooterActions({ ...visit, ...kind, chargeLoaded }).find(({ isMain }) => isMain)?.loading;
  expect([waits(false), waits(true)]).toEqual([true, false]);
});
