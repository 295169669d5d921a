/**
 * Dutch rating texts; `ratingCount` is the number of reviews, while `outOf5` follows the score.
 */
export default {
  count: 'Reviews: ${ratingCount}',
  outOf5: 'op 5',
};
