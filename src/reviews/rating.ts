import { OrderedMap } from 'immutable';
import type { IconName } from '../components/Icon';
import { compareTexts } from '../helpers/ordering';
import type { Review, Reviews } from './records';

/** To a tenth, always with a comma. */
export const formatRating = (value: unknown): string =>
  (Math.round((Number(value) || 0) * 10 + 1e-9) / 10).toFixed(1).replace('.', ',');

const POSITIONS = [1, 2, 3, 4, 5];

/** The icons of five stars, of which as many are full as the rating counts. */
export const starsOf = (value = 0): IconName[] =>
  POSITIONS.map((position) => {
    if (position <= value) return 'ios-star';
    return position === Math.ceil(value) ? 'ios-star-half' : 'ios-star-outline';
  });

/** The newest first, each with its place. */
export const sortByDate = (reviews: Reviews): OrderedMap<string, Review> =>
  OrderedMap(
    Object.entries(reviews)
      .sort(([, one], [, other]) => compareTexts(other.ratedAt ?? '', one.ratedAt ?? ''))
      .map(([id, review], index): [string, Review] => [id, { ...review, index }]),
  );
