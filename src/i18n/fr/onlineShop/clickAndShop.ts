/**
 * French labels for delivery fees, refunded delivery fees and refunded online orders.
 */
export default {
  delivery_fees_receipt_label: 'Frais de livraison',
  orderRefund: 'Commande en ligne remboursée',
  regularized_delivery_fees_label: 'Frais de livraison remboursés',
};
