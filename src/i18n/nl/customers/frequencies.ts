export default {
  errorLoading: 'De gegevens konden niet worden geladen. Controleer de verbinding en probeer het opnieuw.',
};
