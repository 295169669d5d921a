/**
 * Words the French form for a collaborator's working hours on a day and the question of how far a
 * change reaches. The updateFuture text adds the plural s itself, so day must be a singular name:
 * "lundi" gives "Tous les lundis". The gone error covers hours that were changed elsewhere while
 * the user was editing them.
 */
export default {
  attendanceType: {
    BUSINESS_OPENED_HOURS: "Horaires de l'établissement (${hoursText})",
    CUSTOM: 'Horaires personnalisés',
    DAY_OFF: 'Jour de repos',
  },
  closed: 'fermé ce jour',
  error: {
    gone: "Ces horaires n'existent plus : ils ont été modifiés entre-temps.",
  },
  label: {
    attendanceDate: 'Date',
    attendanceTypeSelector: 'Présence',
    calendar: 'Collaborateur',
  },
  rruleUpdatePrompt: {
    text: 'Pour quels jours ces horaires sont-ils valables ?',
    updateFuture: 'Tous les ${day}s',
    updateFutureFromDate: 'À partir du ${date}',
    updateInstance: 'Ce jour uniquement',
  },
};
