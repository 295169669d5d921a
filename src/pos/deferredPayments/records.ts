import type { CANCELLED, CASH_IN, COMING, OUTDATED, PAID, REFUND, UNPAID } from '../../core/vocabulary';
import type { ReceiptPayment } from '../receipt';

type Keyed<Entry> = Readonly<Record<string, Entry>>;

export type DeferredPaymentStatus =
  | typeof COMING
  | typeof CASH_IN
  | typeof OUTDATED
  | typeof PAID
  | typeof UNPAID
  | typeof CANCELLED
  | typeof REFUND
  | 'error';

export interface MethodOfInstalment {
  readonly amount?: number;
  readonly method?: string;
}

export interface Instalment {
  readonly amount?: number;
  readonly dueDate?: number;
  readonly paidAt?: number | null;
  readonly paymentMethods?: readonly MethodOfInstalment[];
  readonly status?: string;
  readonly unpaidAt?: number | null;
}

export interface DeferredPaymentCustomer {
  readonly id?: string;
  readonly name?: string;
  readonly email?: string;
  readonly phone?: string;
}

/** What of a sale is paid later, as it is stored. Amounts are cents. */
export interface DeferredPayment {
  readonly createdAt?: number;
  readonly periodId?: string;
  readonly receiptId?: string;
  readonly customer?: DeferredPaymentCustomer;
  readonly payments?: Keyed<Instalment>;
  readonly cancelledAt?: number | null;
  /** The part that a cancellation concerned, and what it gave back. */
  readonly refundableDeferredPayment?: number | null;
  readonly refundMethods?: readonly ReceiptPayment[] | null;
  readonly refundPayments?: unknown;
  readonly unpaidAt?: number | null;
  readonly deletedAt?: number | null;
}

/** An instalment with what the day and its record tell of it. */
export interface EnhancedInstalment extends Instalment {
  readonly status: DeferredPaymentStatus;
  readonly deferredPaymentId: string;
  readonly paymentId?: string;
  readonly cancelledAt?: number | null;
  readonly hasBeenSplit?: boolean;
}

export interface EnhancedDeferredPayment extends Omit<DeferredPayment, 'payments'> {
  readonly id: string;
  readonly totalAmount: number;
  readonly remainingToPay: number;
  readonly remainingDeadlines: number;
  readonly nextDeadline?: number;
  readonly nextAmountDeadline?: number;
  readonly status: DeferredPaymentStatus;
  /** In the order in which they are due. */
  readonly payments: readonly (readonly [string, EnhancedInstalment])[];
}
