/**
 * French sentences for appointment, cancellation and no-show amounts; ${amount} sits in plain
 * quotes, so it stays literal until something substitutes it.
 */
export default {
  amountOfAppointment: 'Le montant de ce rendez-vous est de ${amount}',
  amountOfFees: "Les frais d'annulation sont de ${amount}",
  amountOfNoShow: 'Les frais de non venu sont de ${amount}',
  paiement: {
    nosubmitHint: 'Ne pas prélever les frais',
    submitOnlinePayment: 'PRÉLEVER LES FRAIS',
  },
};
