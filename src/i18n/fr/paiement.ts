/**
 * French labels for a payment's details; date joins a day and an hour, as in '3 mai à 14:30'.
 */
export default {
  customerName: 'Client',
  date: '${date} à ${hour}',
  last4: 'Carte',
  online_paymentLabel: 'Faire payer en ligne à la réservation',
  online_paymentLabelActivated: 'Payée en ligne à la réservation',
  price: 'Montant',
  statusLabel: 'Statut',
  time: 'Date',
};
