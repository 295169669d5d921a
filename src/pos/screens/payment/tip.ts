import { ONLINE_PAIEMENT_METHOD, STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../../core/vocabulary';
import { isCashMethod, type ReceiptPayment } from '../../receipt';
import type { CurrentReceiptLine } from '../../sale/records';

/** A receiver that stands for everybody who sold something. */
export const WHOLE_TEAM = 'wholeTeam';

export interface Tip {
  readonly userPaysTip: boolean;
  /** Null until somebody types it. */
  readonly tipAmount: number | null;
  readonly tipCalendars: readonly string[];
  readonly tipPaymentMethod: string | null;
}

export const NO_TIP: Tip = { userPaysTip: true, tipAmount: null, tipCalendars: [], tipPaymentMethod: null };

/** Payments as they stand, with the money beyond the total. */
export interface Paid {
  readonly payments: readonly ReceiptPayment[];
  readonly change: number;
  /** What the card terminal collected. */
  readonly terminalTips: number;
  readonly customPaymentMethods: Parameters<typeof isCashMethod>[1];
}

/** An instalment is never more than is owed: it gives no change. */
export const isPaidInCash = ({ payments, customPaymentMethods }: Paid): boolean =>
  payments.some(({ method, dueDate }) => !dueDate && isCashMethod(method, customPaymentMethods));

/** Money beyond the total, if any was paid. */
const surplus = ({ payments, change }: Paid): number => (payments.length > 0 ? change : 0);

/** Of cash, a part goes back to the customer: only people know how much. What others pay beyond the total is a tip. */
export const isTipTyped = (paid: Paid): boolean =>
  isPaidInCash(paid) && !paid.payments.some(({ method }) => method === STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD);

/** Only cash goes back to the customer: without it, and beside the tip of a reader, nobody is asked. */
export const canBeChange = (paid: Paid): boolean => paid.terminalTips === 0 && isPaidInCash(paid);

/** These never pay more than is owed. */
const isExact = ({ giftVoucherId, emittedCureId, dueDate }: ReceiptPayment): boolean =>
  Boolean(giftVoucherId || emittedCureId || dueDate);

/**
 * Money that is left over is cash where some was given: a card is charged no more than was typed. That which was left with
 * the booking comes last, since beside others it has paid before.
 */
export function tipPaymentMethod({ payments, terminalTips, customPaymentMethods }: Paid, tip: number): string | null {
  if (terminalTips > 0) return STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD;
  const possible = payments.filter((payment) => payment.amount >= tip && !isExact(payment));
  const inCash = possible.find(({ method }) => isCashMethod(method, customPaymentMethods));
  const atTill = possible.find(({ method }) => method !== ONLINE_PAIEMENT_METHOD);
  return (inCash ?? atTill ?? possible[0])?.method ?? null;
}

/** The tip after other payments; whoever receives it stays. */
export const derivedTip = (tip: Tip, paid: Paid): Tip => ({
  ...tip,
  tipAmount: isTipTyped(paid) ? null : paid.terminalTips > 0 ? paid.terminalTips : surplus(paid),
  tipPaymentMethod: tipPaymentMethod(paid, surplus(paid)),
});

export function toggledTip({ userPaysTip }: Tip, paid: Paid): Tip {
  const isDerived = !userPaysTip && !isTipTyped(paid);
  return {
    userPaysTip: !userPaysTip,
    tipCalendars: [],
    tipAmount: isDerived ? surplus(paid) : null,
    tipPaymentMethod: isDerived ? tipPaymentMethod(paid, surplus(paid)) : null,
  };
}

/** Who sold something, in the order of the lines. */
export const sellersOfSale = (lines: readonly CurrentReceiptLine[]): readonly string[] => [
  ...new Set(lines.flatMap(({ seller, steps }) => seller || (steps ?? []).map((step) => step.seller ?? ''))),
];

/** Who is shown as the receiver: the one who was chosen, the only one there is, or everybody. */
export const shownReceiver = ({ tipCalendars }: Tip, sellers: readonly string[]): string => {
  const [only] = tipCalendars.length === 1 ? tipCalendars : sellers.length === 1 ? sellers : [];
  return only ?? WHOLE_TEAM;
};
