export default {
  failed: 'De verkoop kon niet worden opgeslagen. Probeer het opnieuw.',
  notKept: 'Het geheugen van de tablet is vol: de verkoop is niet opgeslagen.',
};
