/**
 * Dutch receipt labels for delivery fees, refunded delivery fees and refunded online orders.
 */
export default {
  delivery_fees_receipt_label: 'Verzendkosten',
  orderRefund: 'Online bestelling terugbetaald',
  regularized_delivery_fees_label: 'Terugbetaalde verzendkosten',
};
