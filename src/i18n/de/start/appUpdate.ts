export default {
  later: 'Später',
  newVersion: 'Eine neue Version ist verfügbar',
  update: 'Aktualisieren',
};
