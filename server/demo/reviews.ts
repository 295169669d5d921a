/*
 * Writes the reviews of the demo salon: up to 42 published, one rejected and two pending. Visits
 * of online clients are sorted by their end; the newest become the pending reviews, and a
 * selection spread over the older ones fills the rest. The inner review function makes the record,
 * then the outcome is noted on the client's own copy of the visit, which changes clientCopies in
 * place. The rating counts the published reviews alone.
 */
import { DateTime } from 'luxon';
import type { BusinessRating } from '../../src/core/business/records';
import { formatDate } from '../../src/helpers/dates';
import { ratingOf } from '../reviews/rating';
import type { Visit } from './attendance';
import type { Dice } from './dice';
import type { Opinion, Salon } from './salon';

type Tree = Record<string, unknown>;

interface Reviews {
  readonly rating: BusinessRating | null;
  /** By path. */
  readonly nodes: Tree;
  readonly pendingKeys: Tree;
}

const HOUR = 3_600_000;
const PUBLISHED = 42;
const PENDING = 2;
/** A review is written some days after the visit at the latest. */
const LATEST = 60;

/** What clients with an account said about their visits. Their own copies of the visits tell what became of it. */
export function reviews(
  salon: Salon,
  businessId: string,
  visits: readonly Visit[],
  clientCopies: Record<string, Tree>,
  now: number,
  dice: Dice,
): Reviews {
  const { opinions } = salon;
  if (!opinions) return { rating: null, nodes: {}, pendingKeys: {} };
  const endOf = ({ booking }: Visit) => booking.day.at(booking.end);
  const rated = visits
    .filter(({ client }) => client?.isOnline && !client.record.deletedAt)
    .sort((one, other) => endOf(other) - endOf(one));
  const latest = rated.filter((visit) => endOf(visit) < now - 8 * HOUR).slice(0, PENDING);
  // With few visits the latest ones may have ended over 60 hours ago too, so they are taken out
  // here to keep a visit from being reviewed twice.
  const former = rated.filter((visit) => endOf(visit) < now - LATEST * HOUR && !latest.includes(visit));
  // With 130 visits the distance is 3, giving places 0, 3, 6 and so on up to 126, 43 in all. Fewer
  // than 43 are all taken.
  const distance = Math.max(1, Math.floor(former.length / (PUBLISHED + 1)));
  const chosen = former.filter((_, index) => index % distance === 0).slice(0, PUBLISHED + 1);
  const [unfair, ...fair] = chosen;

  /** The record, and the copy that the client has of the visit. */
  function review(visit: Visit, opinion: Opinion | undefined, ratedAt: number): [id: string, Tree, copy: Tree] {
    const userId = visit.client?.id ?? '';
    const id = visit.steps.map((step) => step.id).join(',');
    // The copy must exist under the joined step ids, since the loops below write the outcome to
    // it.
    const copy = clientCopies[userId]?.[id] as Tree;
    const { stars = dice.pick([4, 5, 5]), text } = opinion ?? {};
    const about = () => Math.min(5, Math.max(1, stars + dice.pick([-1, 0, 0, 0, 1])));
    const ratingDetails = {
      welcomeRating: about(),
      ambianceRating: about(),
      hygieneRating: about(),
      benefitRating: stars,
    };
    const time = DateTime.fromMillis(ratedAt, { zone: salon.business.timeZone });
    // appointmentInfo is spread into a new object, so that what is added to the copy afterwards
    // stays out of the record.
    const record = {
      author: { userId },
      ratedAt: formatDate(time, 'isoSecond'),
      reviewRating: Object.values(ratingDetails).reduce((sum, value) => sum + value, 0) / 4,
      ratingDetails,
      ...(text && { reviewBody: text }),
      itemReviewed: visit.booking.offer.name,
      appointmentInfo: { ...copy },
    };
    return [id, record, copy];
  }
  // At most 59 hours and 50 minutes after the visit; as the visits chosen ended over 60 hours ago,
  // the review does not lie ahead of now.
  const soonAfter = (visit: Visit) => endOf(visit) + dice.between(3 * 60, LATEST * 60 - 10) * 60_000;

  const published: Record<string, Tree> = {};
  for (const [index, visit] of fair.entries()) {
    const opinion = opinions.published[index];
    const [id, record, copy] = review(visit, opinion, soonAfter(visit));
    const decision = { wasApproved: true, ...(opinion?.answer && { reviewAnswer: opinion.answer }) };
    published[id] = { ...record, ...decision };
    copy.review = decision;
  }

  const rejected: Tree = {};
  if (unfair) {
    const [id, record, copy] = review(unfair, opinions.rejected, soonAfter(unfair));
    const decision = { wasApproved: 'rejected', rejectionReason: 'commercial' };
    rejected[id] = { ...record, ...decision };
    copy.review = decision;
  }

  const pending: Tree = {};
  const pendingKeys: Tree = {};
  for (const [index, visit] of latest.entries()) {
    // Aims at 20 and 29 hours ago, but not less than 2 hours after the visit. A visit that ended 9
    // hours ago is rated 7 hours ago.
    const ratedAt = Math.max(endOf(visit) + 2 * HOUR, now - (20 + index * 9) * HOUR);
    const [id, record, copy] = review(visit, opinions.pending[index], ratedAt);
    const key = dice.pushId(ratedAt);
    pending[id] = { ...record, wasApproved: false };
    pendingKeys[key] = { businessId, userId: visit.client?.id, reviewId: id };
    copy.key = key;
  }

  return {
    rating: ratingOf(Object.values(published)),
    nodes: {
      [`business_reviews/${businessId}`]: published,
      [`business_rejected_reviews/${businessId}`]: rejected,
      [`business_pending_reviews/${businessId}`]: pending,
    },
    pendingKeys,
  };
}
