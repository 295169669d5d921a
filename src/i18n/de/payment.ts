export default {
  connect_stripe: 'Zahlungskonto anlegen',
  kbis: 'Halten Sie einen Registerauszug bereit, der höchstens drei Monate alt ist (Handelsregister, Handwerksrolle oder Gewerbeanmeldung).',
  notConnected:
    'Ihr Zahlungskonto konnte nicht verbunden werden. Versuchen Sie es in den Einstellungen der Onlinezahlung noch einmal.',
  notOpened: 'Die Seite konnte nicht geöffnet werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.',
  register: 'Eintragung des Unternehmens',
  validate: 'Damit wird geprüft, dass es Ihr Unternehmen gibt',
};
