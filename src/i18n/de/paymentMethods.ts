export default {
  buttons: {
    add: 'Zahlungsart hinzufügen',
    hideDeleted: 'Gelöschte Zahlungsarten ausblenden',
    showDeleted: 'Gelöschte Zahlungsarten anzeigen',
    sort: 'Sortieren',
  },
  errors: {
    missingName: 'Bitte geben Sie einen Namen für die Zahlungsart ein',
  },
  labels: {
    color: 'Farbe',
    name: 'Name',
    type: 'Art',
  },
};
