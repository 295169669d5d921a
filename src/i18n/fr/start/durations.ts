/**
 * Gives the French short units for hours and minutes without spaces, so whoever joins them to
 * numbers decides the spacing.
 */
export default {
  short: {
    hours: 'h',
    minutes: 'min',
  },
};
