import { useState } from 'react';
import { useStore } from 'react-redux';
import { priceOfVisit } from '../../calendar/agreement';
import { stepsOfVisit } from '../../calendar/state';
import type { ModalScreens } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { formatPrice } from '../../helpers/prices';
import { WithServiceFees } from '../../pos/screens/payment/OnlinePaymentState';
import { customerBearsFees } from '../charges';
import { onlinePaymentAttemptWithoutPos } from '../withoutRegister';
import { MoneyForm } from './MoneyForm';

/** Charges the card that was left with a visit, in a salon without the register. */
export function PaymentWithoutPOS({ ids, dismiss }: ModalScreens['PaymentWithoutPOS'] & { dismiss: () => void }) {
  const store = useStore<State>();
  const [steps] = useState(() => stepsOfVisit(store.getState(), ids));
  const amount = priceOfVisit(steps);
  return (
    <MoneyForm
      title="fee/amountOfAppointment"
      amount={amount}
      submit={{
        text: 'hasnPOS/submitOnlinePayment',
        textArgs: { amount: formatPrice(amount), last4: steps[0]?.last4 },
      }}
      pendingText="hasnPOS/submittingOnlinePayment"
      request={(answers) => onlinePaymentAttemptWithoutPos({ ids, chargeId: steps[0]?.chargeId ?? null, ...answers })}
      dismiss={dismiss}
    >
      {customerBearsFees(steps) && <WithServiceFees amount={amount} />}
    </MoneyForm>
  );
}
