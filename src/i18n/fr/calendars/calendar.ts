/**
 * Labels opening and closing the working hours; calendars.ts has the same keys under
 * calendar.buttons, with a shorter closing label.
 */
export default {
  buttons: { openAttendances: 'Horaires de présence', closeAttendances: 'Fermer les horaires' },
};
