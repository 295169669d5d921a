export default {
  delivery_fees_receipt_label: 'Versandkosten',
  regularized_delivery_fees_label: 'Erstattete Versandkosten',
};
