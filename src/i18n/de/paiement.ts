export default {
  online_paymentLabel: 'Bei der Buchung online bezahlen lassen',
  online_paymentLabelActivated: 'Wird bei der Buchung online bezahlt',
  statusLabel: 'Status',
};
