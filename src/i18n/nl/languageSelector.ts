/**
 * Dutch texts for the language selector; `chooseCountry` asks for a language.
 */
export default {
  chooseCountry: 'Kies uw taal',
  validate: 'Bevestigen',
};
