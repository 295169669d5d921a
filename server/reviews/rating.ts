/*
 * Averages the stars of reviews, overall and for each criterion.
 */
import type { BusinessRating } from '../../src/core/business/records';

const CRITERIA = ['welcomeRating', 'hygieneRating', 'ambianceRating', 'benefitRating'] as const;

export interface RatedVisit {
  readonly reviewRating?: number;
  readonly ratingDetails?: BusinessRating['ratingDetails'];
}

/** What the published reviews say together, to a tenth; nothing as long as there are none. */
export function ratingOf(reviews: readonly RatedVisit[]): BusinessRating | null {
  const mean = (values: readonly (number | undefined)[]): number | undefined => {
    const given = values.filter((value) => value !== undefined);
    // Missing values are left out, not counted as zero. Stars of 3, 4, 1 and 5 make 13 / 4 = 3.25,
    // which is rounded to 3.3.
    return given.length > 0
      ? Math.round((given.reduce((sum, one) => sum + one, 0) / given.length) * 10) / 10
      : undefined;
  };
  const globalRating = mean(reviews.map(({ reviewRating }) => reviewRating));
  if (globalRating === undefined) return null;
  const details = CRITERIA.flatMap((criterion) => {
    const value = mean(reviews.map(({ ratingDetails }) => ratingDetails?.[criterion]));
    return value === undefined ? [] : [[criterion, value] as const];
  });
  // The count includes reviews without stars. A criterion that nobody rated has no entry at all.
  return { globalRating, ratingsCount: reviews.length, ratingDetails: Object.fromEntries(details) };
}
