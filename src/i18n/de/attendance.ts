/**
 * Texts for a staff member's working hours on a date. The update prompt offers three reaches for a
 * change: that day alone, each such weekday, or from ${date} onwards. "Jeden" fits whichever
 * weekday fills ${day}, as the German names are all masculine.
 */
export default {
  attendanceType: {
    BUSINESS_OPENED_HOURS: 'Öffnungszeiten des Salons (${hoursText})',
    CUSTOM: 'Eigene Arbeitszeiten',
    DAY_OFF: 'Freier Tag',
  },
  closed: 'an diesem Tag geschlossen',
  error: {
    gone: 'Diese Arbeitszeiten gibt es nicht mehr: Sie wurden inzwischen geändert.',
  },
  label: {
    attendanceDate: 'Datum',
    attendanceTypeSelector: 'Anwesenheit',
    calendar: 'Mitarbeiter',
  },
  rruleUpdatePrompt: {
    text: 'Für welche Tage gelten diese Zeiten?',
    updateFuture: 'Jeden ${day}',
    updateFutureFromDate: 'Ab ${date}',
    updateInstance: 'Nur an diesem Tag',
  },
};
