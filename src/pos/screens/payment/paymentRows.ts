import {
  CASH_PAIEMENT_METHOD,
  CHEQUE_PAIEMENT_METHOD,
  CREDIT_CARD_PAIEMENT_METHOD,
  ONLINE_PAIEMENT_METHOD,
  OTHER_PAIEMENT_METHOD,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
} from '../../../core/vocabulary';

/** What decides which ways of paying are offered. */
export interface PaymentContext {
  readonly cancellation: boolean;
  readonly otherPaiementMethod: boolean;
  /** Methods of the salon that were asked for. */
  readonly customPaymentMethods: readonly string[];
  readonly userPaysFees: boolean;
  readonly hasChargedAmount: boolean;
  /** The customer's card can be charged, or has been and gets its money back. */
  readonly offersOnline: boolean;
  readonly offersReader: boolean;
  readonly offersOtherTerminal: boolean;
}

type Rows = (context: PaymentContext) => readonly string[];

const always =
  (method: string): Rows =>
  () => [method];

/** The rows of the chooser in their order, one line each. */
const ROWS: readonly Rows[] = [
  always(CASH_PAIEMENT_METHOD),
  ({ offersOnline }) => (offersOnline ? [ONLINE_PAIEMENT_METHOD] : []),
  ({ offersReader }) => (offersReader ? [STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD] : []),
  ({ offersOtherTerminal, userPaysFees, hasChargedAmount }) =>
    offersOtherTerminal && !(userPaysFees && !hasChargedAmount) ? [CREDIT_CARD_PAIEMENT_METHOD] : [],
  always(CHEQUE_PAIEMENT_METHOD),
  ({ customPaymentMethods }) => customPaymentMethods,
  ({ otherPaiementMethod, cancellation }) => (otherPaiementMethod || cancellation ? [OTHER_PAIEMENT_METHOD] : []),
];

export const paymentRows = (context: PaymentContext): readonly string[] => ROWS.flatMap((rows) => rows(context));
