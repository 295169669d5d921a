/**
 * Dutch labels for an online payment's details. `time` heads the date column, while `date` is the
 * pattern combining day and hour.
 */
export default {
  customerName: 'Klant',
  date: '${date} om ${hour}',
  last4: 'Kaart',
  online_paymentLabel: 'Online laten betalen bij het boeken',
  online_paymentLabelActivated: 'Wordt online betaald bij het boeken',
  price: 'Bedrag',
  statusLabel: 'Status',
  time: 'Datum',
};
