/**
 * Texts for online orders: shipping costs, their refund and the refund of an order.
 */
export default {
  delivery_fees_receipt_label: 'Versandkosten',
  orderRefund: 'Online-Bestellung erstattet',
  regularized_delivery_fees_label: 'Erstattete Versandkosten',
};
