/**
 * Texts for collecting and refunding payments. The submitting forms describe a request still
 * running, and ${last4} tells the user which card is charged.
 */
export default {
  refundTitle: 'Erstattung von ${amount}',
  submitOnlinePayment: '${amount} online von der Karte *${last4} abbuchen',
  submittingOnlinePayment: 'Wird abgebucht…',
  submitRefund: 'Erstatten',
  submittingRefund: 'Wird erstattet…',
  encaisser: 'Kassieren',
  refundAmount: 'Erstatten',
  rembourser: 'Erstatten',
  total: 'Gesamt',
};
