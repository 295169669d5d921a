/**
 * Dutch texts for charging late-cancellation or no-show fees. `${amount}` stands alone in each
 * sentence, so the supplied value must already include its currency.
 */
export default {
  amountOfAppointment: 'Deze afspraak kost ${amount}',
  amountOfFees: 'De annuleringskosten bedragen ${amount}',
  amountOfNoShow: 'De kosten bij niet opdagen bedragen ${amount}',
  paiement: {
    nosubmitHint: 'Geen kosten afschrijven',
    submitOnlinePayment: 'KOSTEN AFSCHRIJVEN',
  },
};
