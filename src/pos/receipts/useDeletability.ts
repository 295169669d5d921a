import { useEffect, useMemo, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { currentBusinessId } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { handleError } from '../../helpers/errors';
import { isForbiddenDeletion } from '../cancellation/deletion';
import { cancelledReceiptPeriodId } from '../periods/actions';
import { canDeleteReceiptsSelector } from '../periods/receiptRights';
import { receiptCancellationUndeletableIdSelector } from '../periods/refundSelectors';
import type { ReceiptReference, StoredReceipt } from '../receipt';

/** Whether a receipt may be deleted. Nothing while that is being looked up, and where no receipt ever is. */
export function useDeletability({
  receipt,
  receiptId,
  periodId,
}: ReceiptReference & { receipt: StoredReceipt }): boolean | undefined {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const mayDelete = useSelector(canDeleteReceiptsSelector);
  const selectUndeletable = useMemo(receiptCancellationUndeletableIdSelector, []);
  const undeletableId = useSelector((state: State) => selectUndeletable(state, { periodId, receiptId }));
  const cancelledPeriodId = receipt.cancelling?.periodId;
  const [isForbidden, setIsForbidden] = useState<boolean>();

  // What the cancelled sale was paid with decides as well.
  useEffect(() => {
    if (mayDelete && cancelledPeriodId) dispatch(cancelledReceiptPeriodId({ periodId: cancelledPeriodId }));
  }, [dispatch, mayDelete, cancelledPeriodId]);
  useEffect(() => {
    if (!mayDelete) return undefined;
    let isOver = false;
    isForbiddenDeletion({ receipt, businessId }).then((answer) => {
      if (!isOver) setIsForbidden(answer);
    }, handleError);
    return () => {
      isOver = true;
    };
  }, [mayDelete, receipt, businessId]);
  return isForbidden === undefined ? undefined : !isForbidden && undeletableId !== receiptId;
}
