/**
 * Names absence reasons and day lengths in French. leaves is leave in general, while payedLeave
 * and unpayedLeave separate paid from unpaid; these keys must be looked up exactly as spelled.
 */
export default {
  absence: {
    familyEvent: 'Événement familial',
    health: 'Santé',
    leaves: 'Congés',
    noPeriodWork: 'Période non travaillée',
    noWork: 'Non travaillé',
    others: 'Autres',
    parentalLeave: 'Congé parental',
    payedLeave: 'Congés payés',
    school: 'École',
    sickLeave: 'Arrêt maladie',
    training: 'Formation',
    unjustified: 'Absence injustifiée',
    unpayedLeave: 'Congé sans solde',
    workAccident: 'Accident du travail',
  },
  duration: {
    allDay: 'Journée entière',
    halfDay: 'Demi-journée',
  },
};
