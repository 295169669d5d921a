export default {
  content: {
    details: 'Détails',
    modifyClockIn: 'Modifier pointage',
  },
  header: {
    break: 'Pause',
    calendars: 'Collaborateur',
    date: 'Date',
    difference: 'Différence',
    endTime: 'Heure de fin',
    estimation: 'Temps de travail',
    startTime: 'Heure de début',
    workingHours: 'Heures travaillées',
  },
};
