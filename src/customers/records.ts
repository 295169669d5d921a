import type { EmittedCure } from '../vouchers/cures';

export interface CustomerOfBusiness {
  readonly businessId: string;
  readonly customerId: string;
}

export interface CustomerLoyalty {
  readonly points?: number;
  readonly amount?: number;
  readonly visits?: number;
  readonly createdAt?: number | null;
  readonly updatedAt?: number | null;
  readonly deletedAt?: number | null;
  /** Marks a card that the sale at hand renews; never stored. */
  readonly __renew?: boolean;
}

/** By the loyalty program in which the customer takes part. */
export type Cards = Readonly<Record<string, CustomerLoyalty>>;

type Keyed<Entry> = Readonly<Record<string, Entry>>;

/** What people type about a customer. The compiler asks for a new field wherever these are stored. */
export interface CustomerProfile {
  readonly name?: string;
  /** In international form; the empty text when there is none. */
  readonly phone?: string;
  readonly email?: string;
  readonly comment?: string;
  readonly gender?: string;
  readonly birthday?: { readonly day: number | null; readonly month: number | null };
  readonly skipReminders?: boolean | null;
  readonly skipMarketingSMS?: boolean | null;
}

export interface Customer extends CustomerProfile {
  readonly id?: string | null;
  readonly phoneCountry?: string | null;
  readonly createdAt?: number;
  readonly deletedAt?: number | null;
  readonly loyalty?: Keyed<CustomerLoyalty>;
  readonly cures?: Keyed<EmittedCure>;
  /** Links to appointments: the ids of their calendars, joined with commas. */
  readonly vevents?: Keyed<string | true>;
  readonly recurringVevents?: Keyed<string | true>;
  /** The ids of those who were merged into this customer: receipts keep naming them. */
  readonly formerIds?: Keyed<true>;
}

/** A customer as the search index holds it. */
export interface CustomerSearchRecord {
  readonly objectID: string;
  readonly id: string;
  readonly businessId: string;
  readonly name?: string;
  readonly phone?: string;
  readonly email?: string;
  readonly gender?: string;
  readonly createdAt?: number;
  readonly comment: string;
  readonly deletedAt: number;
  readonly phoneFormats: readonly (string | undefined)[];
}
