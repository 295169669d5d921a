export default {
  date: 'Datum/Zeit',
  endDate: 'Ende der Sitzung',
  notLoaded: 'Die Zahlen konnten nicht geladen werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.',
  other: 'Sonstige',
  period: 'Beginn der Sitzung',
  products: 'Produkte',
  services: 'Leistungen',
  vatExlTotal: 'Gesamt netto',
};
