/**
 * Words adding an e-mail address in French and the message for an invalid one.
 */
export default {
  addMail: 'Ajouter une adresse email',
  invalid: "Cette adresse e-mail n'est pas valide.",
};
