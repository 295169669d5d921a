import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { settleVisit } from '../../calendar/actions';
import { type Absent, feeOfVisit, priceOfVisit } from '../../calendar/agreement';
import type { Vevent } from '../../calendar/records';
import { stepsOfVisit } from '../../calendar/state';
import { Form } from '../../components/forms/Form';
import { ROOM_FOR_WAY_BACK } from '../../components/forms/FormHeader';
import type { FormAction } from '../../components/forms/formAction';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { LocalizedText } from '../../components/LocalizedText';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import type { ModalScreens } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import type { Charge } from '../../data/paymentPlatform';
import { formatPrice } from '../../helpers/prices';
import { WithServiceFees } from '../../pos/screens/payment/OnlinePaymentState';
import { customerBearsFees, keptOf, paidBy } from '../charges';
import { useCharge } from '../useCharge';

type FeeProps = ModalScreens['Fee'] & { dismiss: () => void };

/** Settles the money of a visit that was cancelled late, or to which nobody came. Until then, nothing changes. */
export function Fee({ type, ids, dismiss }: FeeProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  // What another tablet does meanwhile is for the payment platform to say.
  const [steps] = useState(() => stepsOfVisit(store.getState(), ids));
  const [pending, setPending] = useState<'keep' | 'leave' | null>(null);
  const [error, setError] = useState<string | null>(null);
  const hasReceipt = useSelector((state: State) => Boolean(stepsOfVisit(state, ids)[0]?.receipt));
  const chargeId = steps[0]?.chargeId ?? null;
  const { charge, hasFailed, retry } = useCharge(chargeId);

  const settle = (choice: 'keep' | 'leave') => {
    setPending(choice);
    setError(null);
    const onFailed = (reason: string) => {
      setPending(null);
      setError(reason);
      // Money may have gone back: what is offered next begins with what is left.
      if (reason === 'cardUnanswered' || reason === 'chargedMeanwhile') retry();
    };
    const shown = { why: type, ids, chargeId, charge, steps };
    dispatch(settleVisit({ ...shown, keepsFee: choice === 'keep', onSucceed: dismiss, onFailed }));
  };
  const offer = { type, steps, pending, settle };
  const content = chargeId
    ? charge && refundContent({ ...offer, charge, hasReceipt: hasReceipt && !pending })
    : chargeContent(offer);
  const isAnswered = content?.isSettled && error === 'cardUnanswered';
  const again: FormAction[] = hasFailed ? [{ text: 'ui/tryAgain', isMain: true, onPress: retry }] : [];
  return (
    <Form
      headerActions={[{ icon: 'md-arrow-back', onPress: dismiss, disabled: pending !== null }]}
      footerRightActions={content?.actions ?? again}
    >
      <ErrorMessage error={isAnswered ? null : error} text={`pos/paymentForm/error/${error}`} style={styles.error} />
      <ErrorMessage error={hasFailed && !error} text="pos/validation/chargeIsUnknown" style={styles.error} />
      {content?.texts.map(({ path, args }, index) => (
        <LocalizedText key={path} path={path} args={args} style={[styles.text, index === 0 && styles.title]} />
      ))}
      {!chargeId && customerBearsFees(steps) && <WithServiceFees amount={feeOfVisit(steps, type)} />}
      {!content && !hasFailed && <ActivityIndicator inline />}
    </Form>
  );
}

interface Content {
  readonly texts: readonly { readonly path: string; readonly args: Record<string, unknown> }[];
  readonly actions: readonly FormAction[];
  /** The answer that was missing is known by now. */
  readonly isSettled?: boolean;
}

interface Offer {
  readonly type: Absent;
  readonly steps: readonly Vevent[];
  readonly pending: 'keep' | 'leave' | null;
  readonly settle: (choice: 'keep' | 'leave') => void;
}

