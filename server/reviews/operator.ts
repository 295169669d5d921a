/*
 * Gives a rating in the name of a customer and tells the salon about it. The salons are searched
 * in turn until one has a visit that can still be rated; its review is stored as pending, so it
 * counts in the rating only once it is published. The key in the default database and the one in
 * the customer's copy of the visit must match, so the key is made first and then written with the
 * review.
 */
import { DateTime } from 'luxon';
import type { BackEnd } from '../backEnd';
import type { VisitStep } from '../customers/history';
import type { Database } from '../database/database';
import { defaultDatabase } from '../database/names';
import { notify } from '../notifications/notifications';
import { childrenOfSets, fieldsIn, readSalon, type Salon, salonIds, textIn } from '../salons';
import { DAYS_TO_MODERATE, ratedAt, reviewsIn } from './moderation';

const copyPath = ({ customerId, visit }: VisitStep) => `user_vevents/${customerId}/${visit}`;

const customerOf = (database: Database, salon: Salon, { customerId }: VisitStep) =>
  database.read(salon.database, `business_customers/${salon.id}/${customerId}`);

/** The latest visit of somebody who can be asked by e-mail, and who hasn't rated it. */
async function lastUnrated({ database, history }: BackEnd, salon: Salon): Promise<VisitStep | undefined> {
  // Sorts a copy, latest first, so the list that the history gave out keeps its order.
  const steps = [...(await history.visits(salon.id))].sort((one, other) => other.minute - one.minute);
  return steps.find((step) => {
    const copy = fieldsIn(database.read(salon.database, copyPath(step)));
    // `rateLastVisit` sets `key`, and `moderation.ts` writes below `review`; either one shows that
    // the visit has been rated, so it isn't offered twice.
    const isOpen = copy['sequence'] && !copy['review'] && !copy['key'];
    return isOpen && textIn(customerOf(database, salon, step), 'email') !== '';
  });
}

/** How many reviews wait, and how many of them only until tomorrow. */
function waiting({ database }: BackEnd, salon: Salon) {
  // On 20 March this is midnight at the start of 21 March, in the salon's time. A review of 13
  // March 12:01 runs out on the 20th and is counted; one of 14 March 08:00 runs out on the 21st
  // and is not.
  const tomorrow = DateTime.now().setZone(salon.timeZone).plus({ days: 1 }).startOf('day');
  const reviews = reviewsIn(database, salon, 'business_pending_reviews');
  const expiring = reviews.filter(([, review]) => ratedAt(salon, review).plus({ days: DAYS_TO_MODERATE }) < tomorrow);
  return { totalCount: reviews.length, expiringCount: expiring.length };
}

/** Lets a customer rate a visit, as the public page would. The salon that has most reviews goes first. */
export async function rateLastVisit(backEnd: BackEnd, stars: number): Promise<string> {
  const { database } = backEnd;
  const reviewsOf = (salon: Salon) => reviewsIn(database, salon, 'business_reviews').length;
  const salons = salonIds(database)
    .map((id) => readSalon(database, id))
    .sort((one, other) => reviewsOf(other) - reviewsOf(one));
  for (const salon of salons) {
    const visit = await lastUnrated(backEnd, salon);
    if (!visit) continue;
    const copy = fieldsIn(database.read(salon.database, copyPath(visit)));
    const services = childrenOfSets(database.read(salon.database, `businesses/${salon.id}/services`));
    const review = {
      author: { userId: visit.customerId },
      ratedAt: DateTime.now().setZone(salon.timeZone).toFormat('yyyy-MM-dd HH:mm:ss'),
      reviewRating: stars,
      ratingDetails: { welcomeRating: stars, ambianceRating: stars, hygieneRating: stars, benefitRating: stars },
      itemReviewed: textIn(services.get(visit.serviceId), 'name'),
      appointmentInfo: copy,
      wasApproved: false,
    };
    const key = await database.push(defaultDatabase, 'pending_reviews_keys', {
      businessId: salon.id,
      userId: visit.customerId,
      reviewId: visit.visit,
    });
    // The review takes the id of the visit, by which `moderate` later finds the customer's copy
    // again. Both entries go into one update, so the key doesn't appear without its review.
    await database.update(salon.database, '', {
      [`${copyPath(visit)}/key`]: key,
      [`business_pending_reviews/${salon.id}/${visit.visit}`]: review,
    });
    // Comes after the update, as `waiting` counts what is stored and has to include the new
    // review.
    await notify(database, salon, 'review', waiting(backEnd, salon));
    const name = textIn(customerOf(database, salon, visit), 'name');
    return `${name || 'Somebody'} has given ${salon.name} ${stars} of 5 stars.`;
  }
  return 'Nobody was in a salon who could rate the visit.';
}
