/**
 * Error texts for the start and end of the displayed day. The end must lie after the start, so
 * equal times do not satisfy the wording.
 */
export default {
  errors: {
    MISSING_FROM_ERROR: 'Geben Sie an, wann der Tag beginnt',
    MISSING_TO_ERROR: 'Geben Sie an, wann der Tag endet',
    NATURAL_HOURS_CONFLICT_ERROR: 'In diesen Zeiten sind nicht alle Ihre Öffnungszeiten zu sehen',
    TO_BEFORE_FROM_ERROR: 'Das Ende muss nach dem Beginn liegen',
  },
};
