export default {
  delivery_fees_receipt_label: 'Frais de livraison',
  regularized_delivery_fees_label: 'Frais de livraison remboursés',
};
