export default {
  error: 'De details konden niet geladen worden. Probeer het opnieuw, of ontvang ze per e-mail met de export.',
};
