import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { veventsAreMissing } from '../../calendar/actions';
import { veventsSelector } from '../../calendar/state';
import { businessAllCustomPaymentMethods, businessCustomPaymentMethods } from '../../catalogue/paymentMethods/state';
import { Button } from '../../components/buttons/Button';
import { Form } from '../../components/forms/Form';
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { LocalizedText } from '../../components/LocalizedText';
import { WarningModal, type WarningModalProps } from '../../components/layers/WarningModal';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { Message } from '../../components/messages/Message';
import { WithRelooking } from '../../components/relooking';
import { currentBusinessId, currentDropdownChanged, currentPromptHasChanged } from '../../core/globalUI/state';
import type { ModalScreens } from '../../core/modalScreens';
import { closeModalNamed, openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import {
  CANCELLED_RECEIPT_STATUS,
  ONLINE_PAIEMENT_METHOD,
  RECEIPT_CANCELLATION_OTHER_MOTIVE,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
} from '../../core/vocabulary';
import { ifPossible } from '../../helpers/errors';
import { formatPrice } from '../../helpers/prices';
import { amountOf } from '../../helpers/sums';
import { useTranslate } from '../../i18n/translation';
import {
  cardRefundId,
  cardRefundsWereTried,
  isCancellingReceipt,
  triedCardRefunds,
} from '../cancellation/cancellationState';
import { ALREADY_CANCELLED } from '../cancellation/obstacles';
import { currentReceiptPendingDeletion } from '../cancellation/receiptDeletionState';
import { unansweredRefunds } from '../cancellation/unfinished';
import { canDeleteReceiptsSelector } from '../periods/receiptRights';
import { receiptSelector, type ShownReceipt } from '../periods/receiptSelector';
import { openCashDrawer } from '../printer/bridge';
import type { ReceiptPayment } from '../receipt';
import { type Cancellation, userCancelledReceipt } from '../sale/actions';
import { PaymentChosenMethod } from '../screens/payment/PaymentChosenMethod';
import { PaymentMethodChooser } from '../screens/payment/PaymentMethodChooser';
import { CancellationMotiveChoice } from './CancellationMotiveChoice';
import { proposedRefunds } from './proposedRefunds';
import { ReceiptCancellationStockWarning } from './ReceiptCancellationStockWarning';
import { RefundInfo } from './RefundInfo';
import { useDeletability } from './useDeletability';
import { useRefund } from './useRefund';

type Props = ModalScreens['POSReceiptCancellation'] & { dismiss?: () => void };

/** Cancels a sale: first why, then how the money goes back. */
export function POSReceiptCancellation(props: Props) {
  const { periodId, receiptId } = props;
  const select = useMemo(receiptSelector, []);
  const receipt = useSelector((state: State) => select(state, { periodId, receiptId }));
  useEndElsewhere(receipt);
  return receipt && !receipt.loading ? <CancellationForm {...props} receipt={receipt} /> : null;
}

/**
 * Another tablet can cancel the sale meanwhile, and delete it: then there is nothing left to give back. Whoever has cancelled
 * it here is told by that what became of it.
 */
function useEndElsewhere(receipt: ReturnType<ReturnType<typeof receiptSelector>>) {
  const dispatch = useDispatch();
  const isCancelling = useSelector(isCancellingReceipt);
  const isDeleting = useSelector(currentReceiptPendingDeletion);
  const isGone = !receipt || (!receipt.loading && receipt.status === CANCELLED_RECEIPT_STATUS);
  const isBusy = isCancelling || isDeleting;
  const isDoneHere = useRef(false);
  useEffect(() => {
    if (!isGone) return;
    if (isBusy) {
      isDoneHere.current = true;
      return;
    }
    dispatch(closeModalNamed('POSReceiptCancellation'));
    if (!isDoneHere.current) dispatch(currentPromptHasChanged({ localizedText: ALREADY_CANCELLED }));
  }, [dispatch, isGone, isBusy]);
}

/** Whether the visit of the sale was paid online before it took place; undefined until its visits have been read. */
function useIsPrepaid({ appointment, paymentMethods, customer }: ShownReceipt): boolean | undefined {
  const dispatch = useDispatch();
  const vevents = useSelector(veventsSelector);
  const isPaidOnline = (paymentMethods ?? []).some(({ method }) => method === ONLINE_PAIEMENT_METHOD);
  const visits = Object.entries((isPaidOnline && appointment) || {});
  const missing = visits.filter(([id]) => !vevents.has(id));
  const wanted = useRef(missing);
  const [isRead, setIsRead] = useState(missing.length === 0);
  const customerId = customer?.id;
  useEffect(() => {
    if (wanted.current.length === 0) return;
    const veventsEntries = wanted.current.map(([id, calendars]) => ({ [id]: Object.values(calendars).join() }));
    dispatch(veventsAreMissing({ veventsEntries, customerId, whenRead: () => setIsRead(true) }));
  }, [dispatch, customerId]);
  return isRead ? visits.some(([id]) => vevents.get(id)?.isPrePayment) : undefined;
}

/** Every salon's own methods, and among the deleted ones those with which this sale was paid. */
function useCustomMethods({ paymentMethods }: ShownReceipt): readonly string[] {
  const kept = useSelector(businessCustomPaymentMethods);
  const all = useSelector(businessAllCustomPaymentMethods);
  const used = new Set((paymentMethods ?? []).map(({ method }) => method));
  return [...kept.keys(), ...[...all.keys()].filter((id) => !kept.has(id) && used.has(id))];
}

/** What became of the money that was to go back to cards. Who has opened the page again still doesn't know. */
function useTriedRefunds(receiptId: string) {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId);
  const tried = useSelector((state: State) => triedCardRefunds(state, { receiptId }));
  const isFirst = [tried.done, tried.refused, tried.unanswered].every((ids) => ids.length === 0);
  useEffect(() => {
    if (!businessId || !isFirst) return;
    ifPossible(unansweredRefunds(businessId, receiptId)).then((unanswered = []) => {
      if (unanswered.length > 0) dispatch(cardRefundsWereTried({ receiptId, done: [], refused: [], unanswered }));
    });
  }, [dispatch, businessId, receiptId, isFirst]);
  return tried;
}

