/**
 * French prompt and button for choosing a language, although the key says chooseCountry.
 */
export default {
  chooseCountry: 'Choisissez votre langue',
  validate: 'Valider',
};
