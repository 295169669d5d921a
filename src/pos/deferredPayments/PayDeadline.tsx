import { useState } from 'react';
import { useDispatch } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { Modal } from '../../components/layers/Modal';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import type { ModalScreens } from '../../core/modalScreens';
import { PaymentMethodsRow, TotalRow } from './InstalmentFields';
import { userPayDeadline } from './state';

/** Notes that the next instalment was paid, or all that are left. */
export function PayDeadline({ deferredPayment, dismiss }: ModalScreens['PayDeadline'] & { dismiss?: () => void }) {
  const dispatch = useDispatch();
  const { id, nextAmountDeadline = 0, remainingToPay, remainingDeadlines, payments } = deferredPayment;
  const [method, setMethod] = useState<string | null>(null);
  const [paysAll, setPaysAll] = useState(false);
  const [error, setError] = useState(false);
  const open = payments.filter(([, { paidAt }]) => !paidAt).map(([key]) => key);

  const submit = () => {
    if (!method) {
      setError(true);
      return;
    }
    const paymentIds = paysAll ? open : open.slice(0, 1);
    dispatch(userPayDeadline({ id, paymentIds, amount: nextAmountDeadline, method }));
    dismiss?.();
  };
  return (
    <Modal
      titlePath="pos/deferredPayments/listView/actions/pay"
      dismiss={dismiss}
      submit={submit}
      submitButtonText="actions/save"
      error={error}
      isFullWidth
      childrenStyle={{ padding: 24 }}
    >
      <ErrorMessage error={error} text="pos/deferredPayments/errors/invalidPaymentMethod" />
      <TotalRow
        disabled
        label="pos/deferredPayments/amountToPay"
        total={paysAll ? remainingToPay : nextAmountDeadline}
      />
      <PaymentMethodsRow
        paymentMethod={method}
        setPaymentMethod={(chosen) => {
          setMethod(chosen);
          setError(false);
        }}
      />
      {remainingDeadlines > 1 && (
        <Checkbox
          checked={paysAll}
          localizedLabel="pos/deferredPayments/pay_deadline"
          onPress={() => {
            setPaysAll(!paysAll);
            setError(false);
          }}
        />
      )}
    </Modal>
  );
}
