/*
 * Ties accounts to invitations and hands out tokens. The two functions for signed-in accounts
 * compare the `uid` of the request with the caller's before they change or issue anything.
 */
import { Refusal } from '../http/exchange';
import { forAccounts, forAnyone, requiredText } from './function';

export const authFunctions = {
  createProAccount: forAccounts(async (request, { uid }, { accounts, invitations }) => {
    const account = accounts.find(uid);
    if (!account || requiredText(request, 'uid') !== uid) throw new Refusal(403, 'This is another account.');
    // Must come before the removal below, which is reached only when no invitation was accepted.
    if (await invitations.accept(account)) return {};
    // An account that no salon invited must not stay behind: it would block the address.
    if (account.isPending) await accounts.remove(uid);
    throw new Refusal(403, 'No salon has invited this address.');
  }),

  getAuthTokenData: forAnyone((request, { accounts }) => {
    const identity = accounts.identify(requiredText(request, 'token'));
    // An unknown token is an answer here, not a refusal.
    return identity ? { isValid: true, authTime: identity.authTime } : { isValid: false };
  }),

  getProAuthToken: forAccounts((request, caller, { accounts }) => {
    if (requiredText(request, 'uid') !== caller.uid) throw new Refusal(403, 'This is another account.');
    return { token: accounts.customToken(caller) };
  }),
};
