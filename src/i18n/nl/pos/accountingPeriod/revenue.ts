export default {
  date: 'Datum',
  endDate: 'Einde van sessie',
  notLoaded: 'De cijfers konden niet worden geladen. Controleer de verbinding en probeer het opnieuw.',
  other: 'Andere',
  period: 'Begin van sessie',
  products: 'Producten',
  services: 'Diensten',
  vatExlTotal: 'Totaal excl. btw',
};
