export default {
  cash: 'Contant',
  cheque: 'Cheque',
  creditCard: 'Bankkaart',
  cure: 'Pakket',
  deferredPayment: 'Gespreide betaling',
  giftVoucher: 'Cadeaubon',
  online: 'Online betaling',
  other: 'Andere',
  stripeTPECreditCard: 'Bankkaart (terminal)',
  otherAmount: 'Ander bedrag',
  tipAmount: 'Bedrag',
  otherPaymentMethods: 'Andere betaalwijze',
};
