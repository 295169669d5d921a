/**
 * Words a client rating in French; "avis" is the same in singular and plural, so count needs one
 * form.
 */
export default {
  count: '${ratingCount} avis',
  outOf5: 'sur 5',
};
