/**
 * Dutch labels for visit frequency by customer group and service category, with separate texts for
 * an empty period and a failed load.
 */
export default {
  annualFrequency: 'Bezoeken per jaar',
  category: 'Categorieën',
  children: 'Kinderen',
  errorLoading: 'Fout. De gegevens konden niet worden geladen.',
  men: 'Heren',
  noData: 'Geen gegevens voor deze periode',
  others: 'Overige',
  services: 'Diensten',
  total: 'Totaal',
  women: 'Dames',
};
