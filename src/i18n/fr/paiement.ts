export default {
  online_paymentLabel: 'Faire payer en ligne à la réservation',
  online_paymentLabelActivated: 'Payée en ligne à la réservation',
  statusLabel: 'Statut',
};
