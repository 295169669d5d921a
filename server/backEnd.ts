import type { Accounts } from './accounts/accounts';
import type { Invitations } from './accounts/invitations';
import type { Feeds } from './calendar/feeds';
import type { History } from './customers/history';
import type { Database } from './database/database';
import type { Outbox } from './outbox';
import type { Printer } from './printing/printer';
import type { SearchKeys } from './search/keys';
import type { SalesBooks } from './statistics/sales';

/** What the server's own code works with. */
export interface BackEnd {
  database: Database;
  accounts: Accounts;
  invitations: Invitations;
  outbox: Outbox;
  history: History;
  sales: SalesBooks;
  searchKeys: SearchKeys;
  /** Absent when none is set up: then tablets show what they would print. */
  printer?: Printer;
  feeds: Feeds;
  /** Stands in the addresses by which calendar programs fetch; each salon has its own. */
  feedKeyOf(businessId: string): string;
  /** One for all salons, which nobody is told any more: it stands in addresses that staff have copied long ago. */
  formerFeedKey: string;
}
