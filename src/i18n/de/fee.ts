/**
 * Texts for charging a cancellation or no-show fee; nosubmitHint words the choice to charge
 * nothing.
 */
export default {
  amountOfAppointment: 'Dieser Termin kostet ${amount}',
  amountOfFees: 'Die Stornogebühr beträgt ${amount}',
  amountOfNoShow: 'Die Gebühr bei Nichterscheinen beträgt ${amount}',
  paiement: {
    nosubmitHint: 'Keine Gebühr abbuchen',
    submitOnlinePayment: 'GEBÜHR ABBUCHEN',
  },
};
