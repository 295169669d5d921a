/**
 * Tells that a year of transactions is not displayed and has to be exported to arrive by email.
 */
export default {
  over1Month:
    'Die Transaktionen eines Jahres werden hier nicht angezeigt. Exportieren Sie sie, um sie per E-Mail zu erhalten.',
};
