export default {
  calendar: 'Mitarbeiter',
  calendarTotal: 'Trinkgeld gesamt',
  notLoaded: 'Die Trinkgelder konnten nicht geladen werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.',
  resources: 'Nicht zugeteilt',
  total: 'Gesamt',
};
