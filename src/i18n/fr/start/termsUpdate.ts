/**
 * Reports in French whether the user's agreement was recorded or could not be.
 */
export default {
  error: "Votre accord n'a pas pu être enregistré",
  success: 'Votre accord est enregistré',
};
