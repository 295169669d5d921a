export default {
  noOfflineRefund:
    'Zonder verbinding kunnen de afspraken van deze bon niet worden geladen: hij kan niet worden geannuleerd.',
  failed: 'Het ticket kon niet worden geannuleerd. Probeer het opnieuw.',
  notKept: 'Het geheugen van de tablet is vol: het ticket is niet geannuleerd.',
  refund: 'Terugbetalen',
  regularize: 'Regulariseren',
  cancelledReceiptAmount: 'Bedrag van het ticket',
  amountAlreadyPaid: 'Al betaald',
  cureAlreadyConsumedAmount: 'Gebruikte behandelingen van de kuur',
  curesAndDeadlinesInfo: 'Gebruikte behandelingen en openstaande termijnen worden van de terugbetaling afgetrokken.',
  deadlinesInfo: 'Alleen betaalde termijnen worden terugbetaald; de overige vervallen.',
  curesInfo: 'Al gebruikte behandelingen worden niet terugbetaald.',
};
