/*
 * Joins the payment form to the store: it prepares the payments when the form opens, derives what
 * is shown, and hands out the handlers. Two layout effects run first, in their order: one resumes
 * an interrupted payment, the next adds what cards have paid or will pay. After that the payments,
 * the total and the customer are read by selectors, while the form's own error, the tip and the
 * methods unfolded at the foot are local state. Handlers that must not act on an outdated render
 * read the store again when they are called.
 */
import { useLayoutEffect, useMemo, useState } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { businessAllCustomPaymentMethods, businessCustomPaymentMethods } from '../../../catalogue/paymentMethods/state';
import { displayOpenPOS, hideDeferredPayment, hideGiftVoucher } from '../../../core/business/countryGates';
import { currentBusinessDefaultCountry } from '../../../core/business/selectors';
import { currentDropdownChanged, routeHasChanged } from '../../../core/globalUI/state';
import { openModal } from '../../../core/modals';
import type { State } from '../../../core/store/state';
import { ONLINE_PAIEMENT_METHOD } from '../../../core/vocabulary';
import {
  birthdayIsMandatoryByAdmin,
  businessIsBirthdayMandatory,
  businessMoreClientInfo,
} from '../../../customers/fieldSettings';
import type { Customer } from '../../../customers/records';
import type { Country } from '../../../helpers/countries';
import { formatPrice } from '../../../helpers/prices';
import type { ReceiptPayment } from '../../receipt';
import {
  paymentMethodWasAddedToReceipt,
  paymentMethodWasRemovedFromReceipt,
  paymentWasInterrupted,
  paymentWasResumed,
  receiptErrorWasFixed,
  receiptWasRemovedFromStack,
  userQueuedCurrentReceipt,
  userUpdatedReceiptCustomer,
  userValidatedReceipt,
} from '../../sale/actions';
import {
  currentReceipt,
  currentReceiptAlreadyChargedAmount,
  currentReceiptCustomer,
  currentReceiptError,
  currentReceiptHasDeferredPaymentMethods,
  currentReceiptLeftToPay,
  currentReceiptLines,
  currentReceiptPaymentMethods,
  currentReceiptRemovedPaymentMethods,
  currentReceiptTotalPrice,
  currentReceiptTpeTips,
  currentReceiptUserPaysFees,
  hasCardPayment,
  orderInHand,
  saleHasSavedCard,
} from '../../sale/selectors';
import { selectIsCheckingPayment, selectPaymentIntentIdRefunding } from '../../terminal/state';
import { addedCards } from '../../visits/cards';
import { wayBack } from '../../visits/replaced';
import { useScansWhilePaying } from '../useScansForSale';
import { outdatedPayments } from './outdatedPayments';
import type { PaymentProps } from './POSPayment';
import type { PaymentFoot } from './paymentActions';
import { isAnswered, isMended, paymentError, type Ticket } from './paymentChecks';
import { QuotationAlert } from './QuotationAlert';
import { isPaidInCash, tipPaymentMethod } from './tip';
import { useTip } from './useTip';

interface PaymentError {
  /** The end of a key of `pos/paymentForm/error`. */
  readonly type: string;
  /**
   * Values for the placeholders of the translated message, already formatted.
   */
  readonly args?: Record<string, unknown>;
}

/**
 * Built from the state on demand, so that submit and setCustomer judge by the settings as they are
 * at that moment.
 */
const customerRules = (state: State) => ({
  birthdayIsMandatory: businessIsBirthdayMandatory(state) || birthdayIsMandatoryByAdmin(state),
  collectsClientInfo: businessMoreClientInfo(state),
});

/** What a card has paid online, or will pay with the fees that its customer bears, unless the cashier took it off. */
function onlinePayment(state: State): ReceiptPayment | undefined {
  const total = currentReceiptTotalPrice(state);
  const charged = currentReceiptAlreadyChargedAmount(state);
  const isMeant = charged > 0 || (currentReceiptUserPaysFees(state) && saleHasSavedCard(state));
  // Payments that were taken off count as chosen too. Otherwise the online payment would come back
  // each time the form is opened after the cashier removed it.
  const chosen = [...currentReceiptPaymentMethods(state), ...currentReceiptRemovedPaymentMethods(state)];
  if (!isMeant || total <= 0 || chosen.some(({ method }) => method === ONLINE_PAIEMENT_METHOD)) return undefined;
  // With a total of 5000, a charge of 3000 gives 3000 and one of 6000 gives 5000. If nothing was
  // charged yet, a saved card whose customer bears the fees is put down for the whole 5000.
  return { method: ONLINE_PAIEMENT_METHOD, amount: charged > 0 ? Math.min(charged, total) : total };
}

