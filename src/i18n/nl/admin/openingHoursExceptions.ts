/**
 * Dutch texts for adding and deleting exceptional opening days. The range includes its last day
 * ("Tot en met"), and the order error rejects only a last day before the first, so a one-day range
 * fits the wording.
 */
export default {
  add: 'Uitzonderlijke openingsuren toevoegen',
  buttons: { delete: 'Verwijderen' },
  errors: {
    MISSING_FROM_ERROR: 'Vul een eerste dag in',
    TO_BEFORE_FROM_ERROR: 'De laatste dag mag niet voor de eerste liggen',
  },
  labels: {
    from: 'Van',
    hours: 'Uren',
    to: 'Tot en met',
  },
  placeholders: {
    from: 'Eerste dag',
    to: { short: 'Laatste dag' },
  },
  prompts: { delete: 'Weet u het zeker?' },
};
