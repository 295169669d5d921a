/**
 * Holds a single German text, the label for a sum.
 */
export default {
  total: 'Summe',
};
