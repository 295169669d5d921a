/**
 * French texts for refunding a paid appointment that was deleted or missed. Card titles show
 * ${last4}, while the exoticPaymentMethods titles name the method instead. The two refund buttons
 * differ in whether the salon keeps its fee: on 50 € with a 20 € fee, keeping it means refunding
 * 30 €. receiptIsMade sets an order: refund the rest first, then cancel the fee receipt to return
 * the fee too.
 */
export default {
  allIsBack: 'Le client a été entièrement remboursé.',
  keepAll: 'Ne rien rembourser (vous conservez ${amount})',
  receiptIsMade:
    "Le ticket de ces frais est déjà fait. Remboursez d'abord le reste. Pour rendre aussi les frais, annulez ensuite ce ticket.",
  cancellation: {
    refundTitle: {
      exoticPaymentMethods: 'Rembourser le rendez-vous supprimé (${paymentMethod})',
    },
  },
  noShow: {
    refundTitle: {
      exoticPaymentMethods: 'Rembourser le rendez-vous non honoré (${paymentMethod})',
    },
  },
  lateCancellationRefund: {
    title: 'Rembourser le rendez-vous supprimé sur la carte ****${last4}',
    text2: "Les frais d'annulation sont de ${feesAmount}.",
  },
  noShowRefund: {
    title: 'Rembourser le rendez-vous non honoré sur la carte ****${last4}',
    text1: 'Pour ce rendez-vous, le client a été prélevé de ${amount}.',
    text2: 'En cas de non venu, vous pouvez appliquer des frais de non venu de ${feesAmount}.',
    refundButtonKeepFees: 'Rembourser ${refundPrice} (vous conservez les frais)',
    refundButtonLeaveFees: 'Rembourser ${refundPrice} (vous ne conservez pas les frais)',
  },
};
