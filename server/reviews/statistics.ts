/*
 * Turns the reviews of a period into two tables, one by the people of the visit and one by
 * service. The reviews are read and filtered once; `rows` then groups them by the names that a
 * callback finds in the steps of each visit, and `rowOf` sums up each group.
 */
import { idsOf } from '../../src/calendar/records';
import type { ReviewStatsRow, ReviewsStatsAnswer } from '../../src/reviews/records';
import type { Database } from '../database/database';
import { type Fields, fieldsIn, type Salon, textIn } from '../salons';
import { columnsIn } from '../statistics/staff';
import { ratedAt, reviewsIn } from './moderation';
import { type RatedVisit, ratingOf } from './rating';

interface Asked {
  /** In milliseconds, both included. */
  readonly start: number;
  readonly end: number;
  readonly withRejected: boolean;
}

function rowOf([ids, reviews]: [ids: string, reviews: readonly RatedVisit[]]): ReviewStatsRow {
  const { globalRating = null, ratingDetails = {} } = ratingOf(reviews) ?? {};
  const { hygieneRating = null, ambianceRating = null, benefitRating = null, welcomeRating = null } = ratingDetails;
  const ratings = reviews.map(({ reviewRating = 0 }) => reviewRating);
  // A group comes into being with its first review, so neither call gets an empty list, for which
  // it would answer with an infinity.
  const limits = [Math.min(...ratings), Math.max(...ratings)];
  // Readers go by position. One review with 3 stars and 3 for the welcome gives `lea, 1, 3, 3, 3,
  // null, null, null, 3`.
  return [ids, reviews.length, globalRating, ...limits, hygieneRating, ambianceRating, benefitRating, welcomeRating];
}

/** What was rated most often comes first. */
function rows(reviews: readonly Fields[], namesOf: (steps: readonly Fields[]) => readonly string[]): ReviewStatsRow[] {
  const groups = new Map<string, RatedVisit[]>();
  for (const review of reviews) {
    const steps = Object.values(fieldsIn(fieldsIn(review['appointmentInfo'])['sequence'])).map(fieldsIn);
    // The set counts a review once for a service that occurs in two steps. Empty names are
    // dropped, so a visit without staff makes no row by people.
    for (const name of new Set(namesOf(steps).filter(Boolean))) {
      groups.set(name, [...(groups.get(name) ?? []), review]);
    }
  }
  return [...groups].map(rowOf).sort(([, one], [, other]) => other - one);
}

/** How the visits of each person, or of several together, and each service were rated in a period. */
export function reviewStatistics(database: Database, salon: Salon, { start, end, withRejected }: Asked) {
  const columns = columnsIn(database.read(salon.database, `businesses/${salon.id}/calendars`));
  const people = [...columns].filter(([, { isStaff }]) => isStaff).map(([id]) => id);
  const nodes = ['business_reviews', ...(withRejected ? (['business_rejected_reviews'] as const) : [])] as const;
  const reviews = nodes
    .flatMap((node) => reviewsIn(database, salon, node))
    .map(([, review]) => review)
    .filter((review) => {
      const time = ratedAt(salon, review).toMillis();
      return time >= start && time <= end;
    });
  const answer: ReviewsStatsAnswer = {
    byCalendar: rows(reviews, (steps) => {
      // The people of all steps are taken together and listed in the order of `people`, so
      // `max,lea` and `lea,max` fall into one group.
      const calendars = new Set(steps.flatMap((step) => idsOf(textIn(step, 'calendars'))));
      return [people.filter((id) => calendars.has(id)).join(',')];
    }),
    byService: rows(reviews, (steps) =>
      steps.map((step) => textIn(step, 'serviceOrigin') || textIn(step, 'serviceId')),
    ),
  };
  return answer;
}
