import type { BusinessRating } from '../core/business/records';

/** What the salon may name for not publishing a review. */
export type RejectionReason = 'illegal' | 'spam' | 'unknownService' | 'commercial';

/** What a customer says of a visit. It is kept under the ids of the visit's steps, joined by commas. */
export interface Review {
  readonly author?: { readonly userId?: string };
  /** Local, such as "2026-03-29 09:30:00". */
  readonly ratedAt?: string;
  /** From 0 to 5. */
  readonly reviewRating?: number;
  readonly ratingDetails?: BusinessRating['ratingDetails'];
  readonly reviewBody?: string;
  readonly itemReviewed?: string;
  readonly appointmentInfo?: {
    readonly sequence?: Readonly<Record<string, { readonly calendars?: string; readonly serviceId?: string }>>;
  };
  readonly wasApproved?: boolean | 'rejected';
  /** What the salon replies, for everybody to read. */
  readonly reviewAnswer?: string | null;
  readonly rejectionReason?: RejectionReason;
  readonly isContested?: unknown;
  /** Of a rejected review that was published after all. */
  readonly isBeingDeleted?: boolean;
  /** Added by the list: the name of the customer, and the place of the row. */
  readonly userName?: string;
  readonly index?: number;
}

export type Reviews = Readonly<Record<string, Review>>;

/** The ids of the row, its number of reviews, and the ratings in the order of the columns. */
export type ReviewStatsRow = readonly [ids: string, count: number, ...ratings: (number | null)[]];

export interface ReviewsStatsAnswer {
  readonly byCalendar?: readonly ReviewStatsRow[];
  readonly byService?: readonly ReviewStatsRow[];
}
