/**
 * Heads the columns of the French absence report and labels its total for each reason.
 */
export default {
  header: {
    absenceReason: 'Raison',
    calendars: 'Collaborateur',
    dates: 'Dates',
    months: 'Mois',
    numberOfDays: 'Nombre de jours',
  },
  totalByReason: 'Total par raison',
};
