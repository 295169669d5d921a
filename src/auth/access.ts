/** Whether the access code in use lets the user do something. Salons have no access codes yet: everybody may. */
export async function isAllowed(_route?: string): Promise<boolean> {
  return true;
}

/** What can ask for an access code each time it is done. */
export type RestrictedAction =
  | 'canDeleteVevent'
  | 'canUpdateVevent'
  | 'canDeleteReceipt'
  | 'canOpenAttendanceMenu'
  | 'canCreateAbsence'
  | 'canUpdateAbsence'
  | 'canDeleteAbsence';

/** Tells whether the user may go on. Asking for a code comes first, when the salon wants one for the action. */
export async function checkUserCanDoAction(_action: RestrictedAction): Promise<boolean> {
  return true;
}
