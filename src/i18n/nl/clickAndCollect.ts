/**
 * Supplies the Dutch label for a refunded click-and-collect order.
 */
export default {
  orderRefund: 'Bestelling terugbetaald',
};
