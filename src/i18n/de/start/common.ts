export default {
  cancel: 'Abbrechen',
  close: 'Schließen',
  deposit: { title: 'Anzahlung' },
  leftToPay: 'Restbetrag',
  loading: 'Wird geladen …',
  notMatter: 'Beliebig',
  total: 'Gesamt',
  warning: 'Achtung',
  yes: 'Ja',
  alreadyPaid: 'Bereits bezahlt',
  toRefund: 'Zu erstatten',
};
