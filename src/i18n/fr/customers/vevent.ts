/**
 * Tells French users why older appointments can't be opened; the cutoff date is written into the
 * sentence.
 */
export default {
  appointementsNotAvailable:
    'Les rendez-vous avant le 1er septembre 2019 ne sont plus accessibles temporairement pour des raisons de performance.',
};
