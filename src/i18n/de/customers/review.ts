/**
 * Rating texts; the count follows its label, so "Bewertungen: 1" needs no singular form.
 */
export default {
  count: 'Bewertungen: ${ratingCount}',
  outOf5: 'von 5',
};
