import { OrderedMap } from 'immutable';
import { type ReactNode, useState } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import type { State } from '../../../core/store/state';
import { CURE_PAIEMENT_METHOD, ONLINE_PAIEMENT_METHOD } from '../../../core/vocabulary';
import {
  hideCuresWarning,
  paymentMethodWasAddedToReceipt,
  paymentMethodWasRemovedFromReceipt,
} from '../../sale/actions';
import { currentApplicableCures } from '../../sale/applicableCures';
import { amountOfCure } from '../../sale/cureAmounts';
import type { ApplicableCure } from '../../sale/records';
import { currentReceiptPaymentMethods, hasCardPayment, shouldHideCuresWarning } from '../../sale/selectors';
import { CuresWarning } from './CuresWarning';
import { needlessPayments } from './outdatedPayments';

const NO_CURES = OrderedMap<string, ApplicableCure>();

/** Over the payment form: the packages with which the customer can pay. */
export function PackagesOfCustomer({ children }: { children: ReactNode }) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const applicable = useSelector(currentApplicableCures);
  const isPaidByCard = useSelector(hasCardPayment);
  const isHidden = useSelector(shouldHideCuresWarning) || isPaidByCard;

  const payments = useSelector(currentReceiptPaymentMethods);
  const [followed, setFollowed] = useState(payments);
  const [removedCures, setRemovedCures] = useState<readonly string[]>([]);
  if (followed !== payments) {
    setFollowed(payments);
    const isUsed = (id: string) => payments.some(({ emittedCureId }) => emittedCureId === id);
    const gone = followed.flatMap(({ emittedCureId }) => emittedCureId || []).filter((id) => !isUsed(id));
    if (gone.length > 0) setRemovedCures([...removedCures, ...gone]);
  }

  const takeOff = (paymentMethodIndexes: readonly number[]) => {
    if (paymentMethodIndexes.length > 0) dispatch(paymentMethodWasRemovedFromReceipt({ paymentMethodIndexes }));
  };
  const apply = (cure: ApplicableCure) => {
    // What the package pays needn't be charged online.
    const held = currentReceiptPaymentMethods(store.getState());
    takeOff(held.flatMap(({ method }, index) => (method === ONLINE_PAIEMENT_METHOD ? [index] : [])));
    const paymentMethod = { amount: amountOfCure(cure), method: CURE_PAIEMENT_METHOD, cure };
    dispatch(paymentMethodWasAddedToReceipt({ paymentMethod }));
    takeOff(needlessPayments(store.getState()));
  };
  return (
    <CuresWarning
      applicableCures={isHidden ? NO_CURES : applicable}
      removedCures={removedCures}
      apply={apply}
      ignoreAllCures={() => dispatch(hideCuresWarning({ hideCuresWarning: true }))}
    >
      {children}
    </CuresWarning>
  );
}
