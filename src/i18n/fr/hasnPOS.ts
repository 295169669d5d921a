/**
 * French texts for charging and refunding, with separate wordings before and during the request.
 * ${last4} follows an asterisk, so 4242 reads *4242.
 */
export default {
  refundTitle: 'Remboursement de ${amount}',
  submitOnlinePayment: 'Encaisser paiement en ligne de ${amount} sur la carte *${last4}',
  submittingOnlinePayment: 'Prélèvement en cours…',
  submitRefund: 'Rembourser',
  submittingRefund: 'Remboursement en cours…',
  encaisser: 'Encaisser',
  refundAmount: 'Rembourser',
  rembourser: 'Rembourser',
  total: 'Total',
};
