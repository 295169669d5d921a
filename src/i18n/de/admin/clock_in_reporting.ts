/**
 * Column headings and actions of the clock-in report, where estimation is the planned time and
 * workingHours the actual time.
 */
export default {
  content: {
    details: 'Details',
    modifyClockIn: 'Stempelzeiten ändern',
  },
  header: {
    break: 'Pause',
    calendars: 'Mitarbeiter',
    date: 'Datum',
    difference: 'Differenz',
    endTime: 'Ende',
    estimation: 'Soll-Zeit',
    startTime: 'Beginn',
    workingHours: 'Ist-Zeit',
  },
};
