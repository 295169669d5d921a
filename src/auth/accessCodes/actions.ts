import { action } from '../../core/store/action';
import type { AccessCode, AllowedActions, RestrictedAction, StoredAccessCodes } from './records';

export const businessAccessCodesHaveChanged = action<{ accessCodes?: StoredAccessCodes | null }>(
  'BUSINESS_ACCESS_CODES_HAVE_CHANGED',
);

/** A code as its form leaves it. */
export interface EditedAccessCode {
  readonly businessId: string;
  readonly accessCode: string;
  readonly name: string;
  readonly isMaster: boolean;
  readonly hasTemporalAccess: boolean;
  /** Of the master code: what needs a code. Of the others: what they open. */
  readonly routes: readonly string[];
  readonly allowedActions: AllowedActions;
}

interface OfAccessCode {
  readonly businessId: string;
  readonly accessCodeId: string;
  readonly isMaster: boolean;
}

export const userCreateAccessCode = action<EditedAccessCode>('USER_CREATE_ACCESS_CODE');
/** Holds what the form changed. */
export const userUpdateAccessCode = action<OfAccessCode & Partial<EditedAccessCode>>('USER_UPDATE_ACCESS_CODE');
export const userDeleteAccessCode = action<OfAccessCode>('USER_DELETE_ACCESS_CODE');

export const setCurrentAccessCode = action<{ newAccessCode: AccessCode }>('USER_SET_ACCESS_CODE');
export const resetCurrentAccessCode = action('RESET_CURRENT_ACCESS_CODE');

/** A typed code allowed one action, once. */
export const accessCodeWasUsed = action<{ action: RestrictedAction }>('ACCESS_CODE_WAS_USED');

/** A form asks whether its user may go on; the answer can take a while, and may never come. */
export const askActionAccessCode = action<{
  readonly action: RestrictedAction;
  readonly callBackAfter?: (isAllowed: boolean) => void;
}>('ASK_ACTION_ACCESS_CODE');
