/**
 * Holds a single label, a word that is spelled alike in French and English.
 */
export default {
  total: 'Total',
};
