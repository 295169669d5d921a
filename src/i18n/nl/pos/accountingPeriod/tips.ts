export default {
  calendar: 'Medewerker',
  calendarTotal: 'Totale fooien',
  notLoaded: 'De fooien konden niet worden geladen. Controleer de verbinding en probeer het opnieuw.',
  resources: 'Niet toegewezen',
  total: 'Totaal',
};
