/**
 * French messages for a sale that cannot be recorded or that conflicts with another tablet. The
 * InHand keys mean another tablet is using the item now, so they advise retrying in two minutes;
 * the Spent keys mean it was used meanwhile and has to be taken out of the sale. The Unknown keys
 * mean no answer came, so the state is undetermined rather than refused. visitIsCashedTwice and
 * visitIsAlsoCharged describe an appointment paid for twice, where a receipt has to be cancelled.
 * With visitIsPaidByCard, going back and starting again brings the existing card payment into the
 * sale.
 */
export default {
  chargeIsUnknown: "Le service de paiement n'a pas répondu : on ne sait pas ce qui a déjà été payé en ligne.",
  oneCardForEachSale: "Cette vente contient déjà un rendez-vous réservé avec une carte. Encaissez l'autre séparément.",
  failed: "La vente n'a pas pu être enregistrée. Veuillez réessayer.",
  notKept: "La mémoire de la tablette est pleine : la vente n'a pas été enregistrée.",
  orderIsClosed: 'Cette commande a déjà été remise, ou annulée entre-temps.',
  orderIsInHand: 'Cette commande est en cours de traitement sur une autre tablette. Réessayez dans deux minutes.',
  orderIsUnknown: "Le serveur n'a pas répondu : on ne sait pas si cette commande attend encore. Veuillez réessayer.",
  packageIsInHand: "Cette cure est en cours d'utilisation sur une autre tablette. Réessayez dans deux minutes.",
  packageIsSpent:
    "La cure a été utilisée entre-temps et n'a plus assez de séances. Retirez-la et choisissez un autre règlement.",
  rewardIsSpent: "L'avantage fidélité a été utilisé entre-temps. Retirez-le de la vente.",
  soldElsewhere: 'Une autre tablette a fait le ticket de ce rendez-vous, avec ce paiement par carte.',
  visitIsAlsoCharged:
    'Un rendez-vous encaissé ici a aussi été débité en ligne, sur une autre tablette. Annulez ce ticket, puis encaissez le rendez-vous à nouveau : ce paiement y figurera.',
  visitIsCashed: 'Ce rendez-vous a déjà été encaissé.',
  visitIsCashedTwice:
    "Un rendez-vous a été encaissé deux fois, sur deux tablettes. L'un des deux tickets doit être annulé, et le client remboursé.",
  visitIsInHand: "Ce rendez-vous est en cours d'encaissement sur une autre tablette. Réessayez dans deux minutes.",
  visitIsPaidByCard:
    'Une carte a déjà payé ce rendez-vous sur une autre tablette. Revenez en arrière et encaissez-le à nouveau : ce paiement y figurera.',
  visitIsReplaced:
    "Ce rendez-vous a été modifié dans l'agenda entre-temps. Retirez-le de la vente, puis encaissez-le à nouveau.",
  voucherIsInHand: "Cette carte cadeau est en cours d'utilisation sur une autre tablette. Réessayez dans deux minutes.",
  voucherIsSpent:
    'La carte cadeau a été utilisée entre-temps et ne suffit plus. Retirez-la et choisissez un autre règlement.',
};
