/*
 * Moves reviews on when the salon has let the time pass, and keeps the salon's rating in step with
 * what is published. `moderateReviews` takes one salon after the other; for each, the moves are
 * gathered first and written in a single update. The rating comes last, because it is worked out
 * from the published reviews as they are stored.
 */
import { DateTime } from 'luxon';
import type { BackEnd } from '../backEnd';
import { keptIds } from '../customers/mergedCustomers';
import type { Database } from '../database/database';
import { defaultDatabase } from '../database/names';
import { type Fields, fieldsIn, readSalon, type Salon, salonIds, textIn } from '../salons';
import { ratingOf } from './rating';

/** A salon has so many days to say something to a review. */
export const DAYS_TO_MODERATE = 7;

export type ReviewNode = 'business_reviews' | 'business_pending_reviews' | 'business_rejected_reviews';

export const reviewsIn = (database: Database, salon: Salon, node: ReviewNode): [id: string, review: Fields][] =>
  Object.entries(fieldsIn(database.read(salon.database, `${node}/${salon.id}`))).map(([id, review]) => [
    id,
    fieldsIn(review),
  ]);

/**
 * The stored text names no zone: `2026-03-13 11:59:00` of a salon in Paris is 10:59 UTC.
 */
export const ratedAt = (salon: Salon, review: Fields): DateTime =>
  DateTime.fromSQL(textIn(review, 'ratedAt'), { zone: salon.timeZone });

/** The author as the salon knows the person now. */
export const authorOf = (database: Database, salon: Salon, review: Fields): string =>
  keptIds(database, salon.id)(textIn(review['author'], 'userId'));

/** Works out anew what the published reviews say together. */
export async function updateRating(database: Database, salon: Salon): Promise<void> {
  const published = reviewsIn(database, salon, 'business_reviews').map(([, review]) => review);
  await database.write(salon.database, `businesses/${salon.id}/rating`, ratingOf(published));
}

/** Publishes what the salon hasn't looked at in time, and clears away rejected reviews that were published after all. */
async function moderate(database: Database, salon: Salon): Promise<void> {
  const deadline = DateTime.now().minus({ days: DAYS_TO_MODERATE });
  // At noon on 20 March the deadline is noon on 13 March: a review of 11:59 that day is late, one
  // of 12:01 still waits.
  const late = reviewsIn(database, salon, 'business_pending_reviews').filter(
    ([, review]) => ratedAt(salon, review) <= deadline,
  );
  // A rejection also goes when a review of the same id is about to be published, so that it
  // doesn't stand in both places.
  const overruled = reviewsIn(database, salon, 'business_rejected_reviews').filter(
    ([id, review]) => review['isBeingDeleted'] === true || late.some(([lateId]) => lateId === id),
  );
  const values: Record<string, unknown> = {};
  for (const [id] of overruled) values[`business_rejected_reviews/${salon.id}/${id}`] = null;
  for (const [id, review] of late) {
    values[`business_pending_reviews/${salon.id}/${id}`] = null;
    values[`business_reviews/${salon.id}/${id}`] = { ...review, wasApproved: true };
    const copy = `user_vevents/${authorOf(database, salon, review)}/${id}`;
    // Without the customer's copy of the visit, writing below it would create a fragment of one.
    // The review itself is published all the same.
    if (database.read(salon.database, copy) === null) continue;
    values[`${copy}/review/wasApproved`] = true;
    const key = database.read(salon.database, `${copy}/key`);
    if (typeof key === 'string') await database.write(defaultDatabase, `pending_reviews_keys/${key}`, null);
  }
  if (Object.keys(values).length > 0) await database.update(salon.database, '', values);
  // Clearing away rejections doesn't touch the published reviews, so the rating stays as it is
  // then.
  if (late.length > 0) await updateRating(database, salon);
}

export async function moderateReviews({ database }: BackEnd): Promise<void> {
  for (const id of salonIds(database)) await moderate(database, readSalon(database, id));
}
