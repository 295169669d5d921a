/**
 * Texts of the calendar, its toolbar and its working-hours header. Past weeks are announced as
 * unavailable without a connection. visitIsGone tells the user two things, that the appointment
 * was deleted meanwhile and that the changes were not saved.
 */
export default {
  noOfflineLoading: 'Ohne Verbindung können vergangene Wochen nicht angezeigt werden.',
  toggleWeekMode: 'Mehrere Kalender pro Tag',
  toolbar: {
    periodTypeDay: 'Tag',
    periodTypeWeek: 'Woche',
    today: 'Heute ${time}',
  },
  footer: { compare: 'Vergleichen mit' },
  header: {
    attendances: {
      howToEdit: 'Tippen Sie auf Arbeitszeiten, um sie zu ändern',
      printPlanning: 'Dienstplan drucken: im Brivane-Bereich am Computer',
      close: 'Schließen',
      dayOff: 'Frei',
    },
  },
  visitIsGone: 'Dieser Termin wurde inzwischen gelöscht. Ihre Änderungen wurden nicht gespeichert.',
  whichVisit: 'Termin: ${visit}',
};
