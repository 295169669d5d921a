/**
 * Maps payment status codes to French labels; several codes share one, as paid, payment and charge
 * do.
 */
export default {
  paid: 'Payé',
  payment: 'Payé',
  charge: 'Payé',
  refund: 'Remboursé',
  payment_refund: 'Remboursé',
  repaid: 'Remboursé',
  adjustment: 'Frais retournés',
  in_transit: 'En cours de virement',
  pending: 'En attente',
  canceled: 'Annulé',
  failed: 'Échoué',
};
