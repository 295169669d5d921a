/**
 * Column headings of the absence report and the label for totals per reason.
 */
export default {
  header: {
    absenceReason: 'Grund',
    calendars: 'Mitarbeiter',
    dates: 'Zeitraum',
    months: 'Monat',
    numberOfDays: 'Anzahl der Tage',
  },
  totalByReason: 'Summe nach Grund',
};
