/**
 * Names the reasons for an absence and its whole-day or half-day length in German. Several reasons
 * lie close together, such as leaves, payedLeave and unpayedLeave, or noWork and noPeriodWork, so
 * their wordings have to stay distinguishable in a list. The keys are lookup names and must keep
 * their exact spelling.
 */
export default {
  absence: {
    familyEvent: 'Familiäres Ereignis',
    health: 'Gesundheit',
    leaves: 'Urlaub',
    noPeriodWork: 'Arbeitsfreie Zeit',
    noWork: 'Arbeitsfrei',
    others: 'Sonstiges',
    parentalLeave: 'Elternzeit',
    payedLeave: 'Bezahlter Urlaub',
    school: 'Berufsschule',
    sickLeave: 'Krankmeldung',
    training: 'Fortbildung',
    unjustified: 'Unentschuldigt',
    unpayedLeave: 'Unbezahlter Urlaub',
    workAccident: 'Arbeitsunfall',
  },
  duration: {
    allDay: 'Ganzer Tag',
    halfDay: 'Halber Tag',
  },
};
