/**
 * Words the French form for exceptional opening hours over a span of dates. The errors speak of
 * dates, not times: a start of 12 May with an end of 10 May calls for TO_BEFORE_FROM_ERROR. Among
 * the placeholders, from is a string while to is an object holding short.
 */
export default {
  add: 'Ajouter des horaires exceptionnels',
  buttons: { delete: 'Supprimer' },
  errors: {
    MISSING_FROM_ERROR: "Merci d'indiquer une date de début",
    TO_BEFORE_FROM_ERROR: "Merci d'indiquer une date de fin postérieure à la date de début",
  },
  labels: {
    from: 'Du',
    hours: 'Horaires',
    to: "Jusqu'au",
  },
  placeholders: {
    from: 'Date de début',
    to: { short: 'Date de fin' },
  },
  prompts: { delete: 'Êtes-vous sûr(e) ?' },
};
