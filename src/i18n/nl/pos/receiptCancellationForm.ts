export default {
  title: {
    refund: '${price} terugbetalen',
    regularize: '${price} regulariseren',
  },
  motives: {
    prompt: 'Waarom annuleert u dit ticket?',
    paymentMethod: 'Verkeerde betaalwijze',
    return: 'Artikelen teruggebracht',
    error: 'Fout bij het afrekenen',
    cancellation: 'Bestelling geannuleerd',
    other: 'Andere reden:',
  },
  amountError: 'De terugbetaling is hoger dan het betaalde bedrag.',
  amountErrorOnline: 'De online terugbetaling is hoger dan het online betaalde bedrag.',
  giftVoucherAmount: 'Betaald met een cadeaubon: ${price}',
  accountedFor: 'Toegewezen: ${amount}',
  remaining: 'Nog toe te wijzen: ${amount}',
  stockWarning: 'Deze producten gaan terug naar de voorraad:',
  paiementMethodError: 'Dit ticket kan niet worden verwijderd, wegens de betaalwijze of wat er verkocht is.',
  submitAndEdit: 'Terugbetalen en wijzigen',
  submitAndDelete: 'Terugbetalen en verwijderen',
};
