/**
 * Words the terminal settings in French: which terminals are used, whether the merchant ticket
 * prints, and whether tips are offered. The merchant ticket is described as independent of how the
 * client's receipt is delivered, even when there is none. Turning tips on only makes them
 * available, since the user still offers them case by case, and tipsTiming warns that a change
 * takes a few minutes.
 */
export default {
  pageTitle: 'Réglages du terminal de paiement',
  actions: {
    save: 'Enregistrer',
    myTransfers: 'Mes virements',
    myPaymentAccount: 'Mon compte de paiement',
  },
  choiceTitle: 'Vos terminaux de paiement',
  choiceText: 'Avec quels terminaux encaissez-vous les cartes bancaires ?',
  checkbox: {
    stripeReader: 'TPE Stripe',
    otherReader: 'TPE Autre',
    stripeAndOtherReader: 'TPE Stripe + Autre',
    yes: 'Oui',
    no: 'Non',
  },
  merchantReceiptTitle: 'Ticket commerçant',
  merchantReceiptSubTitle: 'Souhaitez-vous imprimer le ticket TPE commerçant ?',
  merchantReceiptText:
    'Le ticket TPE commerçant sera imprimé quel que soit le mode de transmission du ticket de caisse client (Sans ticket, Papier, SMS, Email).',
  tipsTitle: 'Pourboires',
  tipsSubTitle: 'Souhaitez-vous proposer un pourboire sur le terminal ?',
  tipsTiming: 'Tout changement prendra quelques minutes à être effectif.',
  tipsText: 'Même activé, vous pourrez proposer le pourboire au cas par cas.',
};
