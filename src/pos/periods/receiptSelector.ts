import { createSelector } from '@reduxjs/toolkit';
import { DateTime } from 'luxon';
import type { State } from '../../core/store/state';
import { CANCELLED_RECEIPT_STATUS, PAID_RECEIPT_STATUS, type ReceiptStatus } from '../../core/vocabulary';
import { currentReceiptDeletion } from '../cancellation/receiptDeletionState';
import type { ReceiptReference, StoredReceipt } from '../receipt';
import { periodSelector, periodsSelector } from './periodSelector';

export interface ShownReceipt extends StoredReceipt {
  readonly date: DateTime;
  readonly status: ReceiptStatus;
  readonly loading?: undefined;
}

/** Its period is only just being read. */
interface LoadingReceipt {
  readonly loading: true;
}

export const storedReceiptSelector = (
  state: State,
  { periodId, receiptId }: Partial<ReceiptReference>,
): StoredReceipt | undefined => periodSelector(state, { periodId })?.receipts?.[receiptId ?? ''];

/** The sales beside this one that stand, as far as this tablet knows. */
export const otherSales = (
  state: State,
  { receiptId }: Pick<ReceiptReference, 'receiptId'>,
): readonly (ReceiptReference & { readonly receipt: StoredReceipt })[] =>
  [...periodsSelector(state)].flatMap(([periodId, { receipts }]) =>
    Object.entries(receipts ?? {}).flatMap(([id, receipt]) => {
      const isStanding = id !== receiptId && !receipt.cancelling && receipt.status !== CANCELLED_RECEIPT_STATUS;
      return isStanding ? [{ periodId, receiptId: id, receipt }] : [];
    }),
  );

/** A receipt that is being deleted stays on screen, though its period has let go of it. */
const deletedReceipt = (state: State, { receiptId }: Partial<ReceiptReference>): StoredReceipt | null => {
  const deletion = currentReceiptDeletion(state);
  return receiptId && deletion.receiptId === receiptId ? deletion.receipt : null;
};

/** A receipt as screens show it. Null when there is none. */
export const receiptSelector = () =>
  createSelector(
    [
      storedReceiptSelector,
      (state: State, props: Partial<ReceiptReference>) => Boolean(periodSelector(state, props)?.loading),
      deletedReceipt,
    ],
    (stored, isLoading, deleted): ShownReceipt | LoadingReceipt | null => {
      if (!stored && isLoading) return { loading: true };
      const receipt = stored ?? deleted;
      return (
        receipt && {
          ...receipt,
          date: DateTime.fromMillis(receipt.requestedAt || receipt.createdAt),
          status: receipt.status ?? PAID_RECEIPT_STATUS,
        }
      );
    },
  );
