import { deepEqual } from '../../src/helpers/deepEqual';
import type { Access } from './access';
import { type Value, within } from './values';

/** What the customer has written. */
const WORDS = ['author', 'ratedAt', 'reviewRating', 'ratingDetails', 'reviewBody', 'itemReviewed', 'appointmentInfo'];

const hasSameWords = (one: Value, other: Value) =>
  one !== null && WORDS.every((field) => deepEqual(within(one, [field]), within(other, [field])));

/**
 * Of two decisions about a review the first holds: a new record comes in only while the review still waits. What the
 * customer wrote stays as it is.
 */
export function moderatesReview({ tree, name, keys, record, recordAfter }: Access): boolean {
  const { businessId = '', reviewId = '' } = keys;
  const former = record() ?? tree.valueAt(name, ['business_pending_reviews', businessId, reviewId]);
  const next = recordAfter();
  return next !== null && hasSameWords(former, next);
}
