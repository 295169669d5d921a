/**
 * Texts for analysing customers over a period. The new-customer and distribution figures leave out
 * walk-in customers, as their labels say. turnRate covers the return after the first, second and
 * third visit separately. frequenciesNames runs from the shortest interval to the longest, and the
 * text decides the meaning: byDays reads "every 2 weeks", byMonths "every month".
 */
export default {
  customers: 'Kunden in der Kundenliste:',
  activeCustomers: 'Aktive Kunden im Zeitraum:',
  benefits: 'Besuche mit Dienstleistung im Zeitraum:',
  turnover: 'Umsatz Dienstleistungen:',
  sales: {
    turnover: 'Umsatz Verkauf:',
    visits: 'Besuche mit Einkauf:',
  },
  newCustomers: 'Neue Kunden (ohne Laufkundschaft)',
  newCustomersPercentage: '% neue Kunden:',
  turnRate: {
    firstVisit: 'Rückkehr nach dem 1. Besuch',
    secondVisit: 'Rückkehr nach dem 2. Besuch',
    thirdVisit: 'Rückkehr nach dem 3. Besuch',
  },
  lostCustomers: '% verlorene Kunden',
  distribution: 'Verteilung der Kunden nach Besuchshäufigkeit im Zeitraum (ohne Laufkundschaft)',
  attendance: 'Häufigkeit',
  visits: 'Besuche',
  frequenciesNames: {
    byDays: 'Alle 2 Wochen',
    byMonths: 'Jeden Monat',
    everyTwoMonths: 'Alle 2 Monate',
    everyThreeMonths: 'Alle 3 Monate',
    everySixMonths: 'Alle 6 Monate',
    onceAYear: 'Einmal im Jahr',
  },
};
