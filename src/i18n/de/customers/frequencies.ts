export default {
  errorLoading: 'Die Daten konnten nicht geladen werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.',
};
