/**
 * Dutch texts for opening a payment account and proving that the business exists. The registration
 * extract may be at most three months old. Failing to open the page and failing to link the
 * account have separate messages.
 */
export default {
  connect_stripe: 'Mijn betaalrekening aanmaken',
  kbis: 'Houd een uittreksel van hoogstens drie maanden oud klaar (Kruispuntbank van Ondernemingen of gelijkwaardig).',
  notConnected:
    'Uw betaalrekening kon niet gekoppeld worden. Probeer het opnieuw via de instellingen van online betalen.',
  notOpened: 'De pagina kon niet geopend worden. Controleer de verbinding en probeer het opnieuw.',
  register: 'Inschrijving van de onderneming',
  validate: 'Om na te gaan dat uw onderneming bestaat',
};
