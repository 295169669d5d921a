import type { Identity } from '../accounts/accounts';
import { businessesOf } from '../accounts/rights';
import type { BackEnd } from '../backEnd';
import { checkKey } from '../database/paths';
import { Refusal } from '../http/exchange';

export type FunctionRequest = Readonly<Record<string, unknown>>;

export interface ServerFunction {
  run(request: FunctionRequest, caller: () => Identity, backEnd: BackEnd): unknown;
}

/** A text that the request must hold. */
export function requiredText(request: FunctionRequest, field: string): string {
  const value = request[field];
  if (typeof value !== 'string' || value === '') throw new Refusal(400, `"${field}" is missing.`);
  return value;
}

/** A key that the request must hold and that becomes one step of a path. */
export function requiredKey(request: FunctionRequest, field: string): string {
  return checkKey(requiredText(request, field));
}

/** For functions that judge by themselves who asks. */
export function forAnyone(run: (request: FunctionRequest, backEnd: BackEnd) => unknown): ServerFunction {
  return { run: (request, _caller, backEnd) => run(request, backEnd) };
}

export function forAccounts(
  run: (request: FunctionRequest, caller: Identity, backEnd: BackEnd) => unknown,
): ServerFunction {
  return { run: (request, caller, backEnd) => run(request, caller(), backEnd) };
}

/** For professionals of the salon that the request names, as `businessId` unless told otherwise. */
export function forSalon(
  run: (request: FunctionRequest, businessId: string, caller: Identity, backEnd: BackEnd) => unknown,
  salonIn = (request: FunctionRequest) => requiredKey(request, 'businessId'),
): ServerFunction {
  return forAccounts((request, caller, backEnd) => {
    const businessId = salonIn(request);
    if (!businessesOf(backEnd.database, caller.uid).has(businessId)) {
      throw new Refusal(403, 'This account has no access to this salon.');
    }
    return run(request, businessId, caller, backEnd);
  });
}
