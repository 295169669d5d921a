/**
 * Dutch texts for merging two customer records; `cancel` reads "Negeren", so it dismisses the
 * suggestion.
 */
export default {
  cancel: 'Negeren',
  error: {
    webFusion: {
      text: 'De twee fiches konden niet worden samengevoegd. Controleer de verbinding en probeer het opnieuw.',
    },
  },
  result: 'Resultaat',
  submit: 'Samenvoegen',
};
