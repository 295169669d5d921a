export default {
  delivery_fees_receipt_label: 'Verzendkosten',
  regularized_delivery_fees_label: 'Terugbetaalde verzendkosten',
};
