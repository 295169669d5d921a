import type { DateTime } from 'luxon';
import { action } from '../../core/store/action';
import type { ReceiptStatus } from '../../core/vocabulary';
import type { ReceiptReference } from '../receipt';
import type { Direction, POSPeriodOperationRequest, PosPeriod } from './records';

/** The latest period of the salon, open or closed, has arrived whole. There is none before the first opening. */
export const currentPOSPeriodHasChanged = action<{
  period: PosPeriod | null;
  periodId?: string;
  wasJustOpened?: boolean;
}>('CURRENT_POS_PERIOD_HAS_CHANGED');
/** All periods that are open, by their ids. More than one are, when two tablets have opened one each. */
export const openPOSPeriodsHaveChanged = action<{ periods: Readonly<Record<string, PosPeriod>> | null }>(
  'OPEN_POS_PERIODS_HAVE_CHANGED',
);
export const posStatusHasSwitched = action('POS_HAS_OPENED_OR_CLOSED');
export const posPeriodHasLoaded = action<{
  periodId: string | null;
  period: PosPeriod | null;
  /** From which period it was looked for, and in which direction. */
  rel?: { readonly periodId: string; readonly rel: Direction };
}>('POS_PERIOD_HAS_LOADED');
export const updateReceiptStatus = action<ReceiptReference & { status: ReceiptStatus }>('UPDATE_RECEIPT_STATUS');
/** A receipt was printed once more. Nobody follows the periods that are over, which could tell. */
export const receiptWasDuplicated = action<ReceiptReference & { duplicateNumber: number }>('RECEIPT_WAS_DUPLICATED');

export const userNavigatedInVisiblePOSPeriod = action<{ rel?: Direction; periodId?: string }>(
  'USER_NAVIGATED_IN_VISIBLE_POS_PERIOD',
);
export const userNavigatedToAbsolutePOSPeriod = action<{ date: DateTime }>('USER_NAVIGATED_TO_ABSOLUTE_POS_PERIOD');
/** A period could not be read: the screens stay where they are. */
export const posPeriodNavigationFailed = action('POS_PERIOD_NAVIGATION_FAILED');
/** Asks for the period of a receipt that a cancellation cancels. */
export const cancelledReceiptPeriodId = action<{ periodId?: string | null }>('POS_PERIOD_CANCELLED_RECEIPT_HAS_LOADED');
export const userRequestedZReceipt = action<{ periodId: string }>('USER_REQUESTED_Z_RECEIPT');

/** Operations of every type are asked for with this. */
export const userRequestedPosPeriodOperation = action<POSPeriodOperationRequest>(
  'USER_REQUESTED_POS_OPENING_OPERATION',
);
/** Several at once, as to close the register and open it again. */
export const userRequestedPosPeriodOperations = action<{ operations: readonly POSPeriodOperationRequest[] }>(
  'USER_REQUESTED_POS_OPENING_OPERATIONS',
);
/** A request is being carried out: what it writes comes back as a change of the current period. */
export const userAddedPOSPeriodOperation = action<POSPeriodOperationRequest>('USER_ADDED_POS_PERIOD_OPERATION');
export const userAddedPOSPeriodOperations = action<{ operations: readonly POSPeriodOperationRequest[] }>(
  'USER_ADDED_POS_PERIOD_OPERATIONS',
);
export const checkForInternetAccess = action('CHECK_FOR_INTERNET_ACCESS');
export const internetAccessChecked = action('INTERNET_ACCESS_CHECKED');
export const internetAccessDown = action('INTERNET_ACCESS_DOWN');
/** Another tablet has closed the period first: what was counted here was dropped. */
export const posPeriodWasClosedElsewhere = action<{ periodId: string }>('POS_PERIOD_WAS_CLOSED_ELSEWHERE');
