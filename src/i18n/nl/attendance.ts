/**
 * Dutch texts for setting an employee's working hours on a date. The prompt for repeating hours
 * offers one day, every such weekday or everything from a date. With `day` set to "maandag",
 * `updateFuture` reads "Elke maandag". The `gone` error covers hours that were changed in the
 * meantime.
 */
export default {
  attendanceType: {
    BUSINESS_OPENED_HOURS: 'Openingsuren van het salon (${hoursText})',
    CUSTOM: 'Eigen werktijden',
    DAY_OFF: 'Vrije dag',
  },
  closed: 'gesloten op deze dag',
  error: {
    gone: 'Deze werktijden bestaan niet meer: ze zijn intussen gewijzigd.',
  },
  label: {
    attendanceDate: 'Datum',
    attendanceTypeSelector: 'Aanwezigheid',
    calendar: 'Medewerker',
  },
  rruleUpdatePrompt: {
    text: 'Voor welke dagen gelden deze tijden?',
    updateFuture: 'Elke ${day}',
    updateFutureFromDate: 'Vanaf ${date}',
    updateInstance: 'Alleen deze dag',
  },
};
