/**
 * Texts for yearly visits by customer category and service, with separate messages for failed
 * loading and an empty period.
 */
export default {
  annualFrequency: 'Besuche pro Jahr',
  category: 'Kategorien',
  children: 'Kinder',
  errorLoading: 'Fehler: Die Daten konnten nicht geladen werden.',
  men: 'Herren',
  noData: 'Keine Daten für diesen Zeitraum',
  others: 'Andere',
  services: 'Leistungen',
  total: 'Gesamt',
  women: 'Damen',
};
