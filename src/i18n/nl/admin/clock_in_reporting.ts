/**
 * Labels a Dutch clock-in report that sets worked hours beside planned hours and shows the
 * difference.
 */
export default {
  content: {
    details: 'Details',
    modifyClockIn: 'Registraties wijzigen',
  },
  header: {
    break: 'Pauze',
    calendars: 'Medewerker',
    date: 'Datum',
    difference: 'Verschil',
    endTime: 'Einduur',
    estimation: 'Geplande uren',
    startTime: 'Beginuur',
    workingHours: 'Gewerkte uren',
  },
};
