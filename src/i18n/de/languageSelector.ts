/**
 * Prompt and confirmation for choosing a language; chooseCountry too asks for the language.
 */
export default {
  chooseCountry: 'Wählen Sie Ihre Sprache',
  validate: 'Bestätigen',
};