/** What the payment form shows and does, from its opening until the sale is stored. */
export function usePayment({ dismiss, referer, restoreReceiptOnCancel, leaveReceiptOnCancel }: PaymentProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  // An error in the store hides this one, as the memo below takes that first.
  const [ownError, setOwnError] = useState<PaymentError | null>(null);
  const [showsOther, setShowsOther] = useState(false);
  const [shownMethods, setShownMethods] = useState<readonly string[]>([]);

  // This must stay above the effect that adds cards, since React runs effects in the order in
  // which they are declared: outdated payments have to be gone before new ones are worked out.
  useLayoutEffect(() => {
    const state = store.getState();
    // Compared with undefined on purpose: a sale interrupted at a total of 0 is resumed as well.
    if (currentReceipt(state)?.interruptedTotal === undefined) return;
    const paymentMethodIndexes = outdatedPayments(state);
    // All positions go in one action because they refer to the same list. Removing them one at a
    // time would shift those that follow.
    if (paymentMethodIndexes.length > 0) dispatch(paymentMethodWasRemovedFromReceipt({ paymentMethodIndexes }));
    dispatch(paymentWasResumed());
  }, [dispatch, store]);

  useLayoutEffect(() => {
    for (const action of addedCards(store.getState())) dispatch(action);
    // The store is read anew, since the actions just dispatched may have changed what is to be
    // paid or which payments there are.
    const paymentMethod = onlinePayment(store.getState());
    if (paymentMethod) dispatch(paymentMethodWasAddedToReceipt({ paymentMethod }));
  }, [dispatch, store]);

  const defaultCountry = useSelector(currentBusinessDefaultCountry);
  const { customer, phoneCountry = defaultCountry } = useSelector(currentReceiptCustomer);
  const receiptError = useSelector(currentReceiptError);
  // Another one at each try, even when nothing else has changed
  const error = useMemo(
    () => (receiptError ? { type: receiptError, args: undefined } : ownError),
    [receiptError, ownError],
  );
  const total = useSelector(currentReceiptTotalPrice);
  const terminalTips = useSelector(currentReceiptTpeTips);
  const left = useSelector(currentReceiptLeftToPay);
  // Subtracting from zero avoids the -0 that `-left` would give for a settled sale. 500 left to
  // pay becomes -500, and 300 too much becomes 300.
  const change = 0 - left;
  const payments = useSelector(currentReceiptPaymentMethods);
  // A new object at each render, which is harmless for useTip: it compares the list of payments
  // and the change, not this wrapper.
  const paid = { payments, change, terminalTips, customPaymentMethods: useSelector(businessAllCustomPaymentMethods) };
  // The callback runs during rendering, when the payments or the change differ from those last
  // seen. React allows that because the state belongs to this same component.
  const [tip, setTip] = useTip(paid, () => setOwnError(null));
  const isPaid = change >= 0;
  // Change without a payment is no tip: a sale with a negative total has some before anything was
  // paid.
  const showsTip = (change > 0 && payments.length > 0) || terminalTips > 0;
  const isPaidByCard = useSelector(hasCardPayment);
  const isBeingStored = useSelector((state: State) => state.pos.saleIsBeingStored);
  const isChecking = useSelector(selectIsCheckingPayment);
  const isRefunding = useSelector(selectPaymentIntentIdRefunding) !== null;

  // Call it with the customer before the change and the store is told that this one was picked;
  // leave that out for plain edits. Without a country the current one is kept.
  const setCustomer = (changed: Customer | null, country: Country = phoneCountry, customerWas?: Customer) => {
    const next = changed && { ...changed, phoneCountry: country };
    // The two errors are treated differently when the customer is removed: the form's own goes,
    // the one in the store stays, because that needs a customer who has what was missing.
    if (ownError && isAnswered(ownError.type, next, customerRules(store.getState()))) setOwnError(null);
    if (receiptError && next && isMended(receiptError, next)) dispatch(receiptErrorWasFixed());
    const isPicked = customerWas !== undefined;
    // The cards of the customer shown until now, not those of the new one.
    const shownCards = customer?.loyalty;
    dispatch(userUpdatedReceiptCustomer({ customer: next, phoneCountry: country, isPicked, shownCards }));
  };

  const typeTip = (amount: number) => {
    // With cash and a change of 500, a typed 600 is turned down and 300 is kept. A refused amount
    // leaves the former tip in place.
    if (amount > change && isPaidInCash(paid)) {
      setOwnError({ type: 'tip', args: { changeAmount: formatPrice(change) } });
    } else if (amount < 0) setOwnError({ type: 'neg_tip' });
    else {
      setOwnError(null);
      // The method is looked up again for this amount, since a payment smaller than the tip can't
      // have carried it.
      setTip({ ...tip, tipAmount: amount, tipPaymentMethod: tipPaymentMethod(paid, amount) });
    }
  };

  // Checks the lines and the instalments as they are in the store at this moment. When something
  // is missing, the message is set and nothing is dispatched.
  const submit = (ticket: Ticket) => {
    const state = store.getState();
    const sale = {
      lines: currentReceiptLines(state),
      customer,
      hasInstalments: currentReceiptHasDeferredPaymentMethods(state),
    };
    const found = paymentError(sale, customerRules(state), ticket);
    if (found) {
      setOwnError({ type: found });
      return;
    }
    const { userPaysTip, tipAmount, tipCalendars, tipPaymentMethod: method } = tip;
    // Without a tip its fields are left out altogether. A tip of 0 is not the same as none typed:
    // it is passed on.
    const given = userPaysTip && tipAmount !== null ? { tipAmount, tipCalendars, tipPaymentMethod: method } : {};
    dispatch(userValidatedReceipt({ ...ticket, ...given, userPaysFees: currentReceiptUserPaysFees(state) }));
  };

  const cancel = () => {
    // Asked before anything is dispatched, as the answer decides at the end what becomes of the
    // sale.
    const isKept = hasCardPayment(store.getState());
    // Meanwhile it may have become known that the card has paid.
    if (isKept && !selectIsCheckingPayment(store.getState())) return;
    dispatch(paymentWasInterrupted());
    // The way back is worked out after the interruption is recorded and before the sale leaves the
    // stack.
    const back = wayBack(store.getState(), referer);
    if (back) dispatch(routeHasChanged({ ...back }));
    else dismiss();
    // A sale with a card payment is taken off the stack without being queued here, even if it was
    // to be restored.
    if (isKept) dispatch(receiptWasRemovedFromStack({}));
    else if (restoreReceiptOnCancel) dispatch(userQueuedCurrentReceipt());
    else if (!leaveReceiptOnCancel) dispatch(receiptWasRemovedFromStack({}));
  };

  // The screens that this one leads to bring it back as it was opened.
  const paymentRouteProps = { referer, restoreReceiptOnCancel, leaveReceiptOnCancel };
  useScansWhilePaying(paymentRouteProps);
  // Money charged online counts for the foot even when the cashier took that payment off the list.
  const isPaidOnline = useSelector(currentReceiptAlreadyChargedAmount) > 0;
  const isBookedWithCard = useSelector(saleHasSavedCard);
  const isOrder = useSelector(orderInHand) !== undefined;
  const foot: PaymentFoot = {
    isPaid,
    isPaidByCard: isPaidByCard || isPaidOnline || isOrder,
    showsOther,
    shownMethods,
    canOpenDrawer: useSelector(displayOpenPOS),
    takesInstalments: !useSelector(hideDeferredPayment) && !isBookedWithCard,
    takesGiftVouchers: !useSelector(hideGiftVoucher),
    customMethods: useSelector(businessCustomPaymentMethods),
    payInInstalments: () => dispatch(openModal('DeferredPaymentForm', { paymentRouteProps })),
    payWithGiftVoucher: () => dispatch(openModal('GiftVoucherUsedAsPayment', { paymentRouteProps })),
    // Unlike cancel, this closes the form and queues the sale whatever the options it was opened
    // with.
    park: () => {
      dispatch(paymentWasInterrupted());
      dismiss();
      dispatch(userQueuedCurrentReceipt());
    },
    showOther: () => setShowsOther(true),
    // Adding the id also makes the link of that method vanish from the foot.
    showMethod: (id) => setShownMethods([...shownMethods, id]),
    makeQuotation: () =>
      dispatch(currentDropdownChanged({ component: QuotationAlert, props: { skipPositionning: true } })),
  };

  // What is given back is the change less the tip: 500 with a tip of 200 leaves 300. A terminal's
  // tip is added again because it was collected on top: with a change of 0 and 300 from the
  // terminal, 0 - 300 + 300 gives 0.
  return {
    error,
    customer,
    phoneCountry,
    setCustomer,
    total,
    left,
    change,
    paid,
    isPaid,
    showsTip,
    /** What the customer gets back. */
    givenBack: showsTip ? Math.max(change - (tip.tipAmount ?? 0) + terminalTips, 0) : change,
    isBeingStored,
    isPending: isBeingStored || isChecking || isRefunding,
    // Until it is known whether a card has paid, the sale may be laid aside: it comes back by itself.
    canLeave: !isPaidByCard || isChecking,
    refuseMore:
      terminalTips > 0
        ? () => {
            const [tipAmount, amount] = [formatPrice(terminalTips), formatPrice(left)];
            // Handed out as a handler just while the terminal has collected a tip; otherwise
            // refuseMore is undefined.
            setOwnError({ type: 'tipError', args: { tipAmount, amount } });
          }
        : undefined,
    tip,
    setTip,
    typeTip,
    submit,
    cancel,
    foot,
    /** It was paid when it was placed. */
    isOrder,
    userPaysFees: Boolean(useSelector(currentReceiptUserPaysFees)),
  };
}
