export default {
  annualFrequency: 'Besuche pro Jahr',
  customer: 'Kunde',
  globalExpense: 'Ausgaben insgesamt',
  overallExpenditure: 'Gesamtausgaben',
  productsExpenditure: 'Ausgaben für Produkte',
  servicesExpenditure: 'Ausgaben für Leistungen',
  percentageRevenue: '% des Umsatzes',
  includingPassingCustomers: 'Davon Laufkundschaft:',
};
