export default {
  paid: 'Bezahlt',
  payment: 'Bezahlt',
  charge: 'Bezahlt',
  refund: 'Erstattet',
  payment_refund: 'Erstattet',
  repaid: 'Erstattet',
  adjustment: 'Gebühr erstattet',
  in_transit: 'Unterwegs',
  pending: 'Ausstehend',
  canceled: 'Storniert',
  failed: 'Fehlgeschlagen',
};
