/**
 * Texts for entering exceptional opening hours by first and last day. TO_BEFORE_FROM_ERROR forbids
 * only an earlier last day, so the same day twice fits the wording.
 */
export default {
  add: 'Abweichende Öffnungszeiten hinzufügen',
  buttons: { delete: 'Löschen' },
  errors: {
    MISSING_FROM_ERROR: 'Geben Sie den ersten Tag an',
    TO_BEFORE_FROM_ERROR: 'Der letzte Tag darf nicht vor dem ersten liegen',
  },
  labels: {
    from: 'Vom',
    hours: 'Zeiten',
    to: 'Bis zum',
  },
  placeholders: {
    from: 'Erster Tag',
    to: { short: 'Letzter Tag' },
  },
  prompts: { delete: 'Sind Sie sicher?' },
};
