export default {
  failed: 'De verkoop kon niet worden opgeslagen. Probeer het opnieuw.',
  notKept: 'Het geheugen van de tablet is vol: de verkoop is niet opgeslagen.',
  notRefunded: 'Het ingehouden bedrag kon niet worden geboekt: de klant kreeg niets terugbetaald.',
  packageIsSpent: 'Het pakket werd intussen gebruikt en volstaat niet meer. Verwijder het en kies een andere betaling.',
  visitIsCashed: 'Deze afspraak is al afgerekend.',
  voucherIsSpent:
    'De cadeaubon werd intussen gebruikt en volstaat niet meer. Verwijder hem en kies een andere betaling.',
};
