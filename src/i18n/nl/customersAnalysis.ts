/**
 * Dutch labels for a customer analysis over a chosen period: activity, revenue, new and lost
 * customers, return rates and visit frequency. New-customer counts and the distribution state that
 * walk-ins are excluded, so the figures shown beside them must exclude walk-ins too. In the
 * frequency names, `byDays` means every two weeks and `byMonths` means every month.
 */
export default {
  customers: 'Aantal klanten in het bestand:',
  activeCustomers: 'Actieve klanten in de periode:',
  benefits: 'Bezoeken met dienst in de periode:',
  turnover: 'Omzet diensten:',
  sales: {
    turnover: 'Omzet verkoop:',
    visits: 'Bezoeken met verkoop:',
  },
  newCustomers: 'Nieuwe klanten (zonder passanten)',
  newCustomersPercentage: '% nieuwe klanten:',
  turnRate: {
    firstVisit: 'Terug na 1e bezoek',
    secondVisit: 'Terug na 2e bezoek',
    thirdVisit: 'Terug na 3e bezoek',
  },
  lostCustomers: '% verloren klanten',
  distribution: 'Verdeling van de klanten naar frequentie in de periode (zonder passanten)',
  attendance: 'Frequentie',
  visits: 'Bezoeken',
  frequenciesNames: {
    byDays: 'Om de 2 weken',
    byMonths: 'Elke maand',
    everyTwoMonths: 'Om de 2 maanden',
    everyThreeMonths: 'Om de 3 maanden',
    everySixMonths: 'Om de 6 maanden',
    onceAYear: '1 keer per jaar',
  },
};
