export default {
  long: {
    monday: 'Montag',
    tuesday: 'Dienstag',
    wednesday: 'Mittwoch',
    thursday: 'Donnerstag',
    friday: 'Freitag',
    saturday: 'Samstag',
    sunday: 'Sonntag',
  },
  short: {
    monday: 'Mo.',
    tuesday: 'Di.',
    wednesday: 'Mi.',
    thursday: 'Do.',
    friday: 'Fr.',
    saturday: 'Sa.',
    sunday: 'So.',
  },
  veryShort: {
    monday: 'Mo',
    tuesday: 'Di',
    wednesday: 'Mi',
    thursday: 'Do',
    friday: 'Fr',
    saturday: 'Sa',
    sunday: 'So',
  },
};
