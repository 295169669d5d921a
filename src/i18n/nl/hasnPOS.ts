/**
 * Dutch checkout and refund texts, with separate wording while a request is running. `${last4}`
 * follows an asterisk, so 1234 shows as "kaart *1234".
 */
export default {
  refundTitle: 'Terugbetaling van ${amount}',
  submitOnlinePayment: '${amount} online afschrijven van kaart *${last4}',
  submittingOnlinePayment: 'Bezig met afschrijven…',
  submitRefund: 'Terugbetalen',
  submittingRefund: 'Bezig met terugbetalen…',
  encaisser: 'Afrekenen',
  refundAmount: 'Terugbetalen',
  rembourser: 'Terugbetalen',
  total: 'Totaal',
};
