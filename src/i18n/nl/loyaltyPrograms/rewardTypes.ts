/**
 * Dutch reward names with their article, so they fit inside a sentence.
 */
export default {
  discount: 'een korting',
  custom: 'een eigen geschenk',
};
