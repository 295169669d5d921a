/**
 * Words the card payment window in French and names how the card was read. default gives a neutral
 * card label for a read method without its own entry. The offline text suggests sharing a phone's
 * connection, because the Stripe terminal needs internet.
 */
export default {
  modal: {
    paymentInProgress: 'Paiement en cours',
    paymentInProgressText: 'Veuillez insérer une carte ou payer sans contact',
    paymentInProgressOfflineTitle: 'Connexion internet perdue',
    paymentInProgressOfflineText:
      'Veuillez vous connecter à internet pour utiliser le TPE Stripe. N’hésitez pas à faire un partage de connexion avec votre téléphone.',
    actions: {
      cancel: 'Annuler',
    },
  },
  readMethods: {
    magneticStripe: 'CARTE INSÉRÉE',
    contactless: 'SANS CONTACT',
    default: 'CARTE BANCAIRE',
  },
};
