import { DateTime } from 'luxon';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Checkbox } from '../../components/Checkbox';
import { Form } from '../../components/forms/Form';
import { ROOM_FOR_WAY_BACK } from '../../components/forms/FormHeader';
import { useErrorInView } from '../../components/forms/useErrorInView';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { LocalizedText } from '../../components/LocalizedText';
import { Hr } from '../../components/layout/Hr';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { DatePicker } from '../../components/pickers/DatePicker';
import { WithRelooking } from '../../components/relooking';
import { TAG_TYPES, Tag } from '../../components/tables/Tag';
import type { ModalScreens } from '../../core/modalScreens';
import { openModal } from '../../core/modals';
import { useTranslate } from '../../i18n/translation';
import { removeDeferredPaymentFromReceipt } from '../sale/actions';
import {
  currentReceiptCustomer,
  currentReceiptDeferredPaymentMethods,
  currentReceiptLeftToPay,
  currentReceiptTotalDeferredPayment,
} from '../sale/selectors';
import { useScansWhilePaying } from '../screens/useScansForSale';
import { EditableAmount, LabelledRow, PaymentMethodsRow, TotalRow } from './InstalmentFields';
import { changedPlan, type InstalmentPlan, type PlannedInstalment, planError, withInstalment } from './plan';
import { addDeferredPaymentToReceipt } from './state';

const COUNTS = [
  ['pos/deferredPayments/twoTimes', 2],
  ['pos/deferredPayments/threeTimes', 3],
  ['pos/deferredPayments/fiveTimes', 5],
  ['pos/deferredPayments/tenTimes', 10],
] as const;

const MOST_INSTALMENTS = 99;

interface CountRowProps {
  count: number | null;
  setCount: (count: number | null) => void;
}

function CountRow({ count, setCount }: CountRowProps) {
  const [isTyped, setIsTyped] = useState(false);
  return (
    <LabelledRow label="pos/deferredPayments/title">
      {COUNTS.map(([text, times]) => (
        <Button
          key={times}
          secondary
          text={text}
          selected={!isTyped && count === times}
          onPress={() => {
            setIsTyped(false);
            setCount(times);
          }}
          style={styles.choice}
        />
      ))}
      <IntegerInput
        width={116}
        onlyNumerical
        nullify
        localizedPlaceholder="pos/deferredPayments/other"
        value={isTyped ? count : null}
        setValue={(typed) => {
          if (typed !== null && typed > MOST_INSTALMENTS) return;
          setIsTyped(true);
          setCount(typed);
        }}
      />
    </LabelledRow>
  );
}

interface InstalmentRowProps {
  index: number;
  instalment: PlannedInstalment;
  maxAmount: number;
  disabled: boolean;
  change: (changes: Partial<PlannedInstalment>) => void;
}

function InstalmentRow({ index, instalment, maxAmount, disabled, change }: InstalmentRowProps) {
  const translate = useTranslate();
  const { amount, dueDate } = instalment;
  const today = DateTime.now();
  const args = { i: index + 1 };
  return (
    <LabelledRow isLight label="pos/deferredPayments/deadlineNumber" args={args}>
      <EditableAmount
        amount={amount}
        setAmount={(typed) => change({ amount: typed })}
        maxAmount={maxAmount}
        disabled={disabled}
        label={translate('pos/deferredPayments/deadlineNumber', args)}
      />
      <LocalizedText path="pos/deferredPayments/dueDate" />
      <DatePicker
        date={dueDate}
        minDate={today.startOf('day')}
        format="l"
        onSelect={(picked) => change({ dueDate: picked })}
      />
      {dueDate.hasSame(today, 'day') && (
        <Tag type={TAG_TYPES.ORANGE} localizedText="pos/deferredPayments/dueDateIsToday" style={styles.tag} />
      )}
    </LabelledRow>
  );
}

/** Shares what is left to pay of the sale at hand over several days. */
export function DeferredPaymentForm({ paymentRouteProps }: ModalScreens['DeferredPaymentForm']) {
  const dispatch = useDispatch();
  const { customer } = useSelector(currentReceiptCustomer);
  const former = useSelector(currentReceiptDeferredPaymentMethods);
  const formerTotal = useSelector(currentReceiptTotalDeferredPayment);
  const left = useSelector(currentReceiptLeftToPay);
  const [limit] = useState(former.length > 0 ? formerTotal : left);
  useScansWhilePaying();
  const [method, setMethod] = useState(former[0]?.method ?? null);
  const [error, setError] = useState<string>();
  const [plan, setPlan] = useState<InstalmentPlan>(() =>
    changedPlan({ total: limit, count: former.length || null, isCustom: false, instalments: [] }, {}, DateTime.now()),
  );
  const change = (changes: Partial<InstalmentPlan>) => setPlan(changedPlan(plan, changes, DateTime.now()));

  const goBack = () => dispatch(openModal('POSPayment', { ...paymentRouteProps }));
  const submit = () => {
    const found = planError(plan, method);
    setError(found);
    if (found || !method) return;
    if (former.length > 0) dispatch(removeDeferredPaymentFromReceipt());
    dispatch(
      addDeferredPaymentToReceipt({
        customer: customer && {
          id: customer.id ?? undefined,
          name: customer.name,
          email: customer.email,
          phone: customer.phone,
        },
        payments: plan.instalments.map(({ amount, dueDate }) => ({
          amount,
          paymentMethods: [{ amount, method }],
          dueDate: dueDate.toMillis(),
        })),
      }),
    );
    goBack();
  };
  const { frame, trySaving } = useErrorInView(error, submit);

  return (
    <WithRelooking>
      <Form ref={frame} headerActions={[{ icon: 'md-arrow-back', onPress: goBack }]}>
        <ErrorMessage error={error} text={`pos/deferredPayments/errors/${error}`} style={styles.error} />
        <TotalRow total={plan.total} setTotal={(total) => change({ total })} maxAmount={limit} />
        <Hr />
        <CountRow count={plan.count} setCount={(count) => change({ count })} />
        <Hr />
        {plan.instalments.length > 0 && (
          <>
            {plan.instalments.map((instalment, index) => (
              <InstalmentRow
                key={index}
                index={index}
                instalment={instalment}
                maxAmount={plan.total}
                disabled={!plan.isCustom || index === plan.instalments.length - 1}
                change={(changes) => setPlan(withInstalment(plan, index, changes))}
              />
            ))}
            <Checkbox
              checked={plan.isCustom}
              localizedLabel="pos/deferredPayments/personalization"
              onPress={() => change({ isCustom: !plan.isCustom })}
              style={styles.checkbox}
            />
            <Hr />
          </>
        )}
        <PaymentMethodsRow paymentMethod={method} setPaymentMethod={setMethod} />
        <Hr />
        <View style={styles.footer}>
          <Button text="actions/save" onPress={trySaving} />
        </View>
      </Form>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  error: { marginRight: ROOM_FOR_WAY_BACK },
  choice: { minWidth: 116 },
  checkbox: { marginLeft: 110 },
  tag: { alignSelf: 'center' },
  footer: { alignItems: 'flex-end', marginTop: 8 },
});
