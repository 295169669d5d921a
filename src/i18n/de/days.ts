/**
 * Two-letter weekday names under English keys; openingHours.ts has the same forms under keys such
 * as Mo.
 */
export default {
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
