export default {
  refundedNotCancelled:
    'Een ticket werd terugbetaald op de kaart van de klant, maar is niet geannuleerd. Annuleer het: er wordt niets dubbel terugbetaald.',
  showRefunded: 'Ticket bekijken',
  cardNeedsConnection:
    'Zonder verbinding kan een kaartbetaling niet worden terugbetaald: het ticket wordt niet geannuleerd.',
  cardRefused:
    'De terugbetaling op de kaart is geweigerd: het ticket wordt niet geannuleerd. Verwijder deze betaling om op een andere manier terug te betalen.',
  cardUnanswered:
    'De betaaldienst heeft niet geantwoord: het ticket wordt niet geannuleerd. Probeer het opnieuw, er wordt niets dubbel terugbetaald.',
  paidOnce:
    'Een ander ticket vermeldt dezelfde kaartbetaling: de klant heeft maar één keer betaald, er wordt niets terugbetaald.',
  noOfflineRefund:
    'Zonder verbinding kunnen de afspraken van dit ticket niet worden geladen: het kan niet worden geannuleerd.',
  isInHand: 'Dit ticket wordt op dit moment op een andere tablet geannuleerd. Probeer het over twee minuten opnieuw.',
  hasChanged: 'Het terug te betalen bedrag is intussen veranderd. Controleer het voor u terugbetaalt.',
  failed: 'Het ticket kon niet worden geannuleerd. Probeer het opnieuw.',
  notKept: 'Het geheugen van de tablet is vol: het ticket is niet geannuleerd.',
  refund: 'Terugbetalen',
  regularize: 'Regulariseren',
  cancelledReceiptAmount: 'Bedrag van het ticket',
  amountAlreadyPaid: 'Al betaald',
  cureAlreadyConsumedAmount: 'Gebruikte beurten van het pakket',
  curesAndDeadlinesInfo: 'Gebruikte beurten en openstaande termijnen worden van de terugbetaling afgetrokken.',
  deadlinesInfo: 'Alleen betaalde termijnen worden terugbetaald; de overige vervallen.',
  curesInfo: 'Al gebruikte beurten worden niet terugbetaald.',
};
