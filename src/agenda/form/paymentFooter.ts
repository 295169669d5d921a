/*
 * Decides which buttons and amounts a visit's footer shows, from a snapshot of its payment and
 * four callbacks. veventPaymentFooterActions goes through the cases from the most specific to the
 * most general and returns at the first that fits, so the order of its checks is part of the
 * rules. Visits paid in part get footers of their own, one with a register and one without.
 * Nothing is paid here: the buttons merely call the callbacks.
 */
import type { FormAction } from '../../components/forms/formAction';
import { formatPrice } from '../../helpers/prices';

/** What leads from a visit to its payment. All amounts are in cents. */
export interface PaymentState {
  readonly readOnly?: boolean;
  /** The card of somebody who did not come was charged. */
  readonly chargedNotHonoredOnlinePayment?: boolean;
  /** The prepayment of somebody who did not come was given back. */
  readonly notHonoredFullyRefunded?: boolean;
  /** There is a receipt. */
  readonly isFrozen: boolean;
  readonly hasPOS: boolean;
  /** Whether this visit can be taken to the register. */
  readonly hasPOSFunc: () => boolean;
  readonly onlinePaymentMethod?: string | null;
  readonly onlinePaymentChargeId?: string | null;
  readonly isDeposit?: unknown;
  readonly isPrePayment?: boolean | null;
  readonly alreadyPaidAmount?: number | null;
  /**
   * Left undefined it counts as not loaded, and the buttons that depend on it keep loading.
   */
  readonly chargeLoaded?: boolean;
  readonly totalPrice: number;
  /** 0 while it is not known. */
  readonly deposit: number;
  /**
   * Below 0 when more was paid than the visit costs now.
   */
  readonly remainingPriceToPay: number;
  readonly isPast: boolean;
  readonly isMinOneWeekOld: boolean;
  readonly currentVevents?: { readonly chargeId?: string | null };
  readonly goToReceipt: () => void;
  readonly goToPayment: () => void;
  readonly goToRefund: () => void;
  readonly goToExistingReceipt: () => void;
}

/** A card left at online booking can be charged from the start of the visit on, for a week. */
const cannotChargeCard = ({ isMinOneWeekOld, isPast, onlinePaymentMethod, isPrePayment }: PaymentState): boolean =>
  (isMinOneWeekOld || !isPast) && Boolean(onlinePaymentMethod) && !isPrePayment;

/**
 * Leaves the price out for 0 and null, so an unknown deposit shows its label alone. remainder, in
 * contrast, prints a 0 as well.
 */
const amount = (text: string, value?: number | null) => ({ text, ...(value ? { arg: formatPrice(value) } : {}) });
const remainder = (text: string, value: number) => ({ text, arg: formatPrice(value) });

const toReceipt = ({ goToReceipt }: PaymentState): FormAction => ({
  text: 'pos/veventToReceipt',
  isLink: true,
  numberOfLines: 3,
  onPress: goToReceipt,
});

const depositFooterActions = (payment: PaymentState): FormAction[] => [
  toReceipt(payment),
  { texts: [remainder('common/total', payment.totalPrice), amount('common/deposit/title', payment.deposit)] },
  {
    ...remainder('common/leftToPay', payment.remainingPriceToPay),
    isMain: true,
    onPress: payment.goToPayment,
    loading: !payment.chargeLoaded,
    disabled: cannotChargeCard(payment),
  },
];

function refundFooterActions({
  totalPrice,
  alreadyPaidAmount,
  chargeLoaded,
  remainingPriceToPay: rest,
  goToRefund,
}: PaymentState): FormAction[] {
  // With 2000 paid of 5200, the rest is 3200 and the 2000 paid can be given back. With 6000 paid,
  // the rest is -800 and only those 800 are offered. At a rest of 0 the button names no amount.
  const refund =
    rest === 0
      ? { text: 'hasnPOS/rembourser' }
      : remainder('hasnPOS/refundAmount', rest < 0 ? -rest : (alreadyPaidAmount ?? 0));
  return [
    {
      texts: [
        remainder('common/total', totalPrice),
        amount('common/alreadyPaid', alreadyPaidAmount),
        remainder(rest < 0 ? 'common/toRefund' : 'common/leftToPay', Math.abs(rest)),
      ],
    },
    { ...refund, isMain: true, onPress: goToRefund, loading: !chargeLoaded },
  ];
}

/** The buttons on the right of a visit's footer, in their order. */
export function veventPaymentFooterActions(payment: PaymentState): FormAction[] {
  const { isFrozen, hasPOS, isPrePayment, totalPrice, onlinePaymentMethod } = payment;
  if (payment.readOnly || payment.chargedNotHonoredOnlinePayment) return [];

  // Without a register any prepayment counts as paid in part, even of the full price, because a
  // refund is what remains to be done.
  const isPaidInPart = payment.isDeposit === 'partial' || (!hasPOS && isPrePayment);
  if (!isFrozen && isPaidInPart && payment.currentVevents?.chargeId) {
    return hasPOS ? depositFooterActions(payment) : refundFooterActions(payment);
  }
  // Comes after the partial payments, so an unfrozen visit with such a charge keeps its buttons.
  if (payment.notHonoredFullyRefunded) return [];

  const canBeCashed = payment.hasPOSFunc();
  const cash: FormAction = {
    ...remainder('pos/veventToPayment', totalPrice),
    isMain: true,
    onPress: payment.goToPayment,
    disabled: !canBeCashed || cannotChargeCard(payment),
  };
  // A receipt exists, so the visit must not be cashed again; the button opens that receipt
  // instead.
  if (canBeCashed && isFrozen) {
    return [{ text: 'pos/veventToExistingReceipt', isMain: true, onPress: payment.goToExistingReceipt }];
  }
  if (canBeCashed) return [toReceipt(payment), { ...cash, loading: Boolean(isPrePayment) && !payment.chargeLoaded }];
  // The register exists but cannot take this visit: cash is shown disabled, since canBeCashed is
  // false here.
  if (hasPOS) return [toReceipt(payment), cash];
  if (!onlinePaymentMethod) return [{ ...remainder('hasnPOS/total', totalPrice), isMain: true, disabled: true }];
  // From here on there is no register and a card is known. Once it was charged, only the refund is
  // left; otherwise it can be charged below.
  if (payment.onlinePaymentChargeId) return [{ text: 'hasnPOS/rembourser', isMain: true, onPress: payment.goToRefund }];
  return [
    {
      ...remainder('hasnPOS/encaisser', totalPrice),
      isMain: true,
      onPress: payment.goToPayment,
      disabled: cannotChargeCard(payment),
    },
  ];
}
