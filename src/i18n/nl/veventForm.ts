/**
 * Dutch names for the reasons of an absence and for its length. Texts are found by their keys, so
 * spellings such as `payedLeave` have to stay as they are.
 */
export default {
  absence: {
    familyEvent: 'Familiegebeurtenis',
    health: 'Gezondheid',
    leaves: 'Verlof',
    noPeriodWork: 'Niet-gewerkte periode',
    noWork: 'Niet gewerkt',
    others: 'Overige',
    parentalLeave: 'Ouderschapsverlof',
    payedLeave: 'Betaald verlof',
    school: 'School',
    sickLeave: 'Ziekteverlof',
    training: 'Opleiding',
    unjustified: 'Ongewettigde afwezigheid',
    unpayedLeave: 'Onbetaald verlof',
    workAccident: 'Arbeidsongeval',
  },
  duration: {
    allDay: 'Hele dag',
    halfDay: 'Halve dag',
  },
};
