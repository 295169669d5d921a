/**
 * French names for payment methods, plus amount labels. Card payments have two entries, and
 * stripeTPECreditCard is the one marked as terminal.
 */
export default {
  cash: 'Espèces',
  cheque: 'Chèque',
  creditCard: 'Carte bancaire',
  cure: 'Cure',
  deferredPayment: 'Paiement différé',
  giftVoucher: 'Carte cadeau',
  online: 'Paiement en ligne',
  other: 'Autre',
  stripeTPECreditCard: 'Carte bancaire (TPE)',
  otherAmount: 'Autre montant',
  tipAmount: 'Montant',
  otherPaymentMethods: 'Autre moyen de paiement',
};
