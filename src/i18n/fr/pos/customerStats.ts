/**
 * French labels for customer spending figures. includingPassingCustomers ends with a colon and a
 * space, so a value can follow directly.
 */
export default {
  annualFrequency: 'Fréquence annuelle',
  customer: 'Client',
  globalExpense: 'Dépenses globales',
  overallExpenditure: 'Dépenses totales',
  productsExpenditure: 'Dépenses en produits',
  servicesExpenditure: 'Dépenses en prestations',
  percentageRevenue: '% de CA global',
  includingPassingCustomers: 'Dont clients de passage: ',
};
