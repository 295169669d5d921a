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

export function savedCode({ paths, ...draft }: Draft, businessId: string): EditedAccessCode {
  const actionRoutes: readonly string[] = Object.values(ACTIONS_TO_ROUTES);
  const allowedActions: AllowedActions = Object.fromEntries(
    // What the master code guards, nobody may do; what another code names, it allows.
    Object.entries(ACTIONS_TO_ROUTES).map(([name, route]) => [name, paths.includes(route) !== draft.isMaster]),
  );
  return { ...draft, businessId, routes: paths.filter((path) => !actionRoutes.includes(path)), allowedActions };
}
