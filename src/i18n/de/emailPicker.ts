/**
 * Action and error text for entering email addresses.
 */
export default {
  addMail: 'E-Mail-Adresse hinzufügen',
  invalid: 'Diese E-Mail-Adresse ist ungültig.',
};
