export default {
  cancel: 'Abbrechen',
  close: 'Schließen',
  deposit: { title: 'Anzahlung' },
  leftToPay: 'Restbetrag',
  loading: 'Wird geladen …',
  notMatter: 'Egal',
  total: 'Gesamt',
  warning: 'Achtung',
  yes: 'Ja',
};
