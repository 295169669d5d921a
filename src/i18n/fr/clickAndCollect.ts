/**
 * States in French that an order was refunded; the participle is feminine to agree with
 * "commande".
 */
export default {
  orderRefund: 'Commande remboursée',
};
