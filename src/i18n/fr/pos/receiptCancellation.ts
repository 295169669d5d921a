/**
 * French texts for cancelling a receipt and refunding it. The card messages tell a refusal, which
 * suggests refunding another way, from a missing answer, which invites a retry and promises no
 * double refund. refundedNotCancelled covers the half-finished case: the card was refunded but the
 * receipt still stands and needs cancelling. The info texts explain what reduces the refund: used
 * package sessions are not paid back, and instalments still to come are cancelled.
 * curesAndDeadlinesInfo covers both at once.
 */
export default {
  refundedNotCancelled:
    "Un ticket a été remboursé sur la carte du client, mais il n'est pas annulé. Annulez-le : rien ne sera remboursé deux fois.",
  showRefunded: 'Voir le ticket',
  cardNeedsConnection: "Sans connexion, un paiement par carte ne peut pas être remboursé : le ticket n'est pas annulé.",
  cardRefused:
    "Le remboursement sur la carte a été refusé : le ticket n'est pas annulé. Retirez ce règlement pour rembourser autrement.",
  cardUnanswered:
    "Le service de paiement n'a pas répondu : le ticket n'est pas annulé. Réessayez, rien ne sera remboursé deux fois.",
  paidOnce: "Un autre ticket porte le même paiement par carte : le client n'a payé qu'une fois, rien n'est remboursé.",
  noOfflineRefund:
    'Sans connexion, les rendez-vous de ce ticket ne peuvent pas être chargés : il ne peut pas être annulé.',
  isInHand: "Ce ticket est en cours d'annulation sur une autre tablette. Réessayez dans deux minutes.",
  hasChanged: 'Le montant à rembourser a changé entre-temps. Vérifiez-le avant de rembourser.',
  failed: "Le ticket n'a pas pu être annulé. Veuillez réessayer.",
  notKept: "La mémoire de la tablette est pleine : le ticket n'a pas été annulé.",
  refund: 'Rembourser',
  regularize: 'Régulariser',
  cancelledReceiptAmount: 'Montant du ticket',
  amountAlreadyPaid: 'Déjà payé',
  cureAlreadyConsumedAmount: 'Séances de cure utilisées',
  curesAndDeadlinesInfo: 'Les séances utilisées et les échéances à venir sont déduites du remboursement.',
  deadlinesInfo: 'Seules les échéances déjà payées sont remboursées ; les suivantes sont annulées.',
  curesInfo: 'Les séances déjà utilisées ne sont pas remboursées.',
};
