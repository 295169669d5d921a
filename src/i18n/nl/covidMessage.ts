/**
 * Dutch texts for a salon's own message to customers booking online. The counter has separate
 * forms by number: 12 left gives "Nog 12 tekens", 1 gives "Nog 1 teken", and zero says the text
 * can't be longer.
 */
export default {
  errors: {
    MISSING_MESSAGE_ERROR: 'Vul een bericht in of schakel het uit',
  },
  info2:
    'U kunt een eigen bericht tonen aan klanten die online boeken. Het verschijnt zodra de klant het uur van de afspraak gekozen heeft.',
  isActive2: 'Het bericht staat op mijn Brivane-pagina',
  isActiveStatus: 'ZICHTBAARHEID',
  message2: 'BERICHT',
  remainingChars_one: 'Nog 1 teken',
  remainingChars_other: 'Nog ${remaining} tekens',
  remainingChars_zero: 'Langer mag de tekst niet zijn',
};