function CancellationForm({ receipt, periodId, receiptId, dismiss }: Props & { receipt: ShownReceipt }) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const refund = useRefund({ periodId, receiptId }, receipt);
  const { total, isInInstalments, isOwing, plan, amountDiff, receiptPaidTotal } = refund;
  const canDelete = useSelector(canDeleteReceiptsSelector);
  const isDeletable = useDeletability({ receipt, periodId, receiptId });
  const isDeleting = useSelector(currentReceiptPendingDeletion);
  const isPending = useSelector(isCancellingReceipt);
  const tried = useTriedRefunds(receiptId);
  const isBusy = isPending || isDeleting;
  const isPrePayment = useIsPrepaid(receipt);
  // What goes back depends on it.
  const isReading = isPrePayment === undefined;
  const customPaymentMethods = useCustomMethods(receipt);

  const [motiveId, setMotiveId] = useState<string | null>(null);
  const [motiveText, setMotiveText] = useState('');
  const [isMotiveConfirmed, setIsMotiveConfirmed] = useState(false);
  const propose = () => {
    const instalmentMethod = plan?.payments[0]?.[1].paymentMethods?.[0]?.method;
    return proposedRefunds(receipt, { ...refund, instalmentMethod });
  };
  const [refunds, setRefunds] = useState(propose);
  const [proposedTotal, setProposedTotal] = useState(total);
  const [isTooMuch, setIsTooMuch] = useState(false);
  const [isTooMuchOnline, setIsTooMuchOnline] = useState(false);

  // What the sale had sold may be used on another tablet while the form is open.
  if (total !== proposedTotal && !isBusy) {
    setProposedTotal(total);
    setRefunds(propose());
  }

  const accounted = amountOf(refunds);
  const isComplete = isInInstalments ? accounted === total : total <= accounted;
  // What the customer still pays counts below zero, and is shown and chosen without its sign.
  const signed = (amount: number) => (isOwing ? -amount : amount);
  const onlineMax = receipt.fromFees ? 0 : amountOf((receipt.paymentMethods ?? []).filter(isOnline));
  const change = (next: readonly ReceiptPayment[]) => {
    setRefunds(next);
    setIsTooMuchOnline(false);
    setIsTooMuch(isTooMuch && amountOf(next) > receiptPaidTotal);
  };

  // The money is taken out of the drawer as soon as there is some to give back. From then on it is open.
  const hasRefunds = refunds.length > 0;
  const isDrawerOpen = useRef(false);
  useEffect(() => {
    if (!hasRefunds || isDrawerOpen.current) return;
    isDrawerOpen.current = true;
    openCashDrawer();
  }, [hasRefunds]);

  const isOther = motiveId === RECEIPT_CANCELLATION_OTHER_MOTIVE;
  const chooseMotive = (id: string) => {
    setMotiveId(id);
    if (id !== RECEIPT_CANCELLATION_OTHER_MOTIVE) setIsMotiveConfirmed(true);
  };
  const goBack = () => {
    if (isMotiveConfirmed) setIsMotiveConfirmed(false);
    else if (!isDeleting) dismiss?.();
  };

  const submit = (wish: Pick<Cancellation, 'edit' | 'cancelAndDelete'> = {}) => {
    if (accounted > receiptPaidTotal) {
      setIsTooMuch(true);
      return;
    }
    const { chargeId, paymentIntentIds, clickAndCollectOrderId, clickAndShopOrderId } = receipt;
    const { userPaysFees, isClickAndCollect, isClickAndShop, lines } = receipt;
    const fee = isClickAndShop ? lines.find(({ isDeliveryFees }) => isDeliveryFees)?.price : undefined;
    dispatch(
      userCancelledReceipt({
        ...{ periodId, receiptId, chargeId, paymentIntentIds, clickAndCollectOrderId, clickAndShopOrderId },
        ...{ userPaysFees, isClickAndCollect, isClickAndShop, isPrePayment, amountDiff },
        ...(fee && { shippingFees: fee }),
        paymentMethods: refunds,
        cancellationMotive: isOther ? motiveText : translate(`pos/receiptCancellationForm/motives/${motiveId}`),
        purchasedGiftVouchers: refund.purchasedGiftVouchers,
        purchasedCures: refund.purchasedCures,
        refundableDeferredPayment: refund.refundableDeferredPayment,
        ...wish,
      }),
    );
  };
  const warn = (card: WarningModalProps) =>
    dispatch(
      currentDropdownChanged({
        component: WarningModal,
        props: { skipPositionning: true, displayDismissBtn: true, cancelButtonText: 'actions/cancel', ...card },
      }),
    );
  const submitAndEdit = () => {
    if (!receipt.chargeId || !(receipt.paymentMethods ?? []).some(isOnline)) {
      submit({ edit: true });
      return;
    }
    warn({
      localizedTitle: 'pos/refund/prepaid/popup/title',
      bodyText: 'pos/refund/prepaid/popup/text/one',
      children: <LocalizedText path="pos/refund/prepaid/popup/text/two" style={styles.centered} />,
      submitButtonText: 'actions/continue',
      onSubmit: () => submit({ edit: true }),
    });
  };
  const submitAndDelete = () =>
    warn({
      icon: WarningIcon,
      localizedTitle: 'refund/confirmDelete/title',
      bodyText: 'refund/confirmDelete/mainText',
      submitButtonText: 'refund/confirmDelete/deleteDefinitivelyButton',
      onSubmit: () => submit({ cancelAndDelete: true }),
    });
  const giveUp = () => {
    if (!plan) return;
    const amount = formatPrice(Math.abs(refund.refundableDeferredPayment), false, true);
    dispatch(openModal('Unpaid', { id: plan.id, customer: receipt.customer?.name, amount }));
  };

  const isOrder = Boolean(receipt.clickAndCollectOrderId || receipt.clickAndShopOrderId);
  const kind = isOwing ? 'regularize' : 'refund';
  const canSubmit = isMotiveConfirmed && isComplete;
  const buttons = (
    <View style={styles.buttons}>
      <Button
        text={`pos/receiptCancellation/${kind}`}
        pending={isPending || isReading}
        disabled={isBusy || isReading}
        onPress={() => submit()}
      />
      {isOwing && <Button secondary text="pos/deferredPayments/listView/actions/unpaid" onPress={giveUp} />}
      {!isOwing && !isOrder && (
        <Button
          secondary
          text="pos/receiptCancellationForm/submitAndEdit"
          pending={isPending || isReading}
          disabled={isBusy || isReading}
          onPress={submitAndEdit}
        />
      )}
      {!isOwing && canDelete && (
        <Button
          secondary
          text="pos/receiptCancellationForm/submitAndDelete"
          pending={isDeleting || isDeletable === undefined}
          disabled={isBusy || isReading || !isDeletable}
          onPress={submitAndDelete}
        />
      )}
    </View>
  );

  return (
    <WithRelooking>
      <Form
        headerTitle={`pos/receiptCancellationForm/title/${kind}`}
        headerTitleArgs={{ price: formatPrice(Math.abs(total), false, true) }}
        headerActions={[
          { icon: 'md-arrow-back', onPress: goBack },
          ...(!isMotiveConfirmed && isOther && motiveText.trim()
            ? [{ icon: 'md-checkmark' as const, isMain: true, onPress: () => setIsMotiveConfirmed(true) }]
            : []),
        ]}
        footerLeftActions={canSubmit ? [buttons] : []}
      >
        <ErrorMessage
          error={isTooMuch || isTooMuchOnline}
          text={`pos/receiptCancellationForm/${isTooMuch ? 'amountError' : 'amountErrorOnline'}`}
        />
        {(isInInstalments || refund.soldCures) && <RefundInfo refund={refund} />}
        {isMotiveConfirmed ? (
          <>
            {refunds.map((method, index) => {
              const { cureId, isNewCure, amount } = method;
              const isOnReader = method.method === STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD;
              const goesToCard = isOnReader && !tried.refused.includes(cardRefundId(method));
              const isOnCard = goesToCard || [...tried.done, ...tried.unanswered].includes(cardRefundId(method));
              const isFixed = cureId || isNewCure || isOnCard;
              return amount === 0 ? null : (
                <PaymentChosenMethod
                  key={index}
                  index={index}
                  method={method}
                  disabled={Boolean(isBusy || isFixed || isOrder)}
                  remove={(place) => change(refunds.filter((_, each) => each !== place.index))}
                />
              );
            })}
            {refund.usedGiftVoucherAmount !== 0 && !isInInstalments && (
              <LocalizedText
                path="pos/receiptCancellationForm/giftVoucherAmount"
                args={{ price: formatPrice(refund.usedGiftVoucherAmount, false, true) }}
              />
            )}
            {!isComplete && (
              <>
                <PaymentMethodChooser
                  cancellation
                  amount={signed(total - accounted)}
                  customPaymentMethods={customPaymentMethods}
                  add={({ paymentMethod }) =>
                    change([...refunds, { ...paymentMethod, amount: signed(paymentMethod.amount) }])
                  }
                  onlineMax={onlineMax - amountOf(refunds.filter(isOnline))}
                  tooMuchForOnline={() => setIsTooMuchOnline(true)}
                />
                <View style={styles.sums}>
                  <LocalizedText
                    path="pos/receiptCancellationForm/accountedFor"
                    args={{ amount: formatPrice(signed(accounted), false, true) }}
                  />
                  <LocalizedText
                    path="pos/receiptCancellationForm/remaining"
                    args={{ amount: formatPrice(signed(total - accounted), false, true) }}
                  />
                </View>
              </>
            )}
            <ReceiptCancellationStockWarning receipt={receipt} />
            {canSubmit && canDelete && isDeletable === false && (
              <Message localizedText="pos/receiptCancellationForm/paiementMethodError" style={styles.note} />
            )}
          </>
        ) : (
          <CancellationMotiveChoice
            motiveId={motiveId}
            motiveText={motiveText}
            setMotiveId={chooseMotive}
            setMotiveText={setMotiveText}
          />
        )}
      </Form>
    </WithRelooking>
  );
}

const isOnline = ({ method, amount }: ReceiptPayment): boolean => method === ONLINE_PAIEMENT_METHOD && amount > 0;

const styles = StyleSheet.create({
  centered: { textAlign: 'center' },
  sums: { gap: 4, marginTop: 12 },
  note: { marginTop: 20 },
  buttons: { flexDirection: 'row', gap: 12, paddingHorizontal: 28 },
});
