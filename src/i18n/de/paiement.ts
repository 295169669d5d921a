export default {
  customerName: 'Kunde',
  date: '${date} um ${hour}',
  last4: 'Karte',
  online_paymentLabel: 'Bei der Buchung online bezahlen lassen',
  online_paymentLabelActivated: 'Wird bei der Buchung online bezahlt',
  price: 'Betrag',
  statusLabel: 'Status',
  time: 'Datum',
};
