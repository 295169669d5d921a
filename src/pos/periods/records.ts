import type { PeriodOperationType } from '../../core/vocabulary';
import type { ReceiptReference, StoredReceipt } from '../receipt';

type Keyed<Entry> = Readonly<Record<string, Entry>>;

/** Cash that is put into the drawer or taken out. Amounts are cents; the type tells the sign. */
export interface POSPeriodOperation {
  readonly type: PeriodOperationType;
  readonly amount?: number;
  readonly comment?: string | null;
  readonly vatRate?: number | null;
  readonly withdrawalType?: string | null;
  readonly createdAt: number;
}

/** A receipt that was deleted, together with the one that cancelled it. */
export interface DeletedReceipt {
  readonly posPeriodId?: string;
  readonly receiptId?: string;
  readonly cancelledByPosPeriodId?: string;
  readonly cancelledByReceiptId?: string;
}

/** One working period of the register, as it is stored. Amounts are cents, times milliseconds. */
export interface PosPeriod {
  readonly createdAt?: number;
  readonly closedAt?: number | null;
  /** Cash in the drawer when it was opened, and as it was counted when it was closed. */
  readonly initialAmount?: number | null;
  readonly finalAmount?: number | null;
  readonly comment?: string | null;
  /** The windows that number receipts in this period, by their sequence. Nobody's is "true". */
  readonly sequences?: Keyed<string | true | null> | readonly (string | true | null)[] | null;
  readonly operations?: Keyed<POSPeriodOperation> | null;
  readonly receipts?: Keyed<StoredReceipt> | null;
  /** The signatures with which the period before ended. */
  readonly lastReceiptLastPeriodSignature?: string | null;
  readonly lastDuplicateLastPeriodSignature?: string | null;
  readonly lastDuplicateSignature?: string | null;
  readonly z_receipt_id?: number | null;
  readonly deletedReceipts?: readonly DeletedReceipt[] | Keyed<DeletedReceipt> | null;
  readonly mergedInYear?: unknown;
}

export interface CurrentPosPeriod extends PosPeriod {
  readonly id: string;
}

/** A period that is shown, or is only just being read. */
export interface HeldPosPeriod extends PosPeriod {
  readonly loading?: boolean;
}

export type Direction = 'prev' | 'next';

/** What somebody asks of the register: to open it, to close it with the counted cash, or to note a movement of cash. */
export interface POSPeriodOperationRequest {
  readonly type: PeriodOperationType;
  readonly amount?: number;
  readonly comment?: string | null;
  readonly vatRate?: number | null;
  readonly withdrawalType?: string | null;
  /** The period on screen, to which the request belongs. */
  readonly periodId?: string | null;
}

export type { ReceiptReference };
