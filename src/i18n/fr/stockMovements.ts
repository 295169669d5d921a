/**
 * Frames a date range in French; the capital in from and lower case in to make it read "Du … au
 * …".
 */
export default {
  from: 'Du',
  to: 'au',
};
