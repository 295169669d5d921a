export default {
  header: {
    absenceReason: 'Grund',
    calendars: 'Mitarbeiter',
    dates: 'Daten',
    months: 'Monat',
    numberOfDays: 'Anzahl der Tage',
  },
  totalByReason: 'Summe nach Grund',
};
