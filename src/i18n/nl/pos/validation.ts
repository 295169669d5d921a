export default {
  failed: 'De verkoop kon niet worden opgeslagen. Probeer het opnieuw.',
  notKept: 'Het geheugen van de tablet is vol: de verkoop is niet opgeslagen.',
  notRefunded: 'Het ingehouden bedrag kon niet worden geboekt: de klant kreeg niets terugbetaald.',
  visitIsCashed: 'Deze afspraak is al afgerekend.',
};
