import { changedFields } from '../../helpers/changedFields';
import { editedList } from '../../helpers/lists';
import type { EditedAccessCode } from './actions';
import { ACTIONS_TO_ROUTES, type AccessCode, type AllowedActions } from './records';

/** A code as its form holds it. */
export interface Draft {
  readonly name: string;
  readonly accessCode: string;
  readonly isMaster: boolean;
  /** Of the master code: what needs a code. Of the others: what they open. Actions are among them as route values. */
  readonly paths: readonly string[];
  readonly hasTemporalAccess: boolean;
}

type DraftError = 'empty_fields' | 'code_format_error' | 'exist';

/** Why a code can't be saved, if it can't. */
export function errorOf(
  { name, accessCode }: Draft,
  codes: Readonly<Record<string, AccessCode>>,
  ownId?: string,
): DraftError | undefined {
  if (!name.trim() || !accessCode) return 'empty_fields';
  if (!/^\d{4}$/.test(accessCode)) return 'code_format_error';
  const isTaken = Object.entries(codes).some(([id, code]) => id !== ownId && code.accessCode === accessCode);
  return isTaken ? 'exist' : undefined;
}

type SavedCode = Omit<EditedAccessCode, 'businessId'>;

export function savedCode({ paths, ...draft }: Draft): SavedCode {
  const actionRoutes: readonly string[] = Object.values(ACTIONS_TO_ROUTES);
  const allowedActions: AllowedActions = Object.fromEntries(
    // What the master code guards, nobody may do; what another code names, it allows.
    Object.entries(ACTIONS_TO_ROUTES).map(([name, route]) => [name, paths.includes(route) !== draft.isMaster]),
  );
  return { ...draft, routes: paths.filter((path) => !actionRoutes.includes(path)), allowedActions };
}

interface Versions {
  /** The code as it was when its form opened. */
  readonly loaded: Draft;
  readonly wanted: Draft;
  /** As it is stored now: what somebody else gave or took meanwhile stays so. */
  readonly present: Draft;
}

/** What a form changes of a stored code. */
export function codeChanges({ loaded, wanted, present }: Versions): Partial<SavedCode> {
  const paths = editedList({ loaded: loaded.paths, wanted: wanted.paths, present: present.paths });
  const was = savedCode(present);
  const now = savedCode({ ...present, ...changedFields(loaded, wanted), paths });
  return { ...changedFields(was, now), allowedActions: changedFields(was.allowedActions, now.allowedActions) };
}