/** The card was only saved: the fee is charged, or nothing is. */
function chargeContent({ type, steps, pending, settle }: Offer): Content {
  const last = steps[0]?.last4;
  return {
    texts: [
      { path: 'pos/paymentForm/chargesFees', args: { last } },
      { path: 'fee/amountOfAppointment', args: { amount: formatPrice(priceOfVisit(steps)) } },
      {
        path: `fee/${type === 'cancel' ? 'amountOfFees' : 'amountOfNoShow'}`,
        args: { amount: formatPrice(feeOfVisit(steps, type)) },
      },
    ],
    actions: [
      {
        text: 'fee/paiement/nosubmitHint',
        onPress: () => settle('leave'),
        loading: pending === 'leave',
        disabled: pending === 'keep',
      },
      {
        text: pending === 'keep' ? 'paiement/submittingOnlinePayment' : 'fee/paiement/submitOnlinePayment',
        isMain: true,
        loading: pending === 'keep',
        disabled: pending === 'leave',
        onPress: () => settle('keep'),
      },
    ],
  };
}

const REFUNDS = {
  cancel: {
    card: 'lateCancellationRefund/title',
    other: 'cancellation/refundTitle',
    fee: 'lateCancellationRefund/text2',
  },
  noshow: { card: 'noShowRefund/title', other: 'noShow/refundTitle', fee: 'noShowRefund/text2' },
} as const;

/** As after a refund whose answer was lost: only the visit remains. */
const nothingLeft = (settle: Offer['settle'], pending: Offer['pending']): Content => ({
  texts: [{ path: 'pos/prepayment/allIsBack', args: {} }],
  actions: [{ text: 'actions/continue', isMain: true, onPress: () => settle('leave'), loading: pending !== null }],
  isSettled: true,
});

interface RefundOffer extends Offer {
  readonly charge: Charge;
  /** What is kept stands in the books, though the rest hasn't gone back yet. */
  readonly hasReceipt: boolean;
}

/** The visit was paid when it was booked: all goes back, or all but the fee. */
function refundContent({ type, steps, pending, settle, charge, hasReceipt }: RefundOffer): Content {
  const paid = paidBy(charge, customerBearsFees(steps));
  if (paid === 0 && !hasReceipt) return nothingLeft(settle, pending);
  const kept = keptOf(charge, steps, type);
  const paymentMethod = charge.payment_method_details.type;
  const texts = REFUNDS[type];
  const title = paymentMethod === 'card' ? texts.card : `${texts.other}/exoticPaymentMethods`;
  const refund = (amount: number) => ({ refundPrice: formatPrice(amount) });
  const keep =
    kept < paid
      ? { text: 'pos/prepayment/noShowRefund/refundButtonKeepFees', textArgs: refund(paid - kept) }
      : { text: 'pos/prepayment/keepAll', textArgs: { amount: formatPrice(kept) } };
  const leave: FormAction = {
    text: 'pos/prepayment/noShowRefund/refundButtonLeaveFees',
    textArgs: refund(paid),
    onPress: () => settle('leave'),
    loading: pending === 'leave',
    disabled: pending === 'keep',
  };
  return {
    texts: [
      { path: `pos/prepayment/${title}`, args: { last4: steps[0]?.last4, paymentMethod } },
      { path: 'pos/prepayment/noShowRefund/text1', args: { amount: formatPrice(paid) } },
      { path: `pos/prepayment/${texts.fee}`, args: { feesAmount: formatPrice(kept) } },
      ...(hasReceipt ? [{ path: 'pos/prepayment/receiptIsMade', args: {} }] : []),
    ],
    actions: [
      {
        ...keep,
        isMain: true,
        onPress: () => settle('keep'),
        loading: pending === 'keep',
        disabled: pending === 'leave',
      },
      ...(hasReceipt ? [] : [leave]),
    ],
  };
}

const styles = StyleSheet.create({
  error: { marginBottom: 20, marginRight: ROOM_FOR_WAY_BACK },
  text: { marginBottom: 12, fontSize: 16, lineHeight: 24 },
  title: { fontWeight: 'bold' },
});
