import type { Database } from '../database/database';
import { defaultDatabase, serverDatabase } from '../database/names';
import { isRecord } from '../http/exchange';
import { type Account, type Accounts, normalizeEmail } from './accounts';

interface Invitation {
  email: string;
  businesses: string[];
  firstName?: string;
  /** The account that invites. The invitation ends when its password changes. */
  inviter?: string;
}

const pathOf = (email: string) => `invitations/${Buffer.from(normalizeEmail(email)).toString('base64url')}`;

/** Addresses that a salon knows. Each becomes a professional once. */
export function openInvitations(database: Database, accounts: Accounts) {
  function find(email: string) {
    const invitation = database.read(serverDatabase, pathOf(email));
    if (!isRecord(invitation)) return undefined;
    const { inviter, inviterSince } = invitation;
    const isOpen = typeof inviter !== 'string' || accounts.find(inviter)?.validSince === inviterSince;
    return isOpen ? invitation : undefined;
  }

  return {
    isInvited: (email: string) => find(email) !== undefined,

    async invite({ email, businesses, firstName, inviter }: Invitation) {
      await database.write(serverDatabase, pathOf(email), {
        email: normalizeEmail(email),
        businesses: Object.fromEntries(businesses.map((id) => [id, true])),
        ...(firstName ? { firstName } : {}),
        ...(inviter ? { inviter, inviterSince: accounts.find(inviter)?.validSince ?? 0 } : {}),
      });
    },

    withdraw: (email: string) => database.write(serverDatabase, pathOf(email), null),

    /** Turns the invitation of this account into profile and rights, or says that there is none. */
    async accept(account: Account): Promise<boolean> {
      const invitation = find(account.email);
      if (!invitation) return database.read(defaultDatabase, `pros/${account.uid}`) !== null;
      const { email, businesses, firstName } = invitation;
      // At once: meanwhile nobody else can make the account anew.
      await Promise.all([
        database.update(defaultDatabase, '', {
          [`pros/${account.uid}`]: { email, businesses, ...(firstName ? { firstName } : {}) },
          [`pros_acls/${account.uid}`]: { businesses },
        }),
        accounts.confirm(account.uid),
        database.write(serverDatabase, pathOf(account.email), null),
      ]);
      return true;
    },
  };
}

export type Invitations = ReturnType<typeof openInvitations>;
