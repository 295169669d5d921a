/**
 * Reports the course of a card payment in French, with tips, interruption and refund. The group
 * approuved covers refused, offline and failed payments as well as accepted ones. Its error text
 * states that nothing was debited, so it suits only failures where no money was taken. Under
 * refund, alreadyRefund is itself a string while success is an object with a title, so they are
 * read differently. pendingPayment covers a card payment collected without a validated sale, and
 * offers to create the missing ticket.
 */
export default {
  refundMessage: 'Le client est remboursé sur sa carte.',
  lostConnection: 'Connexion internet perdue : le terminal ne peut pas encaisser.',
  toaster: {
    tips: {
      success: {
        title: 'Merci au client pour son pourboire !',
      },
    },
    tipsWithName: {
      success: {
        title: '${customerName} a laissé un pourboire !',
      },
    },
    approuved: {
      success: {
        title: 'Paiement accepté',
      },
      declined: {
        title: 'Paiement refusé',
        description: 'La carte a été refusée. Réessayez ou choisissez un autre règlement.',
      },
      noInternet: {
        title: 'Pas de connexion internet',
        description: 'Partagez par exemple la connexion de votre téléphone, puis réessayez.',
      },
      error: {
        title: 'Le paiement n’a pas abouti',
        description: 'Rien n’a été débité. Veuillez réessayer.',
      },
    },
    abort: {
      success: {
        title: 'Le paiement a été interrompu',
      },
      error: {
        title: 'Le paiement n’a pas pu être interrompu',
        description: 'Réessayez dans un instant.',
      },
    },
    refund: {
      success: {
        title: 'Remboursement effectué avec succès',
      },
      alreadyRefund: 'Le client a déjà été remboursé',
    },
  },
  checking: 'Vérification du paiement…',
  modal: {
    pendingPayment: {
      title: 'Un paiement n’a pas de ticket',
      description: 'Un paiement de ${amount} a été encaissé par carte, mais la vente n’a pas été validée.',
      submit: 'Créer le ticket',
    },
  },
};
