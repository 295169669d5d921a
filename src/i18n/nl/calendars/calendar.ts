/**
 * Dutch button labels for opening and closing an employee's working hours.
 */
export default {
  buttons: { openAttendances: 'Werktijden', closeAttendances: 'Werktijden sluiten' },
};
