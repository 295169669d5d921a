/**
 * Texts for merging two customers; cancel is worded as ignoring the pair, and the error suggests
 * another attempt.
 */
export default {
  cancel: 'Ignorieren',
  error: {
    webFusion: {
      text: 'Die beiden Kunden konnten nicht zusammengeführt werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.',
    },
  },
  result: 'Ergebnis',
  submit: 'Zusammenführen',
};
