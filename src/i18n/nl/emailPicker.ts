/**
 * Dutch texts for adding an email address and rejecting an invalid one.
 */
export default {
  addMail: 'E-mailadres toevoegen',
  invalid: 'Dit e-mailadres is ongeldig.',
};
