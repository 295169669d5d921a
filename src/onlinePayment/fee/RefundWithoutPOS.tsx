import { useState } from 'react';
import { useStore } from 'react-redux';
import { stepsOfVisit } from '../../calendar/state';
import type { ModalScreens } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { useCharge } from '../useCharge';
import { refundNoPos, refundOf } from '../withoutRegister';
import { MoneyForm } from './MoneyForm';

/** Gives back what was paid online for a visit, in a salon without the register. */
export function RefundWithoutPOS({ ids, dismiss }: ModalScreens['RefundWithoutPOS'] & { dismiss: () => void }) {
  const store = useStore<State>();
  const [steps] = useState(() => stepsOfVisit(store.getState(), ids));
  const chargeId = steps[0]?.chargeId ?? null;
  const { charge, hasFailed, retry } = useCharge(chargeId);
  return (
    <MoneyForm
      title="hasnPOS/refundTitle"
      amount={charge && refundOf(charge, steps)}
      submit={{ text: 'hasnPOS/submitRefund' }}
      pendingText="hasnPOS/submittingRefund"
      request={(answers) => refundNoPos({ ids, chargeId, ...answers })}
      {...(hasFailed && { retry })}
      dismiss={dismiss}
    />
  );
}
