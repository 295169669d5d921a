/**
 * Heads the French clock-in report and labels its detail and edit actions. Planned hours
 * (estimation), worked hours and their gap (difference) are three separate columns.
 */
export default {
  content: {
    details: 'Détails',
    modifyClockIn: 'Modifier pointage',
  },
  header: {
    break: 'Pause',
    calendars: 'Collaborateur',
    date: 'Date',
    difference: 'Écart',
    endTime: 'Heure de fin',
    estimation: 'Heures prévues',
    startTime: 'Heure de début',
    workingHours: 'Heures travaillées',
  },
};
