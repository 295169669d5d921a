export default {
  refused: {
    title: 'Eine Änderung wurde nicht gespeichert',
    body: 'Prüfen Sie die angezeigten Daten und versuchen Sie es erneut.',
  },
};
