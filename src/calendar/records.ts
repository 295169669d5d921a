import type { StoredRule } from './recurrence';

/** Marks a visit as an absence. `code` is the key of its reason. */
export interface Absence {
  readonly code: string;
  /** Half a day or a whole one. */
  readonly duration?: 0.5 | 1;
}

/** The person of a visit as named when it was written; `d` is true when the visit has nobody. */
export interface VeventCustomer {
  readonly id?: string;
  readonly name?: string;
  readonly d?: boolean;
}

interface VeventFields {
  readonly id: string;
  /** The ids of all steps of the visit, joined with commas, in their order. */
  readonly sequence: string;
  readonly duration: number;
  /** From this start to the next step's, when a free pause lies between. */
  readonly userDuration?: number | null;
  readonly service?: string;
  /** The composite service that this step is a part of, the place in it (from 1) and its price. */
  readonly serviceOrigin?: string;
  readonly serviceOriginIndex?: number;
  readonly serviceOriginPrice?: number;
  /** Ids joined with commas. */
  readonly calendars: string;
  /** Calendars that the step was taken off; its record stays there, unseen. */
  readonly removedFrom?: string;
  readonly selectedCalendars?: string | null;
  readonly allDay?: boolean;
  readonly title?: string | null;
  readonly comment?: string | null;
  /** Whether the customer came; absent while nobody said so. */
  readonly honored?: boolean | null;
  readonly customer?: VeventCustomer;
  readonly price?: number;
  readonly abs?: Absence | null;
  readonly attendanceIsDayOff?: boolean | null;
  readonly receipt?: { readonly periodId: string; readonly id: string } | null;
  /** "website" marks a booking made online. */
  readonly createdBy?: string | null;
  readonly createdAt?: number;
  readonly updatedAt?: number;
  readonly deletedAt?: number | null;
  readonly deletedBy?: string | null;
  readonly fromOrigin?: string | null;
  readonly newCustomer?: boolean;
  readonly paymentMethod?: string | null;
  readonly last4?: string | null;
  readonly chargeId?: string | null;
  readonly tpeChargeIds?: string | null;
  readonly lateCancellationDelay?: number | null;
  readonly cancelRate?: number | null;
  readonly noshowRate?: number | null;
  readonly userPaysFees?: unknown;
  readonly tip?: unknown;
  readonly isPrePayment?: boolean | null;
  readonly isDeposit?: boolean | null;
}

/** One step of a visit, an absence or an attendance. */
export interface Vevent extends VeventFields {
  /** Local, such as "2026-03-29 09:30". */
  readonly start: string;
  /** Minutes after midnight. */
  readonly startTime: number;
  /** Of attendances: the calendar under which the record stands. */
  readonly calendar?: string;
}

/** One step of a visit that repeats. Each step has a rule of its own, which begins at its own start. */
export interface RecurringVevent extends VeventFields {
  readonly rrule: StoredRule;
  readonly calendar?: string;
}

interface BindingFields {
  readonly id: string;
  /** Ids joined with commas: people first, then resources. */
  readonly calendars: string;
  readonly services?: string;
  readonly duration: number;
  readonly allDay?: boolean;
  readonly removedFrom?: string;
  readonly createdBy?: string | null;
  readonly createdAt?: number;
  readonly updatedAt?: number;
  readonly deletedAt?: number | null;
}

/** Ties staff to cabins or devices for a time, on a day or in a series. */
export interface Binding extends BindingFields {
  readonly start: string;
  readonly startTime: number;
}

export interface RecurringBinding extends BindingFields {
  readonly rrule: StoredRule;
}

/** A visit on a shown day. The id of an occurrence is made of that of its series and its start. */
export interface VeventItem extends Vevent {
  readonly recurringVeventId?: string;
  /** The services of the steps that were joined to this one. */
  readonly mergedServices?: readonly string[];
  /** Just written by this user. */
  readonly highlight?: boolean;
}

export interface BindingItem extends Binding {
  readonly recurringBindingId?: string;
  readonly highlight?: boolean;
}

/** Splits ids joined with commas; empty ones are left out. */
export const idsOf = (joined: string | null | undefined): string[] => (joined ?? '').split(',').filter(Boolean);

export const isRemovedFrom = (record: { readonly removedFrom?: string }, calendarId: string): boolean =>
  Boolean(record.removedFrom) && idsOf(record.removedFrom).includes(calendarId);

/** Tells an absence from a visit. */
export const checkAbsenceType = (abs: unknown): abs is Absence => typeof abs === 'object' && abs !== null;
