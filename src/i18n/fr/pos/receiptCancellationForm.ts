/**
 * French texts for the receipt cancellation form: reason, split of the refund and submit buttons.
 * accountedFor and remaining add up to the refund: with 80 € to refund and 50 € allotted, 30 €
 * remain. amountErrorOnline has its own limit, the part paid online rather than the whole payment.
 */
export default {
  title: {
    refund: 'Rembourser ${price}',
    regularize: 'Régulariser ${price}',
  },
  motives: {
    prompt: 'Pourquoi annulez-vous ce ticket ?',
    paymentMethod: 'Erreur de moyen de paiement',
    return: "Retour d'articles",
    error: "Erreur d'encaissement",
    cancellation: 'Commande annulée',
    other: 'Autre :',
  },
  amountError: 'Le remboursement dépasse le montant payé.',
  amountErrorOnline: 'Le remboursement en ligne dépasse le montant payé en ligne.',
  giftVoucherAmount: 'Payé avec une carte cadeau : ${price}',
  accountedFor: 'Réparti : ${amount}',
  remaining: 'Reste à répartir : ${amount}',
  stockWarning: 'Ces produits reviennent en stock :',
  paiementMethodError:
    'Ce ticket ne peut pas être supprimé, à cause de ses moyens de paiement ou de ce qui a été vendu.',
  submitAndEdit: 'Rembourser et modifier',
  submitAndDelete: 'Rembourser et supprimer',
};
