export default {
  cash: 'Bar',
  cheque: 'Scheck',
  creditCard: 'Karte',
  cure: 'Paket',
  deferredPayment: 'Ratenzahlung',
  giftVoucher: 'Gutschein',
  online: 'Online-Zahlung',
  other: 'Sonstige',
  stripeTPECreditCard: 'Karte (Terminal)',
  otherAmount: 'Anderer Betrag',
  tipAmount: 'Betrag',
  otherPaymentMethods: 'Andere Zahlungsart',
};
