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
export function moderatesReview({ tree, name, keys, below, record, recordAfter }: Access): boolean {
  const { businessId = '', reviewId = '' } = keys;
  const [decided, next] = [record(), recordAfter()];
  // A decision may arrive a second time, when the tablet didn't hear that it was taken.
  if (decided !== null && below.length === 0) return deepEqual(decided, next);
  const former = decided ?? tree.valueAt(name, ['business_pending_reviews', businessId, reviewId]);
  return next !== null && hasSameWords(former, next);
}
