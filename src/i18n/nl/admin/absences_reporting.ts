/**
 * Labels the columns and per-reason total of an absence report in Dutch.
 */
export default {
  header: {
    absenceReason: 'Reden',
    calendars: 'Medewerker',
    dates: 'Datums',
    months: 'Maand',
    numberOfDays: 'Aantal dagen',
  },
  totalByReason: 'Totaal per reden',
};
