export default {
  modal: {
    paymentInProgress: 'Zahlung läuft',
    paymentInProgressText: 'Bitte Karte einstecken oder kontaktlos bezahlen',
    paymentInProgressOfflineTitle: 'Internetverbindung verloren',
    paymentInProgressOfflineText:
      'Bitte verbinden Sie sich mit dem Internet, um das Kartenterminal zu nutzen. Sie können auch die Verbindung Ihres Telefons teilen.',
    actions: {
      cancel: 'Abbrechen',
    },
  },
  readMethods: {
    magneticStripe: 'KARTE EINGESTECKT',
    contactless: 'KONTAKTLOS',
    default: 'BANKKARTE',
  },
};
