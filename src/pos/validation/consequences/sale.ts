import type { PromptRecord } from '../../../core/globalUI/records';
import type { State } from '../../../core/store/state';
import type { CustomerLoyalty } from '../../../customers/records';
import type { ReceiptPayment, ReceiptReference, StoredReceipt } from '../../receipt';
import type { Cancellation, Validation } from '../../sale/actions';
import type { PreparedReceipt, SoldLine } from '../preparation';
import type { Values } from './values';

interface Stored extends ReceiptReference {
  readonly businessId: string;
  /** When it is stored, in milliseconds. */
  readonly at: number;
  /** Definitions and balances as this tablet knows them. */
  readonly state: State;
  /** This installation, for the journal. */
  readonly origin: string;
  readonly newId: () => string;
}

/** A sale that is about to be stored. */
export interface SaleAtHand extends Stored {
  readonly request: Validation;
  readonly receipt: PreparedReceipt;
  readonly lines: readonly SoldLine[];
  /** The cards of the customer as the sale leaves them. */
  readonly loyalty: Readonly<Record<string, CustomerLoyalty>> | null;
  readonly deferredPaymentId: string;
}

/** What follows from a sale beside its receipt. */
export interface Consequence {
  readonly values: Values;
  /** With what the receipt must remember of it. */
  readonly lines?: readonly SoldLine[];
  /** What people at the till must be told, one after the other. */
  readonly prompts?: readonly PromptRecord[];
}

/** A cancellation that is about to be stored. The reference is that of the cancelled sale. */
export interface CancellationAtHand extends Stored {
  readonly request: Cancellation;
  readonly sale: StoredReceipt;
  /** The payments of the cancellation: what was given back stands below 0. */
  readonly paymentMethods: readonly ReceiptPayment[];
  /** The visit goes on naming its charge. */
  readonly keepsCharge: boolean;
  /** Packages whose visits stay used. */
  readonly keptCures: readonly string[];
}

export const inWholeSeconds = (at: number): number => Math.floor(at / 1000) * 1000;

/** Sums amounts under their names, in the order in which these first came. */
export function summed(entries: readonly (readonly [string, number])[]): Map<string, number> {
  const sums = new Map<string, number>();
  for (const [key, amount] of entries) sums.set(key, (sums.get(key) ?? 0) + amount);
  return sums;
}
