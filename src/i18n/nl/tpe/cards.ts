export default {
  modal: {
    paymentInProgress: 'Betaling bezig',
    paymentInProgressText: 'Steek een kaart in of betaal contactloos',
    paymentInProgressOfflineTitle: 'Internetverbinding verbroken',
    paymentInProgressOfflineText:
      'Maak verbinding met het internet om de betaalterminal te gebruiken. U kunt ook de verbinding van uw telefoon delen.',
    actions: {
      cancel: 'Annuleren',
    },
  },
  readMethods: {
    magneticStripe: 'KAART INGESTOKEN',
    contactless: 'CONTACTLOOS',
    default: 'BANKKAART',
  },
};
