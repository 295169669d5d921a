export default {
  title: {
    refund: '${price} erstatten',
    regularize: '${price} nachkassieren',
  },
  motives: {
    prompt: 'Warum stornieren Sie diesen Beleg?',
    paymentMethod: 'Falsche Zahlungsart',
    return: 'Rückgabe von Artikeln',
    error: 'Falsch kassiert',
    cancellation: 'Bestellung storniert',
    other: 'Anderer Grund:',
  },
  amountError: 'Die Erstattung übersteigt den bezahlten Betrag.',
  amountErrorOnline: 'Die Onlineerstattung übersteigt den online bezahlten Betrag.',
  giftVoucherAmount: 'Mit Gutschein bezahlt: ${price}',
  accountedFor: 'Zugeordnet: ${amount}',
  remaining: 'Noch zuzuordnen: ${amount}',
  stockWarning: 'Diese Produkte kommen zurück in den Bestand:',
  paiementMethodError:
    'Dieser Beleg kann wegen seiner Zahlungsarten oder der verkauften Artikel nicht gelöscht werden.',
  submitAndEdit: 'Erstatten und ändern',
  submitAndDelete: 'Erstatten und löschen',
};
