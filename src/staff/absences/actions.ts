import type { RestrictedAction } from '../../auth/access';
import { action } from '../../core/store/action';

export type AbsenceAction = Extract<RestrictedAction, `can${string}Absence`>;

/** A form asks whether its user may change an absence; the answer can take a while, and may never come. */
export const askActionAccessCode = action<{ action: AbsenceAction; callBackAfter?: (isAllowed: boolean) => void }>(
  'ASK_ACTION_ACCESS_CODE',
);
