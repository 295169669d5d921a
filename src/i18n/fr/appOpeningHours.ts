/**
 * Explains in French why entered opening hours are refused: a missing start, a missing end, or an
 * end before the start. NATURAL_HOURS_CONFLICT_ERROR covers a range too narrow for the real
 * opening hours, such as 10:00–18:00 when the salon opens 9:00–19:00.
 */
export default {
  errors: {
    MISSING_FROM_ERROR: "Merci d'indiquer une heure de début",
    MISSING_TO_ERROR: "Merci d'indiquer une heure de fin",
    NATURAL_HOURS_CONFLICT_ERROR: "Ces horaires ne permettent pas d'afficher l'intégralité de vos horaires d'ouverture",
    TO_BEFORE_FROM_ERROR: "Merci d'indiquer une heure de fin postérieure à l'heure de début",
  },
};
