/**
 * Two-letter Dutch weekday abbreviations, keyed by full lowercase English day names.
 */
export default {
  veryShort: {
    monday: 'Ma',
    tuesday: 'Di',
    wednesday: 'Wo',
    thursday: 'Do',
    friday: 'Vr',
    saturday: 'Za',
    sunday: 'Zo',
  },
};
