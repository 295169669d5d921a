/**
 * Repeats the two attendance button texts of calendars.ts; keep them alike.
 */
export default {
  buttons: { openAttendances: 'Arbeitszeiten', closeAttendances: 'Arbeitszeiten schließen' },
};
