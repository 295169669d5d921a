export default {
  annualFrequency: 'Bezoeken per jaar',
  customer: 'Klant',
  globalExpense: 'Totale bestedingen',
  overallExpenditure: 'Totaal besteed',
  productsExpenditure: 'Besteed aan producten',
  servicesExpenditure: 'Besteed aan diensten',
  percentageRevenue: '% van de omzet',
  includingPassingCustomers: 'Waarvan passanten:',
};
